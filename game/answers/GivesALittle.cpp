#include "game/answers/GivesALittle.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(GivesALittle)

void GivesALittle::Started() {
  DrawPart::Started();
  if (!trigger.empty()) ExpectName(object().Get<Animator>(), trigger, *this);
}

void GivesALittle::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &GivesALittle::Pressed);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &GivesALittle::Touched);
}

void GivesALittle::Pressed(GameEventData& data) {
  const auto* shape = (thing ? thing->object() : object()).Get<Collider>();
  m_isPulled = shape && IsStuck() && shape->Contains(data.Position);
  m_from = data.Position;
}

void GivesALittle::Touched(ClickTrigger&) { m_isPulled = m_isPulled || !thing; }

static const DragObjectBase* ToBeCarried(const SceneObject& object) {
  const auto* thing = object.Get<DragObjectBase>();
  return thing && !thing->HoldsFast() ? thing : nullptr;
}

bool GivesALittle::IsStuck() const {
  const DragObjectBase* itself = ToBeCarried(object());
  return thing ? thing->IsObscured() : itself && !itself->TakesInput();
}

bool GivesALittle::IsHeld() const {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || !InputHelpers::InputGrab()) return false;
  if (thing || ToBeCarried(object())) return m_isPulled && IsStuck();
  return m_isPulled || cursor->IsHolding(object());
}

void GivesALittle::PhysicsStep() {
  constexpr float heard = 0.1f, weight = 0.3f;  // of the hand
  const bool wasPulled = std::exchange(m_isPulled, IsHeld());
  if (wasPulled && !m_isPulled && Length(m_given) > heard) {
    if (auto* sound = object().Get<ObjectSFX>()) sound->Collide();
    if (auto* animator = object().Get<Animator>(); animator && !trigger.empty()) animator->SetTrigger(trigger);
  }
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
