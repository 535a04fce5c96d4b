#pragma once
#include "engine/core/Component.h"
#include "game/input/HandsRest.h"

class Beckons;
class Level;
struct GameEventData;

// Beside each puzzle's Level, so that no wrong answer waits for ever for a reason. Once the hand has rested after a
// change, or a press on something that changes by it, and nobody has said a word, the Beckons whose patience is over
// speaks, unless all that was taken lies where it belongs. A little later, once all but one or two things have their
// places, those that are left over stir.
class BreaksSilence : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void Taken(GameEventData& data);  // or only pressed
  bool MaySpeakNow(const Beckons& speaker) const;
  bool HasAnybodySpoken() const;
  const LevelObject* AwaitedGesture() const;  // null until all but that is in order
  bool IsAnythingWrong() const;
  bool IsSettled(const LevelObject& thing) const;
  void StirLeftOvers() const;

  Ref<Level> m_level;
  HandsRest m_hand;
  float m_listened = 0;   // seconds of its rest
  double m_takenAt = -1;  // by the clock: when the hand had something last
};
