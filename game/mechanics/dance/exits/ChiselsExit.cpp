/*
 * Queues one step on the ring's manager, and that step starts the whole exit at once. The
 * children's way through the middle, the ring's turn and the last flight are kept apart by their
 * delays alone.
 */
#include "game/mechanics/dance/exits/ChiselsExit.h"

#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(ChiselsExit)

void ChiselsExit::RunExit(RadialObject& leaving) {
  auto shoot = [this, ring = Ref(&leaving)] {
    if (ring) Shoot(*ring);
  };
  leaving.manager->QueueExit({this, shoot});
}

void ChiselsExit::Shoot(RadialObject& ring) const {
  constexpr float kGone = 30;
  // Sums of what comes before. With a bounce of 0.5 s delay and 1 s, and a turn of no delay and 2
  // s, the ring turns from 1.5 s on and the children leave from 3.5 s on.
  const float untilTurn = BounceTweenDescription.delay + BounceTweenDescription.time;
  const float untilExit = untilTurn + RotationTween.delay + RotationTween.time;
  ring.Turn(rotationAmount, RotationTween.After(untilTurn));
  for (RadialChild* child : ring.radialObjects) {
    if (!child) continue;
    auto send = [&](float beyond, const TweenDescription& tween, Callback<> then) {
      const Vec3 to(ring.PlaceOf(*child, -beyond), child->object().LocalPosition().z);
      TheTweens.MoveLocal(child->object(), to, tween.time, tween.Options(std::move(then)));
    };
    // Runs when a child has come through, so that no mask cuts its picture from there on.
    auto leaveMask = [child] {
      if (auto* picture = child->object().Get<SpriteRenderer>())
        picture->maskInteraction = Drawable::MaskInteraction::None;
    };
    send(prespinPausePoint, BounceTweenDescription, {child, leaveMask});
    send(kGone, LastExitTween.After(untilExit), {});
  }
}
