#pragma once
#include <array>

#include "engine/core/Tweens.h"
#include "game/events/GameEvents.h"
#include "game/objects/LevelObject.h"

struct GameEvent_ObjectPositionedComplete : LevelObject_GameEvent {};

// A layer of pictures that slides under the hand, goes on for a while once it is let go, and grows and shrinks with a
// zoom. It has its place when what lies in it stands where it was drawn, and as large. What it moves are its children;
// its own scale is the zoom. Places in it count in its own units.
class ScrollField : public LevelObject {
 public:
  INNER_ENUM(Growth, WithView, InPlace, None)

  float maxSuccessDist = 0;           // so far from its right place it still counts
  float slipsFrom = 0;                // so near, what lies in it begins to slip over there, though the field slides on
  float maxSuccessScaleDelta = 0.1f;  // likewise of its size
  // Seconds in which it would stand still if it went on slowing down as at first; 0: it stays where the hand leaves it.
  float scrollDecelerateTime = 0.5f;
  bool wrapPositions = false;  // what leaves at one side comes in again at the other; off: it stops at its edges
  bool doPlacedSound = false;
  float alignSpeed = 1;              // seconds in which it slides the last bit by itself
  Vec2 dimensions;                   // its size, unless its puzzle has one for all
  Growth growth = Growth::WithView;  // what a zoom does to it: with InPlace, what lies in it grows where it is
  Vec2 mostWay;                      // so far it slides to either side, whatever its edges; 0 leaves it to them
  SETTINGS(LevelObject, maxSuccessDist, slipsFrom, maxSuccessScaleDelta, scrollDecelerateTime, wrapPositions,
           doPlacedSound, alignSpeed, dimensions, growth, mostWay)

  // ---- State, readable by all
  Vec3 solution;       // its right place, and the zoom at which its pictures are as large as they were drawn
  Vec2 fieldStartPos;  // where content has put it
  Vec2 fieldPosition;  // how far it has been slid from there
  Vec2 Velocity;       // once let go, in units a frame
  std::vector<Ref<SceneObject>> FieldObjects;

  // As far as an area can be slid without showing what lies beyond its edges.
  static Vec2 ClampFieldPositionToArea(Vec2 fieldPos, Vec2 areaDimensions);

  // Once, before play. `layer` is the sorting order of its pictures; `zoomScaleRange` has both ends of the zoom.
  void Init(int layer, Vec2 fieldDimensions, Vec2 zoomScaleRange);
  void SetFieldPosition(Vec2 fieldPos);
  Vec2 Reachable(Vec2 fieldPos) const;  // the nearest to it that it gets
  Vec2 WayHome() const;                 // to its right place, the shorter one where there are several
  void SetZoomScale(float zoomScale);
  void SetInteractive(bool interactive);
  bool IsInteractive() const;  // it can be taken, as only what is sought can
  void CheckPlaced();
  void AlignSolution(Callback<> onAligned);

  // ---- What its puzzle tells it of any of the fields
  void OnScrollFieldClicked(const ScrollField& scrollField);
  void OnScrollFieldReleased(const ScrollField& scrollField);
  void OnPositioned(const ScrollField* scrollField, Vec2 position);  // it goes along; without a field all do

 protected:
  void Update() override;

 private:
  static constexpr int INPUT_SAMPLE_COUNT = 16;

  float Scale() const;
  float UnitsScale() const;  // of the ways that it slides
  Vec2 Slip() const;
  void FollowHand(Vec2 hand);
  void Coast();
  void MoveBy(Vec2 way);
  void PositionObjectsWithField();

  bool m_isHeld = false;
  bool m_hasSlipped = false;  // all the way
  bool m_isMoving = false;    // and whoever judges it waits for it to come to rest
  Vec2 m_mousePos;            // of the last frame, as is the next one
  Vec2 m_prevFieldPosition;
  float m_startScale = 1;                       // of its pictures
  std::vector<Vec2> m_homes;                    // of what lies in it
  std::array<Vec2, INPUT_SAMPLE_COUNT> m_ways;  // of the hand, in the last frames
  int m_wayCount = 0;                           // since it was taken
  TweenId m_align = 0;
};
