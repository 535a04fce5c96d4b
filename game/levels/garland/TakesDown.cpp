#include "game/levels/garland/TakesDown.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "game/answers/Beckons.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TakesDown)

void TakesDown::Started() {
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

DragObject* TakesDown::FindUnwelcome() const {
  const auto found = std::ranges::find_if(
      all, [&](const DragObject* thing) { return Hangs(thing) && nose->Contains(thing->object().Position().xy()); });
  if (found == all.end()) return nullptr;
  const bool isWelcome = !Tickles(*found) && std::ranges::all_of(all, Hangs);
  return isWelcome ? nullptr : &**found;
}

void TakesDown::Update() {
  const LevelInterface* level = LevelInterface::Active();
  const DragObject* thing = level && level->interactable() ? FindUnwelcome() : nullptr;
  const GameCursor* hand = GameCursor::Input();
  auto& animator = *object().Get<Animator>();
  animator.SetBool("Feels", thing && !Tickles(thing));
  animator.SetBool("Tickled", thing && Tickles(thing));
  animator.SetBool("Watched", !hand || !hand->isHoldingObject);
}

void TakesDown::TakeDown() {
  constexpr float sleepsOn = 0.5f;
  DragObject* thing = FindUnwelcome();
  if (!thing) return;
  thing->SlideOutOf(*nose);
  if (!thing->wasInteractedWith) return;  // it has hung there from the start
  const auto& dream = Tickles(thing) ? wantsAnother : wantsAll;
  TheTweens.Call(sleepsOn, {dream, [&dream] { dream->Ask(); }}, {.on = &object()});
}
