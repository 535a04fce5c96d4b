#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

class RuzirEdozBadge;
class RuzirEdozManager;
class RuzirEdozMenu;
class SceneObject;
class UIModal;
class UIModalContent;

// What the blanket tells or asks in a dialog. From the call on, the player stays on the daily menu until the answer.
class BadgeWidget : public Component {
 public:
  std::vector<Asset<AudioClip>> UpdatedBadgeSfx;  // a patch has got another motif
  SETTINGS(Component, UpdatedBadgeSfx)

 protected:
  RuzirEdozMenu& Daily() const;
  RuzirEdozManager& Days() const;
  UIModal& Dialog() const;

  Task<> Show(Ref<UIModalContent> content, float delay);  // real seconds; once no other dialog is up
  Task<> AllElseTold();               // what comes first: the tutorial, and what there is to do once for older saves
  void ShowNewIcon(int badge) const;  // on the blanket
};
