#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

// Stays where it is while its picture goes round under the hand: the scene in a snow globe, a painted ring. What leaves
// at one side comes in again at the other, and what lies directly below its object rides along, but for its stand.
class PanObjectBase : public LevelObject {
 public:
  INNER_ENUM(Axis, None, X, Y)  // None: any way

  Vec2 startOffset;                  // of the picture at first, as a part of its size; on a locked axis it stays there
  Axis panAxis = Axis::None;         // the only one along which it goes
  float panThrottle = 1;             // how far it goes for each unit of the hand's way
  bool confinePanToCollider = true;  // it stops while the hand is beside it
  float alignSpeed = 1;              // seconds in which it goes somewhere by itself
  Ref<SpriteRenderer> backface;      // a picture that goes the other way; may be empty
  Ref<SceneObject> stand;            // turns it, too, but stays where it is; may be empty
  Ref<Animator> animationToScrub;    // its parameter "Time" goes from 0 to 1 in each round; may be empty
  SETTINGS(LevelObject, startOffset, panAxis, panThrottle, confinePanToCollider, alignSpeed, backface, stand,
           animationToScrub)

  // ---- State, readable by all
  Vec2 panOffset;               // what lies at the lower left corner, as a part of the picture's size
  bool isBeingGrabbed = false;  // the hand holds it
  bool isBeingPanned = false;   // and has moved it, now or earlier

  bool IsAtRest() const override { return !isBeingGrabbed; }
  Vec2 PanTileSize() const;     // of the whole picture, in its own units; 0 without one
  void SetInitialPanOffsets();  // from here on its way is counted, and that of what rides along
  Vec2 GetRelativeOffset() const { return panOffset - m_initialPanOffset; }
  void PanToRelativeOffset(Vec2 relativeOffset) { PanToOffset(m_initialPanOffset + relativeOffset); }
  void PanToOffset(Vec2 offset, bool isAutoPan = false);  // by itself it takes nothing along
  void FollowHand();                                      // if that has it

  // ---- By itself, unless it is on such a way already
  void AutoPanToOffset(Vec2 offset);                                // the shorter way
  void AutoPanToChildObject(SceneObject& childObj, Vec2 panToPos);  // brings what rides along to that place
  void CancelAutoPanToOffset() { TheTweens.Cancel(m_autoPanToOffsetTween); }

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  void ObjectClicked();
  void ObjectReleased();
  void AutoPan(Vec2 way);
  void MoveChildObjects();

  Vec2 m_grabbedAt;  // by the hand, in the world
  Vec2 m_initialPanOffset;
  std::vector<Vec2> m_initialPanChildPos;  // below it, in their order
  TweenId m_autoPanToOffsetTween = 0, m_autoPanToObjTween = 0;
};
