#pragma once
#include "game/answers/Beckons.h"

class Answers;

// A colour under the glass that rests on its lines and is too small for them: it swells as far as it would like to,
// twice, and so does the dial that makes it larger.
class WantsToGrow : public Beckons {
 public:
  Ref<Answers> dial;
  SETTINGS(Beckons, dial)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  const SceneObject& Sheet() const;
  float Missing() const;  // so many times larger it would fit

  float m_since = -1;  // seconds since it has begun to swell; below 0 it rests
};
