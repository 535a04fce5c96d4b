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

void GivesALittle::PhysicsStep() {
  const GameCursor* cursor = GameCursor::Input();
  m_isPulled = m_isPulled && cursor && InputHelpers::InputGrab() && thing && thing->IsObscured();
  Vec2 goal;
  if (m_isPulled) {
    const Vec2 pull = cursor->cursorWorldPos - m_from;
    goal = pull * (reach / (1 + Length(pull)));  // ever harder
  }
  constexpr float stiffness = 400, damping = 14;  // it swings twice or so
  m_speed += ((goal - m_given) * stiffness - m_speed * damping) * TheClock.frame;
  m_given += m_speed * TheClock.frame;
}

void GivesALittle::Surround(DrawOrder&, Surroundings& around) const { around.Shift({.at = m_given}); }
