#pragma once
#include "game/answers/Beckons.h"

struct GameEventData;

// A petal of a bud that is to be pulled open. Once the hand rests, or takes any petal, all of them are seen to open a
// little, and to close again.
class Unfolds : public Beckons {
 public:
  SETTINGS(Beckons)

  float Opening() const;  // units that it is seen further out
  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Enabled() override;
  void Update() override;
  void Beckon() override { m_opens = kSeconds; }  // (replaces)

 private:
  static constexpr float kSeconds = 0.9f;
  void Taken(GameEventData&) { m_opens = kSeconds; }

  float m_opens = 0;  // seconds that are left
};
