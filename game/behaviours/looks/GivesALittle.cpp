#include "game/behaviours/looks/GivesALittle.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(GivesALittle)

void GivesALittle::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &GivesALittle::Pressed); }

void GivesALittle::Pressed(GameEventData& data) {
  const auto* shape = thing ? thing->object().Get<Collider>() : nullptr;
  m_isPulled = shape && thing->IsObscured() && shape->Contains(data.Position);
  m_from = data.Position;
}

bool GivesALittle::IsHeld() const {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || !InputHelpers::InputGrab()) return false;
  return thing ? m_isPulled && thing->IsObscured() : cursor->IsHolding(object());
}

void GivesALittle::PhysicsStep() {
  constexpr float weight = 0.3f;  // of the hand
  m_isPulled = IsHeld();
  Vec2 goal;
  if (m_isPulled) {
    Vec2 pull = GameCursor::Input()->cursorWorldPos - m_from;
    if (only != Vec2()) pull = only * (std::max(Vec2::Dot(pull, only), 0.0f) + weight);
    goal = pull * (reach / (1 + Length(pull)));  // ever harder
  }
  constexpr float stiffness = 400, damping = 14;  // it swings twice or so
  m_speed += ((goal - m_given) * stiffness - m_speed * damping) * TheClock.frame;
  m_given += m_speed * TheClock.frame;
}

void GivesALittle::Surround(DrawOrder&, Surroundings& around) const { around.Shift({.at = m_given}); }
