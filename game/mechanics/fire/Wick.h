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

  void Init(Match* match);  // the only one that can light it
  void ShowSmoke();

 protected:
  void Update() override;

 private:
  bool IsInFlame() const;  // of the match as it is held there

  Ref<Match> m_match;
  bool m_wasInFlame = false, m_hasCaught = false;
  Vec2 m_flameAt;
  float m_rests = 0;  // seconds that the flame has been there
};
