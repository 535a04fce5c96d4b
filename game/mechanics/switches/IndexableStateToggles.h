#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class LevelObject;
struct GameEventData;

// Rearranges other things with each state of an object: an open umbrella is held by another end, a lamp's glow shows
// only while it burns.
class IndexableStateToggles : public Component {
 public:
  INNER_ENUM(TransformationType, MOVE, ROTATE, ENABLE, SCALE, PICKUP_ANGLE_CHANGE)
  struct TransformableState {
    int targetIndex = 0;
    Ref<SceneObject> modifiableTransform;
    TransformationType type = TransformationType::MOVE;  // ENABLE: it is there in the states that say so, and no other
    Vec3 transformInfo;                                  // its place, angle (z) or size, below its parent
    std::vector<float> pickupAngles;
    RECORD(targetIndex, modifiableTransform, type, transformInfo, pickupAngles)
  };

  std::vector<TransformableState> indexToggles;
  Ref<LevelObject> indexedObject;
  SETTINGS(Component, indexToggles, indexedObject)

 protected:
  void Enabled() override;

 private:
  void ChangeState(LevelObject&, GameEventData& data);
  void Apply(const TransformableState& state);
  void RunPickupAngleTransformation(const TransformableState& state);
  bool IsEnabledAt(int index, const SceneObject& transform) const;
};
