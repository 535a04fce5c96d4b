#pragma once
#include "engine/render/DrawPart.h"
#include "game/events/GameEvents.h"
#include "game/objects/DragObjectBase.h"

class Animator;

struct GameEvent_ObjectPlucked : LevelObject_GameEvent {};

// Grows or sticks where it is, such as a leaf or a label. It holds fast while the hand pulls at it, and comes off as
// soon as the hand has left its outline: from then on it is carried and let go like anything else. It is placed while
// it is where it should be, off or on.
//
// The hand turns and enlarges what it takes, so what should hold fast has no pickupAngles and a pickupGrowScale of 0.
class PluckObject : public DragObjectBase {
 public:
  bool isValidPluckable = false;  // it is meant to come off
  bool holdsFast = false;         // it never comes off: the hand slips from it, and it springs back
  bool grabbableWhenFalling = true;
  bool bounceOnGrab = false;          // its picture trembles when the hand takes it
  float bounceMaxAmount = 5;          // degrees of that
  float bounceIntensity = 0.5f;       // seconds of that, and of what bounceObjOnPluck does
  bool pullOnPluck = false;           // its picture, if that is a child, turns about its position, towards the hand
  float rotateOnPluck = 0;            // as it comes off, it turns by up to so many degrees
  Ref<SceneObject> bounceObjOnPluck;  // what it tears at as it comes off, and makes tremble
  float bounceObjAmount = 1;          // degrees of that
  bool dropOnPlucked = false;         // the hand soon lets go of it
  bool respawnOnIncorrect = true;     // plucked by mistake, it brings back all that is plucked
  bool doPlacedSound = false;         // when it is let go as it was meant to
  SETTINGS(DragObjectBase, isValidPluckable, holdsFast, grabbableWhenFalling, bounceOnGrab, bounceMaxAmount,
           bounceIntensity, pullOnPluck, rotateOnPluck, bounceObjOnPluck, bounceObjAmount, dropOnPlucked,
           respawnOnIncorrect, doPlacedSound, plucked)

  // ---- State, readable by all
  bool pulling = false;             // its picture follows the hand
  bool plucked = false;             // it has come off
  std::string AnimRegrowStateName;  // the last state of its animator that has "Regrow" in its name

  bool HoldsFast() const override { return !plucked; }
  void SetSortOrderAndZDepth(int sortIndex) override;  // only once it is off; before, it stays among its neighbours
  void DropObject(bool doDropSfx) override;
  void ComeOff();  // without the hand: cut off, it falls
  void SetPluckPlacedState() { SetPlaced(isValidPluckable == plucked); }

  // ---- Hooks of the mechanics
  virtual ::Animator* Animator() const;  // that shows how it grows back; may be null (replace)
  virtual void Respawn();                // grows back where it was before it came off (extend)

 protected:
  void Started() override;
  void OnPickup() override;
  void OnLatePickup() override;
  void OnHeld() override;
  bool OnDrop() override;
  void OnLateDrop() override;

 private:
  SceneObject& Picture() const;
  void Grab();
  float RandomBounce() const;
  void Pull();
  void SlipAway();
  void SpringBack();
  void Plucked();
  void CatchUp();
  void ShakeWhatItTearsAt();
  void HoldFast();
  void GoBack();

  Vec3 m_grownAt;
  Drawable::MaskInteraction m_grownMask{};
  Vec2 m_grip;  // the hand, from its position
  TweenId m_bounceTween = 0, m_springTween = 0, m_catchUpTween = 0;
};
