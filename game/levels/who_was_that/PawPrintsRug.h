#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class CollisionGridObject;
class LevelObject;

// A rug that is rolled up by a drag, and down again by one back. Each step has its own picture, and
// what that covers can't be wiped. Touched, its edge comes up to the hand, and falls back unless that pulls.
class PawPrintsRug : public Component {
 public:
  struct ObjectsSequence {
    std::vector<Ref<SceneObject>> objects;   // a picture for each step
    Ref<CollisionGridObject> collisionGrid;  // tells what the shown one covers
    RECORD(objects, collisionGrid)

    Ref<SceneObject> activeObject;  // the one that is shown
    void UpdateFrames(int frameIndex);
  };

  Ref<LevelObject> DragObject;    // what the hand takes
  Vec2 InputForwardVector{0, 1};  // the way that rolls it up
  bool RollsUpAnyWay = false;     // wherever it is pulled; down only back against that way
  std::vector<ObjectsSequence> ObjectSequences;
  std::vector<Ref<SceneObject>> SelectionPoints;  // for quick selection, from flat to rolled up; may be empty
  float DistancePerFrame = 0.25f;                 // units that the hand goes for a step
  SETTINGS(Component, DragObject, InputForwardVector, RollsUpAnyWay, ObjectSequences, SelectionPoints, DistancePerFrame)
  OPERATIONS(Component, LiftEdge)

  int GetFrameCount() const;
  void UpdateSequenceFrames(int frame);
  void LiftEdge();  // for a moment, when it lies flat

 protected:
  void Created() override;
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void Clicked(LevelObject&);
  void Released(LevelObject&);
  void UpdateSelectionPoint(int frame);
  void UpdateCollisionGrids();

  bool m_dragging = false;
  Vec2 m_cursorStart;  // of this drag, as is the next one
  int m_dragStartFrame = 0;
  int m_dragFrame = -1;
  TweenId m_edge = 0;
};
