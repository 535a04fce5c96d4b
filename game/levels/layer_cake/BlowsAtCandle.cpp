#include "game/levels/layer_cake/BlowsAtCandle.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "game/answers/HandsRest.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/piles/StackablesY.h"

REGISTER_COMPONENT(BlowsAtCandle)

void BlowsAtCandle::Started() {
  Beckons::Started();
  m_brightness = flame->reach;
  m_flameX = flame->object().Position().x;
}

void BlowsAtCandle::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(cake->dragObjects, this, &BlowsAtCandle::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(cake->dragObjects, this, &BlowsAtCandle::LetGo);
}

void BlowsAtCandle::PickedUp(DragObject&) { TheTweens.Cancel(m_next); }

void BlowsAtCandle::LetGo(DragObject&) {
  constexpr float untilItLies = 0.05f;
  m_next = TheTweens.Call(untilItLies, {this, [this] { Ask(); }}, {.on = &object()});
}

bool BlowsAtCandle::IsDue() const {
  return !Hand().IsBroken() && !cake->IsSolved && !TheTweens.IsRunning(m_next) && Beckons::IsDue();
}

void BlowsAtCandle::Beckon() {
  object().Need<Animator>().Play("Blows");
  m_next = TheTweens.Call(breathesIn, {this, &BlowsAtCandle::Arrive}, {.on = &object()});
}

void BlowsAtCandle::Arrive() {
  constexpr float deepest = 85;
  if (cake->IsSolved) {
    flame->SetEnabled(false);
    return flame->object().Need<Animator>().SetTrigger("Out");
  }
  const float share = near / std::max(near, Length((flame->object().Position() - object().Position()).xy()));
  m_wind = deepest * share * share;
}

void BlowsAtCandle::LateUpdate() {
  constexpr float perSpeed = 4, mostBehind = 35, quick = 14, calms = 1.6f, dimmest = 0.5f;
  SceneObject& fire = flame->object();
  const float step = TheClock.frame, x = fire.Position().x;
  if (step <= 0) return;
  const float behind = std::clamp((m_flameX - x) / step * perSpeed, -mostBehind, mostBehind);
  m_flameX = x;
  m_wind = Approach(m_wind, 0, step, calms);
  m_lean = Approach(m_lean, m_wind + behind, step, quick);
  fire.SetLocalRotation(-m_lean);
  flame->reach = m_brightness * (1 - dimmest * std::max(0.0f, m_lean) / 90);
}
