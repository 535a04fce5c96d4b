#pragma once
#include "game/objects/LevelObject.h"

class ShovedAside;
class SwingsInTime;

// The pendulum of an old clock that has stopped. It still quivers on its beat, for whoever looks for a tune to that. A
// push of the hand sets it going, and so does a tune, again and again. But alone it soon comes to rest, and sooner
// where it bumps into what hangs beside it. Only with somebody beside it who keeps its time it goes on for good: then
// it is placed.
class StoppedPendulum : public LevelObject {
 public:
  Ref<SwingsInTime> beside;
  Ref<ShovedAside> bumped;              // the same, as it is shoved
  std::vector<Ref<SwingsInTime>> eyes;  // that follow it
  float beat = 1;                       // seconds from one side to the other
  float degrees = 17;                   // to either side, when it has just been pushed
  SETTINGS(LevelObject, beside, bumped, eyes, beat, degrees)

  bool Goes() const { return m_force > 0 && !m_isHeld; }

 protected:
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  void Taken() { m_isHeld = true; }
  void LetGo();
  void FollowHand(SwingsInTime& swing);
  void LoseWay(bool isInTime);
  bool IsMovedByTune();
  void Push();

  bool m_isHeld = false;
  float m_force = 0;      // of the push, from 1 to 0
  float m_inTime = 0;     // seconds that it has gone on undisturbed
  float m_sinceBump = 0;  // seconds
  float m_tune = 0;       // the beat of whoever is beside it
  float m_waits = 0;      // seconds until that moves it
  double m_ahead = 0;     // of the room's clock, in seconds
};
