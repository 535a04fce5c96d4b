#pragma once
#include "engine/core/Component.h"

class DragObjectBase;
class RemovableObject;

// Whatever goes over the edge of the tray, or is laid before a guest, brings the next one there. They stay, and dive
// after the last thing. The first guest takes nothing to eat before it has had a drink, and one helps itself.
class BreakfastGuests : public Component {
 public:
  std::vector<Ref<RemovableObject>> crumbs;  // the last one is a big bite
  std::vector<Ref<SceneObject>> guests;      // out of sight at first; the last one comes last, or for a big bite
  Ref<SceneObject> firstGuest;               // here from the start
  Ref<SceneObject> thirst;                   // seen as long as the first one has it
  Ref<DragObjectBase> cup;                   // brought to it; it always goes back to its place
  Ref<SceneObject> dregs;                    // in the cup
  Ref<SceneObject> thief;                    // one of the guests
  Ref<SceneObject> feast;                    // the end, seen at the lower edge; or at the upper one, if they dive there
  SETTINGS(Component, crumbs, guests, firstGuest, thirst, cup, dregs, thief, feast)

 protected:
  void Enabled() override;

 private:
  void LaidDown(RemovableObject& crumb);
  static void Eat(RemovableObject& crumb, const SceneObject& guest);
  void Refuse(RemovableObject& crumb);
  void CupPutDown(DragObjectBase& cup);
  void Removed(RemovableObject& crumb);
  void Comes(SceneObject* guest);
  void Steal();
  SceneObject* NextGuest(Vec2 to, bool isBigBite) const;

  bool m_isDrinking = false;
};
