#include "game/mechanics/rows/ShuffleablesRelative.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObjectRelative.h"
#include "game/objects/ObjectsOrder.h"
#include "game/objects/SolutionSets.h"

REGISTER_COMPONENT(ShuffleablesRelative)

void ShuffleablesRelative::Enabled() {
  Shuffleables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(shuffleObjects, this, &ShuffleablesRelative::ObjectClicked);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(shuffleObjects, this,
                                                               &ShuffleablesRelative::ObjectReleased);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &ShuffleablesRelative::RelativeClicked);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClickReleased>(this, &ShuffleablesRelative::RelativeReleased);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &ShuffleablesRelative::RelativeDropped);
}

void ShuffleablesRelative::SetupObjects() {
  Shuffleables::SetupObjects();
  for (DragObjectBase* object : shuffleObjects)
    if (object) object->DontModifySortingOrder = true;
  RefreshRelativeObjects(false);
}

// ---- Pairs

ShuffleablesRelative* ShuffleablesRelative::RelativeShuffle() const {
  return dependencies.empty() ? nullptr : dependencies[0].As<ShuffleablesRelative>();
}

Shuffleables::Objects ShuffleablesRelative::RelativeObjects() const {
  const ShuffleablesRelative* partner = RelativeShuffle();
  return partner ? *partner->m_objectsInShuffle : Objects();
}

void ShuffleablesRelative::RefreshRelativeObjects(bool sortRelativeShuffle) {
  if (!HasObjectsInShuffle() || RelativeObjects().empty()) return;
  if (sortRelativeShuffle) SortRelatives();
  const Objects members = *m_objectsInShuffle, relatives = RelativeObjects();
  for (std::size_t i = 0; i < std::min(members.size(), relatives.size()); ++i) {
    auto* member = members[i].As<DragObjectRelative>();
    if (!member) continue;
    member->SetRelativeObject(relatives[i]);
    if (relativeMode == RelativeMode::NestInside && relatives[i] &&
        relatives[i]->object().Parent() != &member->object())
      relatives[i]->object().SetParent(&member->object());
  }
}

// Those that ride along are in the order of what they stand on, those that still make room in that of their row.
void ShuffleablesRelative::SortRelatives() {
  ShuffleablesRelative& partner = *RelativeShuffle();
  Objects& relatives = *partner.m_objectsInShuffle;
  if (partner.shuffleIsOverriden) {
    auto place = [this](const DragObjectBase* relative) {
      const SceneObject* below = relative ? relative->object().Parent() : nullptr;
      const auto* member = below ? below->Get<DragObjectBase>() : nullptr;
      return member ? GetObjectShuffleIndex(*member) : -1;
    };
    StableSort(relatives, [&](DragObjectBase* one, DragObjectBase* other) { return place(one) < place(other); });
  } else if (!partner.swapOnDrop &&
             std::none_of(relatives.begin(), relatives.end(),
                          [](const DragObjectBase* relative) { return relative && relative->IsMovedToPosition(); })) {
    partner.SortObjectsInShuffle(nullptr);
  }
}

static bool IsHeld(const DragObjectBase* object) { return object && object->isBeingHeld; }

void ShuffleablesRelative::SeatRelatives() {
  const ShuffleablesRelative* partner = RelativeShuffle();
  if (!partner) return;
  const Objects relatives = RelativeObjects();
  const std::vector<Ref<SceneObject>>& seats = partner->dynamicPositions;
  for (std::size_t i = 0; i < std::min(seats.size(), relatives.size()); ++i) {
    if (!seats[i] || !relatives[i]) continue;
    constexpr float kSeconds = 0.15f;
    relatives[i]->CancelMoveToPosition();
    TheTweens.MoveLocal(relatives[i]->object(), seats[i]->LocalPosition(), kSeconds, {.ease = Ease::OutCubic});
  }
}

// ---- What the hand takes

void ShuffleablesRelative::ObjectClicked(DragObjectBase& clicked) {
  RefreshRelativeObjects(false);
  TakeRelativesAlong(clicked);
}

void ShuffleablesRelative::RelativeClicked(GameEventData& data) {
  auto* clicked = data.LevelObject.As<DragObjectBase>();
  if (!clicked || !Helpers::Contains(RelativeObjects(), clicked)) return;
  RefreshRelativeObjects(false);
  if (relativeMode == RelativeMode::NestInside) clicked->object().SetParent(clicked->originParent);  // carried alone
}

void ShuffleablesRelative::TakeRelativesAlong(DragObjectBase& clicked) {
  const Objects relatives = RelativeObjects();
  for (DragObjectBase* relative : relatives)
    if (relative) relative->SetLockAxis(clicked.lockAxis);
  ShuffleablesRelative* partner = RelativeShuffle();
  if (!partner) return;
  if (relativeMode == RelativeMode::DelegateClicks)
    return HandOn(clicked, [](DragObjectRelative& member) { member.ObjectClicked(); });

  partner->shuffleIsOverriden = true;
  SeatRelatives();
}

void ShuffleablesRelative::ObjectReleased(DragObjectBase& released) {
  RefreshRelativeObjects(true);
  for (DragObjectBase* relative : RelativeObjects())
    if (relative) relative->SetLockAxis(relative->initialLockAxis);
  if (relativeMode == RelativeMode::DelegateClicks)
    HandOn(released, [](DragObjectRelative& member) { member.ObjectReleased(); });
  else if (ShuffleablesRelative* partner = RelativeShuffle()) partner->UpdateSolvedCondition();
  UpdateSolvedCondition();
}

void ShuffleablesRelative::RelativeReleased(GameEventData& data) {
  if (data.LevelObject && Helpers::Contains(RelativeObjects(), data.LevelObject)) UpdateSolvedCondition();
}

// Two rows may be each other's partner: what comes from there goes no further.
template <class Step> void ShuffleablesRelative::HandOn(DragObjectBase& member, Step step) {
  auto* relative = dynamic_cast<DragObjectRelative*>(&member);
  const ShuffleablesRelative* partner = RelativeShuffle();
  if (!relative || m_isHandingOn || (partner && partner->m_isHandingOn)) return;
  m_isHandingOn = true;
  step(*relative);
  m_isHandingOn = false;
}

void ShuffleablesRelative::ObjectDropped(DragObjectBase& dropped) {
  ShuffleablesRelative* partner = RelativeShuffle();
  if (!partner) return Shuffleables::ObjectDropped(dropped);
  RefreshRelativeObjects(true);  // however it has lost its hold
  Shuffleables::ObjectDropped(dropped);
  const bool wasSolved = partner->IsSolved;
  partner->UpdateSolvedCondition();  // they may have ridden to their places
  if (!wasSolved && partner->IsSolved) UpdateSolvedCondition();
  partner->shuffleIsOverriden = false;
  if (relativeMode == RelativeMode::NestInside) SeatRelativesLater();
}

void ShuffleablesRelative::RelativeDropped(GameEventData& data) {
  ShuffleablesRelative* partner = RelativeShuffle();
  auto* relative = data.LevelObject.As<DragObjectBase>();
  if (!partner || !relative || relativeMode != RelativeMode::NestInside) return;
  if (!Helpers::Contains(partner->shuffleObjects, relative)) return;
  if (partner->swapOnDrop) {  // only now it is known where that belongs
    partner->LayoutObjectsToFit(relative, true);
    UpdateSolvedCondition();
  }
  SeatRelativesLater();
}

// A quick hand drops one while what it belongs to still makes room: in the end each stands on its seat.
void ShuffleablesRelative::SeatRelativesLater() {
  const ShuffleablesRelative& partner = *RelativeShuffle();
  auto settle = [this] {
    const Objects relatives = RelativeObjects();
    const bool isAnyHeld = std::any_of(shuffleObjects.begin(), shuffleObjects.end(), IsHeld) ||
                           std::any_of(relatives.begin(), relatives.end(), IsHeld);
    if (!isAnyHeld) SeatRelatives();
  };
  TheTweens.Cancel(m_settling);
  m_settling = TheTweens.Call(std::max(shuffleSpeed, partner.shuffleSpeed), {this, settle});
}

// ---- Whether both are in order

int ShuffleablesRelative::SolutionCount() const {
  return static_cast<int>(solutionSets ? solutionSets->sets.size() : solutions.size());
}

std::vector<OrderState> ShuffleablesRelative::OrdersForSolution(int solutionId) const {
  std::vector<OrderState> states;
  if (solutionId < 0 || solutionId >= SolutionCount()) return states;
  if (!solutionSets) return {solutions[solutionId] ? solutions[solutionId]->OrderState : OrderState::Unordered};
  for (const SceneObject* solution : solutionSets->sets[solutionId].solutions)
    for (const ObjectsOrder* order : solutions)
      if (order && &order->object() == solution) states.push_back(order->OrderState);
  return states;
}

int ShuffleablesRelative::GetSolutionId() {
  const ShuffleablesRelative* partner = RelativeShuffle();
  if (!partner) return Shuffleables::GetSolutionId();
  for (const ShuffleablesRelative* row : {static_cast<const ShuffleablesRelative*>(this), partner})
    for (ObjectsOrder* order : row->solutions) {
      if (!order) continue;
      order->OrderState = OrderState::Unordered;
      if (order->IsEnabled()) order->OrderMatches(row->CurrentOrder());  // which notes how it stands
    }

  for (int id = SolutionCount() - 1; id >= 0; --id) {
    const std::vector<OrderState> own = OrdersForSolution(id), theirs = partner->OrdersForSolution(id);
    for (OrderState state : {OrderState::Ordered, OrderState::ReverseOrdered})
      if (Helpers::Contains(own, state) && Helpers::Contains(theirs, state)) return CheckSolutionIsLegal(id) ? id : -1;
  }
  return -1;
}

void ShuffleablesRelative::UpdateSolvedCondition() {
  RefreshRelativeObjects(true);
  Shuffleables::UpdateSolvedCondition();
}
