#pragma once
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "game/answers/Beckons.h"

class ClickTrigger;
class Collider;
class DragObject;

// Somebody in a window opposite, within reach of our table. They smell what there is, and look out; no plate that they
// are handed goes back empty. As long as nothing on the table is theirs, they long for that, and hold out their hands.
class Neighbour : public Beckons {
 public:
  std::vector<int> returns;            // what comes back, by the index of what they are brought
  int treat = 0;                       // of these, what they are proud of
  Ref<Collider> window;                // before which a plate is let go
  Ref<SceneObject> who;                // rises behind the sill
  Asset<Sprite> longs, pleased;        // their looks
  std::vector<Ref<SceneObject>> arms;  // from the shoulders down
  SETTINGS(Beckons, returns, treat, window, who, longs, pleased, arms)

  Routine Exchange(Ref<DragObject> plate);  // takes it in, and puts it down below
  bool IsBusy() const { return m_plate; }

  bool IsDue() const override;

 protected:
  void Enabled() override;
  void Started() override;  // (replaces)
  void LateUpdate() override;
  void Beckon() override;  // (replaces)

 private:
  void Called(ClickTrigger&);
  void LookOut();
  void StretchTo(float height);
  void Reach(float height, float seconds, float degrees = 0);
  void Withdraw();
  Routine HoldOutHands();

  Ref<DragObject> m_plate;  // in their hands
  bool m_hasLookedOut = false, m_carries = false, m_isOffered = false;
  float m_shoulders = 0, m_hands = 0;  // heights
  TweenId m_reaches = 0;
  Routine m_asks;
};
