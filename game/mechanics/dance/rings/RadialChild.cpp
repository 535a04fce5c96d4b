/*
 * Moves one piece of a ring through its animator, or at once if it has none, and lets its
 * followers travel along. Created fetches the animator and closes the piece to the hand, so
 * something else has to open it later.
 */
#include "game/mechanics/dance/rings/RadialChild.h"

#include "engine/core/Log.h"
#include "game/behaviours/followers/ObjectTracker.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"

REGISTER_COMPONENT(RadialChild)

void RadialChild::Created() {
  LevelObject::Created();
  animator = object().Get<RDPObjectAnimManager>();
  allowSelectFromWithin = true;
  SetInteractable(false);
}

void RadialChild::SetRotation(float degrees) { object().SetLocalRotation(degrees); }

void RadialChild::MoveObject(Vec2 location, const TweenDescription& tween) {
  if (animator) return animator->SetupMovement(location, tween);
  LogError("Radial Child " + object().name + " is missing its animator.");
  object().SetLocalPosition(Vec3(location, object().LocalPosition().z));
}

void RadialChild::TakeAlong(const TweenDescription& tween) {
  // Stored only while the list is empty. Read again in the middle of a move, the offsets would
  // already be shrunk by the tween below, which takes each one from nothing back to its full
  // length.
  if (m_offsets.empty())
    for (const ObjectTracker* follower : objectsTracking) m_offsets.push_back(follower->PositionOffset);
  for (std::size_t i = 0; i < objectsTracking.size(); ++i) {
    ObjectTracker* follower = objectsTracking[i];
    if (!follower) continue;
    follower->TrackPosition = true;
    follower->PositionOffset = {};
    TweenOptions options = tween.Options();
    options.onStep = {follower,
                      [=, offset = m_offsets[i]](float part, float) { follower->PositionOffset = offset * part; }};
    options.on = &object();
    TheTweens.Value(0, 1, tween.time, options);
  }
}
