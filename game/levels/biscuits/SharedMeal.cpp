#include "game/levels/biscuits/SharedMeal.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/levels/biscuits/BakedTogether.h"
#include "game/levels/biscuits/LongArm.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(SharedMeal)

void SharedMeal::OnTrigger() { m_meal = Eat(); }

// True if it wasn't there already.
bool SharedMeal::Fetch(LongArm& arm, DragObject& biscuit, Collider& to, Vec2 place) {
  if (biscuit.ActiveTarget() == &to) return false;
  biscuit.SetRigidbodySimulated(false);
  biscuit.FlushTargets();
  biscuit.AddActiveTarget(to);
  biscuit.DoNestInsideTarget(&to);
  arm.Fetch(biscuit.object(), Vec3(to.object().Position().xy() + place, biscuit.object().Position().z));
  if (biscuit.objectSFX) biscuit.objectSFX->PickedUp();
  return true;
}

Routine SharedMeal::Eat() {
  constexpr float apart = 0.22f, settles = 0.3f, toMouth = 0.35f;
  constexpr float fetches = LongArm::kReaches + LongArm::kBrings + settles;
  joined->Break();
  for (Kind& kind : kinds) {
    bool wasUnfair = false;
    for (std::size_t i = 0; i < plates.size(); ++i) {
      auto liesHere = [&](DragObject* biscuit) { return biscuit->ActiveTarget() == plates[i]; };
      const auto own = std::find_if(kind.biscuits.begin() + i, kind.biscuits.end(), liesHere);  // it stays
      if (own != kind.biscuits.end()) std::iter_swap(own, kind.biscuits.begin() + i);
      if (!Fetch(*arms[i], *kind.biscuits[i], *plates[i], kind.place)) continue;
      wasUnfair = true;
      co_await Seconds(apart);
    }
    if (wasUnfair) co_await Seconds(fetches);
  }
  if (Fetch(*arms.back(), *leftover, *leftoverPlace, {})) co_await Seconds(fetches);

  AnimSequenceInterlude::OnTrigger();
  for (std::size_t i = 0; i < plates.size(); ++i) {
    DragObject& biscuit = *kinds[0].biscuits[i];
    biscuit.SetRigidbodySimulated(false);
    TheTweens.Move(biscuit.object(), Vec3(plates[i]->object().Position().xy() + mouth, biscuit.object().Position().z),
                   toMouth, {.ease = Ease::OutBack});
    TheTweens.TurnTo(biscuit.object(), 0, toMouth);
  }
  co_await Seconds(toMouth);
  for (std::size_t i = 0; i < plates.size(); ++i) {
    kinds[0].biscuits[i]->object().Need<SpriteRenderer>().sprite = bitten;
    SoundFX::Play(bite);
    co_await Seconds(apart);
  }
  for (std::size_t i = 0; i < plates.size(); ++i) {
    co_await Seconds(2 * apart);
    SoundFX::Play(bite);
    TheTweens.Scale(kinds[0].biscuits[i]->object(), {0, 0, 1}, apart);
  }
}
