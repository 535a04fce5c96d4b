#include "game/levels/toy_train/NodsOff.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(NodsOff)

static Animator& ToyIn(const DragObjectBase& wagon) { return wagon.object().Children().front()->Need<Animator>(); }

Shuffleables& NodsOff::Row() const { return object().Need<Shuffleables>(); }

void NodsOff::Started() { RegisterObjectController(); }

void NodsOff::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &NodsOff::HasComeIn);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(Row().shuffleObjects, this, &NodsOff::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(Row().shuffleObjects, this, &NodsOff::LetGo);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(gate, this, &NodsOff::GateLifted);
}

void NodsOff::HasComeIn(LevelInterface&) { object().Need<TriesAgain>().Ask(); }

void NodsOff::PickedUp(DragObjectBase&) {
  m_trial.Stop();
  m_allSleep = false;
  train->SetTrigger("Stays");
  for (const DragObjectBase* wagon : Row().shuffleObjects) ToyIn(*wagon).SetTrigger("Wakes");
}

void NodsOff::LetGo(DragObjectBase& wagon) {
  constexpr float lands = 0.25f;
  if (&wagon == heavy) TheTweens.Call(lands, {this, &NodsOff::ShakeOthers}, {.on = &object()});
  object().Need<TriesAgain>().Ask();
}

void NodsOff::ShakeOthers() {
  train->SetTrigger("Shakes");
  for (const DragObjectBase* wagon : Row().shuffleObjects)
    if (wagon != heavy) ToyIn(*wagon).SetTrigger("Wakes");
}

void NodsOff::NodOff() {
  const auto& row = *Row().ObjectsInShuffle();
  m_allSleep = true;
  for (std::size_t i = 0; i < row.size(); ++i) {
    const std::string pose = PoseOf(i);
    m_allSleep = m_allSleep && pose == "Leans";
    if (ToyIn(*row[i]).CurrentState().name != pose) ToyIn(*row[i]).SetTrigger(pose);
  }
}

const char* NodsOff::PoseOf(std::size_t place) const {
  const auto& row = *Row().ObjectsInShuffle();
  const bool isLast = place + 1 == row.size();
  if (row[place] == contrary) return isLast ? "Topples" : "Leans";
  if (place == 0) return "Topples";
  return !isLast && row[place + 1] == heavy && row[place] != sturdy ? "Squashed" : "Leans";
}

void NodsOff::Try() {
  m_trial.Stop();
  m_trial = TryToLeave();
}

Routine NodsOff::TryToLeave() {
  constexpr float lands = 0.5f, sinks = 1.4f, pushes = 2.9f;  // seconds
  if (!m_allSleep) {
    co_await Seconds(lands);
    NodOff();
    co_await Seconds(sinks);
  }
  if (!m_allSleep) co_return;
  engine->SetTrigger("Pushes");
  train->SetTrigger("Pushes");
  co_await Seconds(pushes);
}

void NodsOff::GateLifted(ClickTrigger&) {
  if (IsSolved) return;
  if (!m_allSleep) return train->SetTrigger("Opens");
  m_trial.Stop();
  const auto& row = *Row().ObjectsInShuffle();
  bool isHeld = true;
  for (const DragObjectBase* wagon : row) {
    ToyIn(*wagon).SetTrigger(isHeld ? "Sways" : wagon == row.back() ? "FallsOut" : "HangsOn");
    isHeld = isHeld && wagon != heavy;
  }
  if (row.back() == heavy) Report(true);
  else m_trial = Jerk();
}

Routine NodsOff::Jerk() {
  constexpr float rollsBack = 2.2f;  // seconds
  m_allSleep = false;
  train->SetTrigger("Jerks");
  for (DragObjectBase* wagon : Row().shuffleObjects) wagon->SetInteractable(false);
  co_await Seconds(rollsBack);
  for (DragObjectBase* wagon : Row().shuffleObjects) wagon->SetInteractable(true);
}
