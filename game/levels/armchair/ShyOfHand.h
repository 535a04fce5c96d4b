#pragma once
#include "engine/core/Component.h"
#include "engine/core/Ease.h"
#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"

class DragObjectBase;

// A cat that hides from whoever reaches for it, and comes to whoever has something else to do: it moves only as long as
// the hand is busy. Its body's animator knows how far it has come out as "Trust": 0 it hides, 1 it peeps, 2 it is out,
// 3 it reaches for the hand. While something is carried it takes the nearest free seat and watches from there. Once all
// cushions lie on the armchair, wherever, it is one more of them for a moment, and then lies down across them, or as
// soon as it is taken for one: "Leap". Touched before that, it hears "Flinch"; pressed, it also changes places with
// something on the floor that looks like it, or leaves the last seat to the hand. A hand that rests for long makes it
// peep. All that belongs to the cat is in its parent, and moves along.
class ShyOfHand : public Component {
 public:
  std::vector<Ref<DragObjectBase>> occupations;  // what else there is for a hand
  std::vector<Ref<DragObjectBase>> cushions;     // what it changes places with
  std::vector<Ref<SceneObject>> lairs;           // where it goes when it was touched,
  std::vector<Ref<SceneObject>> perches;         // and from where it watches
  Ref<SceneObject> bed;                          // where it lies down
  std::vector<Ref<SceneObject>> upholstery;      // the cushions' places on the seat,
  Asset<Sprite> turned;                          // and their good side, which is up on the armchair
  SETTINGS(Component, occupations, cushions, lairs, perches, bed, upholstery, turned)

  bool Hides();  // as it is pressed; false: it has come to stay

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  void BeBusy(DragObjectBase& thing);
  bool IsOnArmchair(const SceneObject& thing) const;
  std::ptrdiff_t Missing() const;  // cushions; without any the bed is made
  void PutDown(DragObjectBase& thing);
  void TakeSeat();                         // unless it was chased off the last one
  void FindSeat(DragObjectBase& cushion);  // the nearest free one, if it was let go over the seat
  void Flinch();
  void TakeNearest(const std::vector<Ref<SceneObject>>& places);
  void LieDown();
  void TurnOver(DragObjectBase& cushion);  // if its other side should be up
  void MoveTo(Vec2 place, float seconds, Ease upwards = Ease::InOutSine);

  Ref<DragObjectBase> m_carried;
  Asset<Sprite> m_plain;  // side of the cushions
  int m_trust = 2;        // it is curious at first
  float m_busy = 0;       // seconds that the hand has carried something
  float m_touched = 0;    // seconds
  float m_made = 0;       // seconds that the bed has been made
  bool m_wasChasedOff = false;
  bool m_comes = false;
  TweenId m_arrives = 0;
};
