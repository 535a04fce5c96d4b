#pragma once
#include "engine/core/Component.h"

class ClickTrigger;
class DragObject;
class SpriteRenderer;
struct GameEventData;

// A cat that has licked all the stamps. Once the others stick, it looks up, and the last one is on its nose. The hand
// has to pull that off: the nose grows long, and lets go. Touched before, while all others have places, it makes those
// flutter that belong elsewhere.
class LicksStamps : public Component {
 public:
  Ref<SceneObject> tip;          // of its nose
  Ref<SpriteRenderer> longNose;  // drawn upwards, and seen while it is pulled
  float reach = 2;               // units that the nose can stretch: less than to the nearest place on a letter
  SETTINGS(Component, tip, longNose, reach)

  void Lick(DragObject& stamp);  // which isn't seen until then

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Placed(GameEventData& data);
  void Touched(ClickTrigger& trigger);
  void ShowStamp();
  void LetGo();

  Ref<DragObject> m_stamp;  // on its nose
  bool m_isLookingUp = false;
};
