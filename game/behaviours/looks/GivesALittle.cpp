#include "game/behaviours/looks/GivesALittle.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(GivesALittle)

void GivesALittle::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &GivesALittle::Pressed);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(this, &GivesALittle::Touched);
}

bool GivesALittle::IsHeldFast() const { return !thing || thing->IsObscured(); }

void GivesALittle::Pressed(GameEventData& data) {
  if (!thing) return;
  const auto* shape = thing->object().Get<Collider>();
  m_isPulled = shape && thing->IsObscured() && shape->Contains(data.Position);
  m_from = data.Position;
}

void GivesALittle::Touched(ClickTrigger&) {
  const GameCursor* cursor = GameCursor::Input();
  if (thing || !cursor) return;
  m_isPulled = true;
  m_from = cursor->cursorWorldPos;
}

void GivesALittle::PhysicsStep() {
  const GameCursor* cursor = GameCursor::Input();
  const bool wasPulled = m_isPulled;
  m_isPulled = m_isPulled && cursor && InputHelpers::InputGrab() && IsHeldFast();
  constexpr float heard = 0.1f;
  if (auto* sound = object().Get<ObjectSFX>(); sound && wasPulled && !m_isPulled && Length(m_given) > heard)
    sound->Collide();
  Vec2 goal;
  if (m_isPulled) {
    const Vec2 pull = cursor->cursorWorldPos - m_from;
    goal = pull * freedom * (reach / (1 + Length(pull)));  // ever harder
  }
  constexpr float stiffness = 400, damping = 14;  // it swings twice or so
  m_speed += ((goal - m_given) * stiffness - m_speed * damping) * TheClock.frame;
  m_given += m_speed * TheClock.frame;
}

void GivesALittle::Surround(DrawOrder&, Surroundings& around) const { around.Shift({.at = m_given}); }
