#pragma once
#include "engine/core/Ease.h"
#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "game/answers/TriesAgain.h"

class Answers;
class DragObjectBase;
class Lamp;

// A cat that hides from whoever reaches for it, and comes to whoever has something else to do: it moves only as long as
// the hand is busy. Its body's animator knows how far it has come out as "Trust": 0 it hides, 1 it peeps, 2 it is out,
// 3 it reaches for the hand. While something is carried it takes the nearest perch and watches from there, and across
// all cushions, once the hand has put them on the armchair, it lies down: "Leap". It does so, too, once a hand that has
// chased it from there rests for long. Touched before that, it hears "Flinch"; pressed, it also changes places with
// something on the floor that looks like it. Whoever has never reached for it meets it first, or puts out the lamp: in
// the dark nobody sees it come. All that belongs to the cat is in its parent, and moves along.
class ShyOfHand : public Component, public ITries {
 public:
  std::vector<Ref<DragObjectBase>> occupations;  // what else there is for a hand
  std::vector<Ref<DragObjectBase>> cushions;     // what it changes places with
  std::vector<Ref<SceneObject>> lairs;           // where it goes when it was touched,
  std::vector<Ref<SceneObject>> perches;         // and from where it watches
  Ref<SceneObject> bed;                          // where it lies down
  std::vector<Ref<SceneObject>> upholstery;      // where each of the occupations lies then,
  Asset<Sprite> turned;                          // and the other side of the cushions, or it would be lost among them
  Ref<Lamp> lamp;
  Ref<Answers> cord;  // which puts it out
  SETTINGS(Component, occupations, cushions, lairs, perches, bed, upholstery, turned, lamp, cord)

  bool Hides();  // as it is pressed; false: it has come to stay
  bool IsInVain() const override { return !m_comes && IsBedMade() && !IsDark(); }
  void Try() override;

 protected:
  void LateUpdate() override;

 private:
  void BeBusy(DragObjectBase& thing);
  bool IsOnArmchair(const DragObjectBase& cushion) const;
  bool IsBedMade() const;
  bool IsDark() const;
  void PutDown(DragObjectBase& thing);
  void FindSeat(DragObjectBase& cushion);  // the nearest free one, if it was let go over the seat
  void Flinch();
  void TakeNearest(const std::vector<Ref<SceneObject>>& places);
  void LieDown();
  void TurnOver(DragObjectBase& cushion);
  void MoveTo(Vec2 place, float seconds, Ease upwards = Ease::InOutSine);

  Ref<DragObjectBase> m_carried;
  bool m_isMet = false;  // somebody has reached for it
  int m_trust = 2;       // it is curious at first
  float m_busy = 0;      // seconds that the hand has carried something
  float m_touched = 0;   // seconds
  float m_dark = 0;      // seconds
  bool m_comes = false;
  TweenId m_arrives = 0;
};
