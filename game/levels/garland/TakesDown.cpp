#include "game/levels/garland/TakesDown.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TakesDown)

void TakesDown::Started() {
  RegisterObjectController();
  for (DragObject* thing : all) {
    if (!nose->Contains(thing->object().Position().xy())) continue;
    thing->Init();
    thing->originObjectPos = Vec3(lap);
  }
}

static bool Hangs(const DragObject* thing) {
  return thing->InsideTarget() && !thing->isBeingHeld && !thing->isBeingMoved();
}

bool TakesDown::Tickles(const DragObject* thing) const { return std::ranges::find(tickle, thing) != tickle.end(); }

DragObject* TakesDown::FindIn(const Collider& place) const {
  const auto found = std::ranges::find_if(
      all, [&](const DragObject* thing) { return Hangs(thing) && place.Contains(thing->object().Position().xy()); });
  return found == all.end() ? nullptr : &**found;
}

DragObject* TakesDown::FindUnwelcome() const {
  DragObject* given = FindIn(*arms);
  if (given) return Tickles(given) ? given : nullptr;
  return m_misses || std::ranges::all_of(all, Hangs) ? FindIn(*nose) : nullptr;
}

void TakesDown::Update() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable()) return;
  const DragObject *present = FindIn(*arms), *thing = FindUnwelcome();
  const bool isHappy = present && !thing, isTickled = thing && Tickles(thing);
  if (isHappy) m_misses = false;
  const GameCursor* hand = GameCursor::Input();
  const bool isHandFree = !hand || !hand->isHoldingObject;
  auto& animator = *object().Get<Animator>();
  animator.SetBool("Feels", !isTickled && (thing || m_misses));
  animator.SetBool("Reaches", thing && !isTickled && isHandFree);
  animator.SetBool("Tickled", isTickled);
  animator.SetBool("Hugs", isHappy);
  if (isHappy != IsSolved) Report(isHappy);
}

void TakesDown::TakeDown() {
  DragObject* thing = FindUnwelcome();
  if (!thing) return;
  m_misses = m_misses || !Tickles(thing);
  thing->SlideOutOf(arms->Contains(thing->object().Position().xy()) ? *arms : *nose);
}
