#pragma once
#include "game/answers/Beckons.h"

class Answers;
class ScrollField;

// A colour under the glass that is too small for its lines. Let go on them it stays there, and swells as far as it
// would like to, twice; so does the dial that makes it larger.
class WantsToGrow : public Beckons {
 public:
  Ref<Answers> dial;
  SETTINGS(Beckons, dial)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;
  void LateUpdate() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  const SceneObject& Sheet() const;
  ScrollField& Colour() const;
  float Missing() const;  // so many times larger it would fit
  bool IsTooSmall() const;

  bool m_stays = false;
  float m_since = -1;  // seconds since it has begun to swell; below 0 it rests
};
