#include "game/levels/crackers/CrackersShuffleables.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/interludes/Interlude.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(CrackersShuffleables)

void CrackersShuffleables::Enabled() {
  Shuffleables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_InterludeStart>(m_catGrabInterlude, this, &CrackersShuffleables::CatBegins);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &CrackersShuffleables::SomethingDropped);
}

// ---- They want to be in order

void CrackersShuffleables::ObjectDropped(DragObjectBase& cracker) {
  Shuffleables::ObjectDropped(cracker);
  if (!IsSolved && !m_crackerAnimationFinished) object().Need<TriesAgain>().Ask();
}

// How many of a row stand in order, from its left end.
static int InOrder(ObjectsOrder& order, std::vector<SceneObject*> row) {
  const int all = static_cast<int>(row.size());
  int count = all;
  while (count > 0 && !order.OrderMatches(row, true)) row[--count] = nullptr;
  return count;
}

// One after the other hops, and the first that doesn't belong there refuses. The cat, who takes none before, looks at
// them.
void CrackersShuffleables::Try() {
  TheTweens.Cancel(m_counting);
  m_catGrabInterlude->object().Need<Animator>().SetTrigger("Look");
  Count(0, InOrder(*solutions[0], CurrentOrder()));
}

void CrackersShuffleables::Count(int number, int inOrder) {
  constexpr float seconds = 0.32f;  // until the next one, and before the first, as they make room
  auto next = [this, number, inOrder] {
    if (IsSolved || number >= static_cast<int>(ObjectsInShuffle()->size())) return;
    const bool belongsThere = number < inOrder;
    ObjectsInShuffle()[number]->object().Need<Animator>().SetTrigger(belongsThere ? "Beckon" : "Refuse");
    if (!belongsThere) return Refused();
    if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(number);
    Count(number + 1, inOrder);
  };
  m_counting = TheTweens.Call(seconds, {this, next}, {.on = &object()});
}

void CrackersShuffleables::Refused() {
  constexpr float seen = 0.9f;  // seconds
  auto yawn = [this] { m_catGrabInterlude->object().Need<Animator>().SetTrigger("Yawns"); };
  m_counting = TheTweens.Call(seen, {this, yawn}, {.on = &object()});
}

bool CrackersShuffleables::IsInVain() const {
  return !IsSolved && !m_crackerAnimationFinished && !TheTweens.IsRunning(m_counting) &&
         std::ranges::any_of(shuffleObjects, &DragObjectBase::wasInteractedWith);
}

// ---- In order, they are for the cat

void CrackersShuffleables::UpdateSolvedCondition() {
  Shuffleables::UpdateSolvedCondition();
  if (!IsSolved || m_catGrabInterlude->eventQueued || m_catGrabInterlude->eventDidTrigger) return;
  RunningLevel::SetInteractable(false);
  if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(-1);
  for (DragObjectBase* cracker : ObjectsInShuffle())
    if (cracker) cracker->SetLockAxis(DragAxis::Fixed);
  m_catGrabInterlude->QueueInterlude();
}

void CrackersShuffleables::CatBegins(Interlude&) {
  TheTweens.Call(crackerOpenDelay, {this, &CrackersShuffleables::PopFirst}, {.on = &object()});
}

void CrackersShuffleables::PopFirst() {
  if (HasObjectsInShuffle()) PopAnimation(&ObjectsInShuffle()[0]->object());
  m_crackerAnimationFinished = true;
  RunningLevel::SetInteractable(true);
}

// ---- And then for the player

const DragObjectBase* CrackersShuffleables::Next() const {
  if (!m_crackerAnimationFinished) return nullptr;
  const auto isWhole = [](const DragObjectBase* cracker) { return cracker && cracker->Interactable(); };
  const auto next = std::ranges::find_if(*ObjectsInShuffle(), isWhole);
  return next == ObjectsInShuffle()->end() ? nullptr : &**next;
}

void CrackersShuffleables::ObjectPickedUp(DragObjectBase& cracker) {
  TheTweens.Cancel(m_counting);
  if (!m_crackerAnimationFinished) return;
  Shuffleables::ObjectPickedUp(cracker);
  PopAnimation(&cracker.object());
}

void CrackersShuffleables::SomethingDropped(GameEventData& data) {
  const Ref<DragObject> dropped = data.LevelObject.As<DragObject>();
  if (!m_crackerAnimationFinished || !dropped || Helpers::Contains(shuffleObjects, dropped)) return;
  auto look = [this, dropped] {
    if (dropped) PopThoseUnder(*dropped);
  };
  TheTweens.Call(0.1f, {this, look}, {.on = &object()});
}

void CrackersShuffleables::PopThoseUnder(const LevelObject& dropped) {
  if (!dropped.collider) return;
  const std::vector<Collider*> under = Physics::Get().Overlapping(*dropped.collider);
  for (const Ref<DragObjectBase>& cracker : std::vector(*ObjectsInShuffle()))
    if (cracker && cracker->Interactable() && Helpers::Contains(under, cracker->collider))
      PopAnimation(&cracker->object());
}

void CrackersShuffleables::PopAnimation(SceneObject* cracker) {
  ++m_pulled;
  if (auto* animator = cracker->Get<Animator>()) {
    animator->SetFloat("Speed", crackerOpenSpeed);
    animator->SetTrigger("Open");
    SoundFX::Play(crackerPopSFX);
  }
  if (auto* dragObj = cracker->Get<DragObjectBase>()) {
    dragObj->SetInteractable(false);
    if (dragObj->collider) dragObj->collider->SetEnabled(false);
    FreeContents(*cracker);
  }
  if (GameCursor* cursor = GameCursor::Input()) cursor->AutoReleaseGrab();
}

void CrackersShuffleables::FreeContents(const SceneObject& cracker) {
  for (SceneObject* child : std::vector(cracker.Children())) {
    const auto* inside = child->GetInChildren<DragObject>();
    if (!inside) continue;
    SceneObject& place = *inside->object().Parent();
    place.SetActive(true);
    place.SetParent(&*trainsParent);
  }
}

void CrackersShuffleables::PopAnimationComplete(SceneObject* cracker) {
  if (auto* animator = cracker->Get<Animator>()) animator->SetEnabled(false);
}
