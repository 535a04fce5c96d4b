#pragma once
#include "engine/core/Component.h"

class RemovableObject;

// Whatever goes over the edge of the tray brings the next guest there. They stay, and dive after the last thing.
class BreakfastGuests : public Component {
 public:
  std::vector<Ref<RemovableObject>> crumbs;  // the last one is a big bite
  std::vector<Ref<SceneObject>> guests;      // out of sight at first; the last one comes last, or for a big bite
  Ref<SceneObject> feast;                    // the end, seen at the lower edge; or at the upper one, if they dive there
  SETTINGS(Component, crumbs, guests, feast)

 protected:
  void Enabled() override;

 private:
  void Removed(RemovableObject& crumb);
  SceneObject* NextGuest(const RemovableObject& crumb) const;
};
