#include "game/levels/picnic/FoodBox.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/levels/picnic/Food.h"

REGISTER_COMPONENT(FoodBox)

bool FoodBox::TryPlaceObject(DragObject& food) {
  bool stays = true;
  for (DragObject* other : std::vector(dragObjects.begin(), dragObjects.end())) {
    if (!other || other == &food) continue;
    if (Squeezes(food, *other)) stays = false, ThrowOut(food, *other);
    if (Squeezes(*other, food)) other->SetPlaced(false), ThrowOut(*other, food);
  }
  return stays && Draggables::TryPlaceObject(food);
}

bool FoodBox::Squeezes(DragObject& upper, DragObject& lower) {
  constexpr Vec2 near{1.6f, 0.3f};  // at most this far aside, and at least this much higher
  const Collider *place = upper.ActiveTarget(), *below = lower.ActiveTarget();
  if (!place || !below || upper.object().Need<Food>().firmness <= lower.object().Need<Food>().firmness) return false;
  const Vec3 above = place->object().LocalPosition() - below->object().LocalPosition();
  return std::abs(above.x) < near.x && above.y > near.y;
}

void FoodBox::ThrowOut(DragObject& upper, const DragObject& lower) {
  if (TheTweens.IsRunning(m_throw)) return;
  constexpr float lands = 0.2f, flies = 0.3f;  // seconds, one after the other
  auto squeezed = [this, lower = Ref(&lower)] {
    lower->object().Need<Animator>().SetTrigger("Squeezed");
    SoundFX::Play(squeezedSfx);
  };
  auto thrown = [upper = Ref(&upper), place = Ref(upper.ActiveTarget())] {
    if (!upper->isBeingHeld && !upper->Placed() && place) upper->SlideOutOf(*place);
  };
  TheTweens.Call(lands, {this, squeezed});
  m_throw = TheTweens.Call(lands + flies, {this, thrown});
}
