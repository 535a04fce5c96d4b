#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"
#include "game/objects/LevelObject.h"

class ObjectTracker;
class RDPObjectAnimManager;

// One of the things that stand in a ring. Whoever takes it turns the whole ring. The hand can have it once it has
// arrived in its place.
class RadialChild : public LevelObject {
 public:
  std::vector<Ref<ObjectTracker>> objectsTracking;  // followers, which travel along with its moves
  SETTINGS(LevelObject, objectsTracking)

  float ringAngle = 0;                 // degrees, where it stands; from its ring
  Ref<RDPObjectAnimManager> animator;  // its own

  virtual bool IsSolved() { return Placed(); }
  virtual void SetRotation(float degrees);  // as its ring is laid out (extend)

  void MoveObject(Vec2 location, const TweenDescription& tween);  // in its ring; without an animator at once
  void TakeAlong(const TweenDescription& tween);                  // its followers, on a move that begins

 protected:
  void Created() override;

 private:
  std::vector<Vec3> m_offsets;  // of the followers, at rest
};
