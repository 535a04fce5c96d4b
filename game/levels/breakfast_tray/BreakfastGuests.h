#pragma once
#include "engine/core/Component.h"

class RemovableObject;

// Whatever goes over the edge of the tray, or is laid before a guest, brings the next one there. They stay, and dive
// after the last thing.
class BreakfastGuests : public Component {
 public:
  std::vector<Ref<RemovableObject>> crumbs;  // the last one is a big bite
  std::vector<Ref<SceneObject>> guests;      // out of sight at first; the last one comes last, or for a big bite
  Ref<SceneObject> firstGuest;               // here from the start
  Ref<SceneObject> feast;                    // the end, seen at the lower edge; or at the upper one, if they dive there
  SETTINGS(Component, crumbs, guests, firstGuest, feast)

 protected:
  void Enabled() override;

 private:
  void LaidDown(RemovableObject& crumb);
  void Removed(RemovableObject& crumb);
  SceneObject* NextGuest(const RemovableObject& crumb) const;
};
