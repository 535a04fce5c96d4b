#pragma once
#include "engine/core/Component.h"
#include "game/answers/HandsRest.h"

class Beckons;
class Level;
struct GameEventData;

// Beside each puzzle's Level: when somebody speaks. What has been touched, or is refused, is answered at once. Else
// whoever has a reason does so once the hand has rested for a moment, and again after ever longer pauses. Gestures come
// first, and go together; thoughts come one at a time, that of who knows best before the others. If nobody has thought
// of anything for a while, though something that the hand has moved isn't where it belongs, it is the turn of a thought
// without a reason of its own, so that no wrong answer waits for ever. A little later, once all but one or two things
// have their places, those that are left over stir.
class Conversation : public Component {
 public:
  SETTINGS(Component)

  void Ask(Beckons& speaker);  // at once
  bool IsTurnOf(const Beckons& speaker) const;
  static const HandsRest& HandIn(const SceneObject& part);  // of a level

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void Taken(GameEventData& data);  // or only pressed
  void FollowReasons();
  bool HasReasonNow(const Beckons& speaker) const;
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
  double m_listenedAt = -1;  // by the clock, as is when the hand had something last:
  double m_takenAt = -1;
};
