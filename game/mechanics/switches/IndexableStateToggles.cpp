/*
 * Listens for state changes of one object and applies the table entries that belong to the new
 * index. Moves, turns, sizes and pickup angles are set when their index is reached and stay until
 * another entry replaces them. ENABLE entries are weighed at every change instead, so those things
 * also vanish again.
 */
#include "game/mechanics/switches/IndexableStateToggles.h"

#include "engine/core/Log.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(IndexableStateToggles)

void IndexableStateToggles::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(indexedObject, this, &IndexableStateToggles::ChangeState);
}

void IndexableStateToggles::ChangeState(LevelObject&, GameEventData& data) {
  // Looping over a copy keeps the loop valid should switching something on or off alter the list.
  for (const TransformableState& state : std::vector(indexToggles)) {
    SceneObject* transform = state.modifiableTransform;
    if (!transform) continue;
    // All ENABLE entries of the thing are asked, not just this one. With entries for 1 and 3,
    // index 3 keeps it on although the entry for 1 doesn't match, and index 2 turns it off.
    if (state.type == TransformationType::ENABLE) transform->SetActive(IsEnabledAt(data.Index, *transform));
    else if (state.targetIndex == data.Index) Apply(state);
  }
}

void IndexableStateToggles::Apply(const TransformableState& state) {
  SceneObject& transform = *state.modifiableTransform;
  switch (state.type) {
    case TransformationType::MOVE: return transform.SetLocalPosition(state.transformInfo);
    case TransformationType::ROTATE: return transform.SetLocalRotation(state.transformInfo.z);
    case TransformationType::SCALE: return transform.SetLocalScale(state.transformInfo);
    case TransformationType::PICKUP_ANGLE_CHANGE: return RunPickupAngleTransformation(state);
    case TransformationType::ENABLE: return;
  }
}

void IndexableStateToggles::RunPickupAngleTransformation(const TransformableState& state) {
  const SceneObject& transform = *state.modifiableTransform;
  // An empty list counts as a missing one, so it can't be used to clear the angles.
  if (state.pickupAngles.empty())
    return LogError("IndexableStateToggle for " + indexedObject->object().name + " wants to change pickup angle on " +
                    transform.name + " but is missing a list of pickup angles. " + object().name +
                    " will leave the object's pickup angles as they are.");
  // Only a drag object on the transform itself is changed, not one below it.
  if (auto* carried = transform.Get<DragObjectBase>()) carried->pickupAngles = state.pickupAngles;
}

bool IndexableStateToggles::IsEnabledAt(int index, const SceneObject& transform) const {
  return std::any_of(indexToggles.begin(), indexToggles.end(), [&](const TransformableState& state) {
    return state.type == TransformationType::ENABLE && state.modifiableTransform == &transform &&
           state.targetIndex == index;
  });
}
