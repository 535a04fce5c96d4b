#include "game/levels/toy_train/NodsOff.h"

#include "engine/animation/Animator.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(NodsOff)

static Animator& ToyIn(const DragObjectBase& wagon) { return *wagon.object().Children().front()->Get<Animator>(); }

Shuffleables& NodsOff::Row() const { return *object().Get<Shuffleables>(); }

void NodsOff::Started() { RegisterObjectController(); }

void NodsOff::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &NodsOff::HasComeIn);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(Row().shuffleObjects, this, &NodsOff::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(Row().shuffleObjects, this, &NodsOff::LetGo);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(gate, this, &NodsOff::GateLifted);
}

void NodsOff::HasComeIn(LevelInterface&) { NodSoon(1); }

void NodsOff::PickedUp(DragObjectBase&) {
  TheTweens.Cancel(m_next);
  m_again = 1;
  m_allSleep = false;
  for (const DragObjectBase* wagon : Row().shuffleObjects) ToyIn(*wagon).SetTrigger("Wakes");
}

void NodsOff::LetGo(DragObjectBase& wagon) {
  constexpr float lands = 0.25f;
  const bool isHeavy = &wagon == heavy;
  if (isHeavy) TheTweens.Call(lands, {this, &NodsOff::ShakeOthers}, {.on = &object()});
  NodSoon(isHeavy ? 0.8f : 0.4f);
}

void NodsOff::ShakeOthers() {
  train->SetTrigger("Shakes");
  for (const DragObjectBase* wagon : Row().shuffleObjects)
    if (wagon != heavy) ToyIn(*wagon).SetTrigger("Wakes");
}

void NodsOff::Startle() {
  if (m_allSleep) NodSoon(3);
  m_allSleep = false;
}

void NodsOff::NodSoon(float seconds) {
  TheTweens.Cancel(m_next);
  m_next = TheTweens.Call(seconds, {this, &NodsOff::Nod}, {.on = &object()});
}

void NodsOff::Nod() {
  const auto& row = *Row().ObjectsInShuffle();
  m_allSleep = true;
  for (std::size_t i = 0; i < row.size(); ++i) {
    const bool hasShoulder = row[i] == contrary ? i + 1 < row.size() : i > 0;
    m_allSleep = m_allSleep && hasShoulder;
    ToyIn(*row[i]).SetTrigger(hasShoulder ? "Leans" : "Topples");
  }
  if (m_allSleep) PushSoon(1.8f);
  else if (m_again-- > 0) NodSoon(6);
}

void NodsOff::PushSoon(float seconds) {
  TheTweens.Cancel(m_next);
  m_next = TheTweens.Call(seconds, {this, &NodsOff::Push}, {.on = &object()});
}

void NodsOff::Push() {
  constexpr float arrives = 0.3f;
  engine->SetTrigger("Pushes");
  TheTweens.Call(arrives, {this, [this] { gate->object().Get<Answers>()->Answer(); }}, {.on = &object()});
  PushSoon(4);
}

void NodsOff::GateLifted(ClickTrigger&) {
  if (!m_allSleep || IsSolved) return;
  TheTweens.Cancel(m_next);
  const auto& row = *Row().ObjectsInShuffle();
  bool isHeld = true;
  for (const DragObjectBase* wagon : row) {
    ToyIn(*wagon).SetTrigger(isHeld ? "Sways" : wagon == row.back() ? "FallsOut" : "HangsOn");
    isHeld = isHeld && wagon != heavy;
  }
  if (row.back() == heavy) return Report(true);
  train->SetTrigger("Jerks");
  LetWagonsMove(false);
  auto again = [this] { LetWagonsMove(true); };
  TheTweens.Call(2.2f, {this, again}, {.on = &object()});
}

void NodsOff::LetWagonsMove(bool mayMove) {
  for (DragObjectBase* wagon : Row().shuffleObjects) wagon->SetInteractable(mayMove);
}
