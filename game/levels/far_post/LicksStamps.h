#pragma once
#include "engine/core/Component.h"

class ClickTrigger;
class DragObject;
class SpriteRenderer;
struct GameEventData;

// A cat that has licked all the stamps, and has the last one on its nose. Once the others stick, it looks up, and the
// hand has to pull that off: the nose grows long, and lets go. Touched before, it makes those flutter that come first:
// those without a place or, once all have one, those that belong elsewhere.
class LicksStamps : public Component {
 public:
  Ref<SceneObject> tip;                     // of its nose
  std::vector<Ref<SpriteRenderer>> onNose;  // pictures of the last stamp, until the hand can take it
  Ref<SpriteRenderer> longNose;             // drawn upwards, and seen while it is pulled
  float reach = 2;  // units that the nose can stretch: less than to the nearest place on a letter
  SETTINGS(Component, tip, onNose, longNose, reach)

  void Lick(DragObject& stamp);  // which nobody can take until then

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
