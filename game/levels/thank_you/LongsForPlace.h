#pragma once
#include "game/answers/Beckons.h"

class Animator;

// What lies in another's place: it is seen to hop beside its own, which stands out meanwhile, and back. Of several, one
// does so after the other.
class LongsForPlace : public Beckons {
 public:
  std::vector<Ref<Animator>> places;  // hear "Beckon"; the first in which nobody else is right
  SETTINGS(Beckons, places)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Update() override;
  bool IsDue() const override;  // (replaces)
  void Beckon() override;       // (replaces)

 private:
  bool IsAway() const { return m_away >= 0; }
  std::vector<LongsForPlace*> Others() const;

  float m_away = -1;  // seconds since it set out; below 0 it is where it lies
  Vec2 m_way;
  double m_setOutAt = 0;  // by the clock
  int m_times = 0;        // since the hand has moved anything
};
