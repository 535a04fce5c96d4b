#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/storage/Cupboard.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(CupboardCompartmentNested)

void CupboardCompartmentNested::Init(::Cupboard& cupboard) {
  doorSorter = object().Get<SortingGroup>();  // the door may begin open, across another one
  CupboardCompartment::Init(cupboard);
}

void CupboardCompartmentNested::Enabled() {
  CupboardCompartment::Enabled();
  if (const auto* cupboard = object().GetInParents<::Cupboard>()) m_things = cupboard->CupboardObjects;
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(m_things, this, &CupboardCompartmentNested::PutDown);
}

int CupboardCompartmentNested::DoorSortOrder() const { return DoorRenderer() ? DoorRenderer()->sortingOrder : 0; }

bool CupboardCompartmentNested::StateIsUnobstructed(DoorState requestedState) {
  if (!CupboardCompartment::StateIsUnobstructed(requestedState)) return false;
  const auto inItsWay = std::ranges::find_if(Siblings, &CupboardCompartment::Open);
  if (inItsWay == Siblings.end()) return true;
  Rattle();
  (*inItsWay)->Rattle();
  return false;
}

void CupboardCompartmentNested::ShutSiblings() {
  for (CupboardCompartmentNested* sibling : Siblings) sibling->SetState(DoorState::Closed, true);
}

void CupboardCompartmentNested::OnScrubClick() {
  if (MakesRoom && Closed()) ShutSiblings();
  CupboardCompartment::OnScrubClick();
}

// A quick hand doesn't wait for the door.
void CupboardCompartmentNested::PutDown(DragObjectBase& thing) {
  if (!MakesRoom || Open() || !Inside->Contains(thing.object().Position().xy())) return;
  ShutSiblings();
  SetState(DoorState::Open, true);
  if (Open()) GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = &thing});
}

void CupboardCompartmentNested::LateUpdate() {
  CupboardCompartment::LateUpdate();
  if (!MakesRoom) return;
  constexpr float kKnocks = 0.04f, kPasses = 9;  // seconds, and units per second
  const auto isHeld = [](const DragObjectBase* thing) { return thing->isBeingHeld; };
  const auto held = std::ranges::find_if(m_things, isHeld);
  const Vec2 at = held == m_things.end() ? Vec2{} : (*held)->object().Position().xy();
  const bool passes = Length(at - std::exchange(m_heldAt, at)) > kPasses * TheClock.frame;
  const bool isAsked = Closed() && held != m_things.end() && Inside->Contains(at) && !passes;
  m_heldBefore = isAsked ? m_heldBefore + TheClock.frame : 0;
  if (m_heldBefore < kKnocks) return;
  ShutSiblings();
  SetState(DoorState::Open, true);
}

void CupboardCompartmentNested::Rattle() {
  if (IsTransitioning() || TheTweens.IsRunning(m_rattling)) return;
  constexpr float kGap = 0.3f, kSeconds = 0.6f;
  const bool isOpen = Open();
  auto move = [=, this](float part, float) {  // twice, and less the second time
    if (isOpen != Open() || IsTransitioning()) return;
    const float gap = kGap * (1 - part) * std::abs(std::sin(2 * kPi * part));
    SetScrubPosition(isOpen ? 1 - gap : gap);
  };
  m_rattling = TheTweens.Value(0, 1, kSeconds, {.ease = Ease::Linear, .onStep = {this, move}, .on = &object()});
  if (objectSFX) objectSFX->Collide();
}

void CupboardCompartmentNested::OnScrubbing() {
  if (!TheTweens.IsRunning(m_rattling)) CupboardCompartment::OnScrubbing();  // that opens nothing
}

void CupboardCompartmentNested::SetScrubPosition(float value) {
  CupboardCompartment::SetScrubPosition(value);
  if (!doorSorter || !Door() || !Door()->collider || TheTweens.IsRunning(m_rattling)) return;
  int order = doorSorter->sortingOrder;
  for (Collider* other : Physics::Get().Overlapping(*Door()->collider))
    if (const auto* group = other->object().GetInParents<SortingGroup>(); group && group != doorSorter)
      order = std::max(order, group->sortingOrder + 1);
  Helpers::SetGroupSortOrder(*doorSorter, order, doorSorter->sortingLayer);
}
