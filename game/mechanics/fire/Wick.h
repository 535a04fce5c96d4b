#pragma once
#include "engine/core/Component.h"

class Animator;
class Candle;
class Match;

// Catches fire from the flame of a match that rests there, or is let go there: none that only passes lights it.
class Wick : public Component {
 public:
  static constexpr const char* SMOKE_TRIGGER_NAME = "Smoke";

  Ref<::Candle> Candle;  // that it belongs to
  Ref<Animator> Smoke;
  SETTINGS(Component, Candle, Smoke)

  void Init(const std::vector<Ref<Match>>& matches);  // the only ones that can light it
  void ShowSmoke();
  bool IsInFlame() const;  // of a match that is held there

 protected:
  void Update() override;

 private:
  std::vector<Ref<Match>> m_matches;
  Ref<const Match> m_match;  // that the hand took last
  bool m_wasInFlame = false, m_hasCaught = false;
  Vec2 m_flameAt;
  float m_rests = 0;  // seconds that the flame has been there
};
