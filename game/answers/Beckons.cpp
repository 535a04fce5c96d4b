#include "game/answers/Beckons.h"

#include <algorithm>
#include <utility>

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Conversation.h"
#include "game/answers/Reason.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(Beckons)

void Beckons::Started() {
  DrawPart::Started();
  const auto* animator = object().Get<Animator>();
  const bool isUsual = trigger == "Beckon";  // which others may answer in its place
  (isUsual ? ExpectNoSlipOf : ExpectName)(animator, trigger, *this);
  ExpectNoSlipOf(animator, "Rests", *this);
  if (IsThought()) ExpectNoSlipOf(animator, "Wonders", *this);
}

void Beckons::Enabled() {
  DrawPart::Enabled();
  m_enabledAt = TheClock.now;
}

const HandsRest& Beckons::Hand() const { return Conversation::HandIn(object()); }

bool Beckons::IsThought() const { return object().Child("Bubble"); }

bool Beckons::IsSeenToThink() const {
  const SceneObject* bubble = object().Child("Bubble");
  constexpr double comesUp = 0.5;
  const bool hasJustBegun = m_spokeAt >= 0 && TheClock.now - m_spokeAt < comesUp;
  return bubble && (hasJustBegun || bubble->LocalScale().y > 0);
}

// ---- Why

std::vector<Reason*> Beckons::Reasons() const {
  std::vector<Reason*> reasons = object().AllInChildren<Reason>();
  std::erase_if(reasons,
                [this](const Reason* one) { return &one->object().NeedInParents<Beckons>().object() != &object(); });
  return reasons;
}

bool Beckons::HasReason() const { return !others.empty() || !minds.empty() || object().Get<Reason>(); }

bool Beckons::IsAstray(const LevelObject* thing) const {
  if (!thing || !thing->object().IsActive() || thing->SitsWell() || !thing->IsAtRest()) return false;
  const auto* loose = dynamic_cast<const DragObjectBase*>(thing);
  return loose ? loose->wasInteractedWith : Hand().LastMoved() == thing;
}

// Where a thought only minds an order, any places will do.
bool Beckons::HaveOthersPlaces() const {
  const bool areAnyEnough = IsThought() && !wants;
  return std::all_of(others.begin(), others.end(), [this, areAnyEnough](const LevelObject* other) {
    if (other && &other->object() == &object()) return true;
    const auto* loose = dynamic_cast<const DragObjectBase*>(other);
    return other && (other->Placed() || (areAnyEnough && other->HasPlace())) && !(loose && loose->isBeingHeld);
  });
}

bool Beckons::HasItsWish() const {
  return (wants && wants->Placed()) || !std::ranges::all_of(Reasons(), &Reason::Holds);
}

// One beside the level itself may be in order long before the others are.
static bool IsOver(const ObjectController* puzzle) {
  return puzzle && puzzle->IsSolved && !puzzle->object().Get<Level>();
}

bool Beckons::MaySpeak() const {
  const GameCursor* cursor = GameCursor::Input();
  const auto* level = object().GetInParents<Level>();
  if ((level && level->conditionMet) || HasItsWish() || (cursor && cursor->IsHolding(object()))) return false;
  if (object().Get<Reason>()) return true;  // that knows better
  const auto* thing = object().Get<LevelObject>();
  return !IsOver(object().GetInParents<ObjectController>()) && !(thing && (thing->Placed() || !thing->IsAtRest()));
}

bool Beckons::IsDue() const {
  const bool isMinded = std::ranges::any_of(minds, [this](const auto& thing) { return IsAstray(thing); });
  return (isMinded || (others.empty() ? minds.empty() : HaveOthersPlaces())) && MaySpeak();
}

// ---- How

void Beckons::Ask() {
  if (auto* level = object().GetInParents<Conversation>()) level->Ask(*this);
}

void Beckons::AskAll(const std::vector<Ref<Beckons>>& objectors) {
  for (Beckons* objector : objectors)
    if (objector) objector->Ask();
}

void Beckons::Wonder() {
  for (Reason* reason : Reasons()) reason->Show();
  m_wonders = true;
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger("Wonders");
}

void Beckons::Speak() {
  if (!std::exchange(m_wonders, false))
    for (Reason* reason : Reasons()) reason->Show();
  Beckon();
  m_spokeAt = TheClock.now;
}

void Beckons::Beckon() {
  if (auto* animator = object().Get<Animator>()) animator->SetTrigger(trigger);
}

void Beckons::Rest() {
  m_wonders = false;
  constexpr float fades = 0.15f;
  auto* animator = object().Get<Animator>();
  if (animator && animator->controller && animator->controller->FindState("Rests") >= 0)
    animator->CrossFade("Rests", fades);
}
