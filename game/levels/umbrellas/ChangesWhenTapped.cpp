#include "game/levels/umbrellas/ChangesWhenTapped.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ChangesWhenTapped)

static Vec2 HandPlace() { return GameCursor::Input() ? GameCursor::Input()->cursorWorldPos : Vec2(); }

void ChangesWhenTapped::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(things, this, &ChangesWhenTapped::Taken);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(things, this, &ChangesWhenTapped::LetGo);
}

void ChangesWhenTapped::Taken(DragObject&) {
  m_takenAt = HandPlace();
  m_isCarried = false;
}

void ChangesWhenTapped::Update() {
  constexpr float steadiness = 0.25f;  // units that a hand moves as it taps
  m_isCarried |= Length(HandPlace() - m_takenAt) > steadiness;
}

void ChangesWhenTapped::LetGo(DragObject& thing) {
  Update();  // a hand may be faster than a frame
  if (m_isCarried) return;
  thing.FlushTargets();  // which its old shape was let into
  if (auto* state = thing.object().Get<IndexedAttribute>()) state->Next();
  if (auto* animator = thing.object().Get<Animator>()) animator->SetTrigger("Changed");
}
