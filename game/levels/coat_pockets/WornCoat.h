#pragma once
#include "engine/core/Component.h"
#include "game/levels/coat_pockets/SortingItems.h"

class LineRenderer;
class ObjectSFX;
class SpriteRenderer;

// The coat in which the finds of a day lie, as it looks then.
class WornCoat : public Component {
 public:
  Ref<SpriteRenderer> floor, lining;
  std::vector<Ref<SpriteRenderer>> cloth, nets;  // dyed
  Ref<SpriteRenderer> calm, cross, pleased, paw;
  Ref<LineRenderer> arm;
  std::vector<Ref<SpriteRenderer>> asleep;
  std::vector<Ref<SpriteRenderer>> wishes;  // the thing itself, and wherever else it is seen
  Ref<ObjectSFX> wish;                      // of the thing
  SETTINGS(Component, floor, lining, cloth, nets, calm, cross, pleased, paw, arm, asleep, wishes, wish)

  void Show(const SortingItems::Coat& coat);
};
