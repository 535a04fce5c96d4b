#pragma once
#include "engine/core/Component.h"

class Animator;
class Candle;
class Flame;
class Match;

// Catches fire from the flame of a match.
class Wick : public Component {
 public:
  static constexpr const char* SMOKE_TRIGGER_NAME = "Smoke";

  Ref<::Candle> Candle;  // that it belongs to
  Ref<Animator> Smoke;
  SETTINGS(Component, Candle, Smoke)

  void Init(const Match* match);  // the only one that can light it; may be none
  void ShowSmoke();

 protected:
  void TriggerBegin(Collider& other) override;

 private:
  Ref<Flame> m_matchFlame;
};
