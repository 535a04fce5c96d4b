#pragma once
#include "engine/core/Component.h"
#include "game/answers/HandsRest.h"
#include "game/answers/Pace.h"

class Beckons;
class Level;
struct GameEventData;

// Beside each puzzle's Level: when somebody speaks. What the hand moves answers first, by what it does. Then whoever
// has a reason minds by a gesture, once the hand has rested for a moment, and again after ever longer pauses; all these
// go together. Only if that was in vain does somebody think, one at a time, whoever knows best before the others: after
// a rest that fits this hand's Pace, and halfway there the first puffs of it are seen. It is also the turn of a thought
// without a reason of its own if something that the hand has moved isn't where it belongs, so that no wrong answer
// waits for ever. Whoever thinks as the game is paused begins anew when it goes on. Once all but one or two things have
// their places, those that are left over stir.
class Conversation : public Component {
 public:
  SETTINGS(Component)

  void Ask(Beckons& speaker);                               // by a gesture at once, by a thought every second time
  static const HandsRest& HandIn(const SceneObject& part);  // of a level

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void HasComeIn(GameEventData& data);
  void Paused(GameEventData& data);
  void Taken(GameEventData& data);  // or only pressed
  void SeeWhatHasSettled();
  void FollowReasons();
  bool HasReasonNow(const Beckons& speaker) const;
  void LetSomebodyThink();
  void Think(Beckons& speaker);
  bool MayGesture(const Beckons& speaker) const;
  bool MayThink(const Beckons& speaker) const;
  bool IsAnybodyHeard() const;
  bool MaySpeakForAll(const Beckons& speaker) const;
  int Knowledge(const Beckons& speaker) const;
  bool HasAnybodyThought(double withinSeconds) const;
  const LevelObject* AwaitedGesture() const;  // null until all but that is in order
  bool IsAnythingWrong() const;
  bool IsSettled(const LevelObject& thing) const;
  void StirLeftOvers() const;

  Ref<Level> m_level;
  std::vector<Beckons*> m_speakers;
  HandsRest m_hand;
  Pace m_pace;
  int m_thoughts = 0;  // since the hand had something last
  bool m_hasWondered = false;
  double m_listenedAt = -1;  // by the clock, as is when the hand had something last:
  double m_takenAt = -1;
};
