#include "game/levels/nothing_out_of_the_door/PaperScrap.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(PaperScrap)

static constexpr float s_slips = 0.1f;  // units a step

void PaperScrap::Created() { m_before = TheWhim.Float(0.55f, 1.15f); }

void PaperScrap::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &PaperScrap::Touched);
}

void PaperScrap::Touched(ClickTrigger&) { m_speed = HeadingOf(TheWhim.Float(0, 360)).Turned({s_slips, 0}); }

void PaperScrap::Push(Vec2 to) {
  constexpr float fastest = 0.12f, turns = 9;
  const Vec2 step = to - object().Position().xy();
  object().SetPosition(Vec3(to, object().Position().z));
  object().SetRotation(object().Rotation() + TheWhim.Float(-turns, turns) * Length(step));
  m_speed = step * std::min(fastest / std::max(Length(step), fastest), 1.0f);
}

void PaperScrap::PhysicsStep() {
  if (IsFlying() || m_speed == Vec2()) return;
  constexpr float goesOn = 0.9f, least = 0.004f, turns = 60;
  object().SetPosition(object().Position() + Vec3(m_speed));
  object().SetRotation(object().Rotation() + turns * m_speed.x);
  m_speed = Length(m_speed) > least ? m_speed * goesOn : Vec2();
}

void PaperScrap::Fly(Vec2 to, float seconds) {
  constexpr float rises = 0.45f;
  m_speed = {};
  auto height = [this](float part, float) {
    const float size = 1 + rises * 4 * part * (1 - part);
    object().SetLocalScale({size, size, 1});
  };
  m_flight = TheTweens.Move(object(), Vec3(to, object().Position().z), seconds, {.ease = Ease::OutQuad});
  TheTweens.Value(0, 1, seconds, {.onStep = {this, height}, .on = &object()});
  TheTweens.TurnBy(object(), TheWhim.Float(-400, 400), seconds, {.ease = Ease::OutQuad});
}
