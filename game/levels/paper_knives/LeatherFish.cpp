/*
 * Plays how the fish takes to the bones in its opening. Drops of either one lead to Feel, which is
 * content with bones that are placed, and otherwise waits two seconds before it drops them once
 * more or sends the moved one back. Placing the bones or picking them up also changes how far the
 * collider of the fish reaches.
 */
#include "game/levels/paper_knives/LeatherFish.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObstructableTarget.h"

REGISTER_COMPONENT(LeatherFish)

void LeatherFish::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(object(), this, &LeatherFish::PutDown);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(object(), this, &LeatherFish::Bare);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(bones, this, &LeatherFish::Given);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(bones, this, &LeatherFish::HasTail);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(bones, this, &LeatherFish::HasNoTail);
}

void LeatherFish::HasTail(DragObject&) { ReachTo(2); }
void LeatherFish::HasNoTail(DragObject&) { ReachTo(0); }

void LeatherFish::ReachTo(float right) {
  auto* body = object().Get<BoxCollider>();
  // The left edge stays where it is: from a size of 3 around 0, ReachTo(2) makes 3.5 around 0.25.
  const float left = body->Offset().x - body->Size().x / 2;
  body->SetSize({right - left, body->Size().y});
  body->SetOffset({(left + right) / 2, body->Offset().y});
}

bool LeatherFish::HasBones() const {
  return !bones->isBeingHeld && !bones->IsSliding() && opening->Contains(bones->object().Position().xy());
}

void LeatherFish::PutDown(DragObjectBase& fish) {
  // Bones that are already in the fish were only carried along with it.
  if (bones->object().IsIn(object()) || !HasBones()) return;
  if (bones->CanPlace()) {
    GameEventManager::AddGameEvent<GameEvent_TargetIsFree>({.Target = opening});
    bones->Snap();
  }
  Feel(fish);
}

void LeatherFish::Given(DragObjectBase& own) {
  // Leaves time for the placing that may follow a drop, as Feel asks for Placed().
  constexpr float untilPlaced = 0.05f;
  TheTweens.Call(untilPlaced, {this, [this, given = Ref(&own)] { Feel(*given); }}, {.on = &object()});
}

void LeatherFish::Feel(DragObjectBase& moved) {
  if (!HasBones()) return;
  object().Need<Animator>().SetTrigger(bones->Placed() ? "Enjoys" : "Shivers");
  if (bones->Placed()) return;
  Helpers::SetRendererSortOrder(*bones->renderer, 0, SortingLayer::Default);  // all the same, they are inside
  bones->object().Child("Frost")->SetActive(true);
  constexpr float shivers = 2;
  auto moveBack = [this, thing = Ref(&moved)] {
    // The bones may have been moved or placed during the two seconds, so all is asked again.
    if (!HasBones() || bones->Placed()) return;
    if (bones->CanPlace()) bones->DropObject(false);  // the sun has reached them there
    else thing->SlideTo(thing->initialObjectPos);
  };
  TheTweens.Call(shivers, {this, moveBack}, {.on = &object()});
}

void LeatherFish::Bare(DragObjectBase&) {
  constexpr float arrives = 0.35f, seconds = 1.9f, blade = 2.9f;
  const auto step = [this, before = 0.0f](float part, float) mutable {
    // Grows to 2.9 in the first fifth of the time, stays, and shrinks again in the last: at a part
    // of 0.1 it is 1.45.
    const float bare = blade * std::clamp(5 * std::min(part, 1 - part), 0.0f, 1.0f);
    // Only the change since the last step, so that other movement is kept, and the steps out and
    // back cancel each other.
    const Vec3 way = {bare - std::exchange(before, bare), 0, 0};
    object().SetPosition(object().Position() - way);
    bones->object().SetLocalPosition(bones->object().LocalPosition() + way);  // along the fish, which turns meanwhile
  };
  TheTweens.Value(0, 1, seconds, {.delay = arrives, .onStep = {this, step}, .on = &object()});
}
