#include "game/levels/garland/TakesDown.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/physics/BoxCollider.h"
#include "game/flow/RunningLevel.h"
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

static bool IsHungUp(const DragObject* thing) { return thing->InsideTarget() && !thing->isBeingHeld; }
static bool Hangs(const DragObject* thing) { return IsHungUp(thing) && !thing->isBeingMoved(); }

bool TakesDown::Tickles(const DragObject* thing) const { return std::ranges::find(tickle, thing) != tickle.end(); }

DragObject* TakesDown::FindIn(const Collider& place) const {
  const auto found = std::ranges::find_if(
      all, [&](const DragObject* thing) { return Hangs(thing) && place.Contains(thing->object().Position().xy()); });
  return found == all.end() ? nullptr : &**found;
}

DragObject* TakesDown::FindUnwelcome() const {
  DragObject* given = FindIn(*arms);
  if (given) return Tickles(given) ? given : nullptr;
  return m_misses || std::ranges::all_of(all, IsHungUp) ? FindIn(*nose) : nullptr;
}

void TakesDown::Update() {
  if (!RunningLevel::IsInteractable()) return;
  const DragObject *present = FindIn(*arms), *thing = FindUnwelcome();
  const bool isHappy = present && !thing, isTickled = thing && Tickles(thing);
  if (isHappy) Miss(false);
  const GameCursor* hand = GameCursor::Input();
  const bool isHandFree = !hand || !hand->isHoldingObject;
  auto& animator = object().Need<Animator>();
  animator.SetBool("Feels", !isTickled && (thing || m_misses));
  animator.SetBool("Reaches", thing && !isTickled && isHandFree);
  animator.SetBool("Tickled", isTickled);
  animator.SetBool("Hugs", isHappy);
  if (isHappy != IsSolved) Report(isHappy);
}

static void MoveEdge(BoxCollider& box, float top, float bottom) {
  box.SetSize(box.Size() + Vec2{0, top - bottom});
  box.SetOffset(box.Offset() + Vec2{0, (top + bottom) / 2});
}

// As long as their paw is up there, what is held so low is not hung up, but given to them.
void TakesDown::Miss(bool misses) {
  if (std::exchange(m_misses, misses) == misses) return;
  const float raised = misses ? 1 : -1;
  MoveEdge(*arms, 1.1f * raised, 0);
  MoveEdge(*nose, 0, 0.9f * raised);
}

void TakesDown::TakeDown() {
  DragObject* thing = FindUnwelcome();
  if (!thing) return;
  Miss(m_misses || !Tickles(thing));
  const auto hasTakenItsPlace = [&](const DragObject* other) {
    return other != thing && Length((other->object().Position() - thing->initialObjectPos).xy()) < 1;
  };
  if (std::ranges::any_of(all, hasTakenItsPlace)) thing->initialObjectPos = thing->originObjectPos;
  thing->SlideOutOf(arms->Contains(thing->object().Position().xy()) ? *arms : *nose);
}
