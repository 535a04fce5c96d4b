#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

class SortingGroup;

// Turned where it is, not carried: a plate on its nail, a lamp's shade, the hands of a clock. It turns the object above
// its own, its pivot, about which it lies. Let go close enough to its right angle, it settles there and is placed.
class RotateObject : public LevelObject {
 public:
  float rotationSpeed = 1;    // degrees for each two units that the hand goes to the right, against the clock
  bool swingBack = false;     // let go beyond its limit it swings to the other side; off: the hand can't turn it so far
  float swingSpeed = 0.1f;    // seconds of that; it settles in half of them
  bool bringToFront = false;  // while it is held
  Ref<::SortingGroup> sortingGroup;  // what is brought there; its own picture when left empty
  float centerAngle = 0;             // degrees, all of them
  float maxRotation = 0;             // to either side of that; 0 for no limit
  float successAngle = 0;
  float successThreshhold = 1;
  bool allowReplacement = true;  // placed, it can be turned again
  bool delayPlaced = false;      // it can't be placed yet
  bool doPlacedSound = true;
  SETTINGS(LevelObject, rotationSpeed, swingBack, swingSpeed, bringToFront, sortingGroup, centerAngle, maxRotation,
           successAngle, successThreshhold, allowReplacement, delayPlaced, doPlacedSound)

  // ---- State, readable by all
  bool isBeingInteractedWith = false;   // the hand holds it
  bool isSwinging = false;              // by a level's own script, which wants no other swing
  Vec2 mousePos;                        // of the hand, in the world
  Vec2 initialGrabVector;               // from the pivot to the hand, at the grab, as are the next two
  float initialObjRotation = 0;         // of the pivot
  float initialCursorLookRotation = 0;  // that of something upright which points at the hand

  bool IsAtRest() const override { return !isBeingInteractedWith && !isSwinging; }
  virtual SceneObject& Pivot() const;  // what turns (replace)
  float minAngle() const { return centerAngle - maxRotation; }
  float maxAngle() const { return centerAngle + maxRotation; }
  float DeltaAngle() const;                 // of the pivot from the centre, in (-180, 180]
  float PositionInRange() const;            // 0 to 1 between its limits
  void SetPositionInRange(float position);  // with its sound, the louder the higher

  // ---- Hooks of the mechanics
  virtual float UpdateInputRotation(Vec2 dragDelta);  // where the hand wants it now (replace)
  virtual void SetRotation(float angle);              // (extend)
  virtual bool CheckIsPlaced(float angle) const;      // (extend)
  virtual void OnPlaced();                            // (extend)
  virtual void PerfectRotation();                     // settles at its right angle (replace)

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

  void DoObjectRotation();  // one step of the hand's turning
  TweenId SwingBack();

 private:
  void ObjectClicked();
  void ObjectReleased();
  void LetGo();
  void SetSortOrder();
};
