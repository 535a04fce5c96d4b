#include "game/levels/armchair/CatInterludeLevelObject.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"

REGISTER_COMPONENT(CatInterludeLevelObject)

void CatInterludeLevelObject::Init() {
  if (!petColliders.empty()) collider = petColliders.front();
  DragObjectBase::Init();
}

void CatInterludeLevelObject::Started() {
  DragObjectBase::Started();
  SetInteractable(false);
  if (GameCursor* cursor = GameCursor::Input()) cursor->HideCursor();
  ScheduleNextState();
  if (usingAuxAnimator) ScheduleAuxiliary();
}

void CatInterludeLevelObject::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &CatInterludeLevelObject::Clicked);
}

void CatInterludeLevelObject::Disabled() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor) return;
  if (!mouseAvailable) cursor->Reset(false);
  cursor->CursorVisibility(cursor->cursorActive());
  if (hand) hand->SetActive(false);  // the player has it back
}

// ---- What it does

float CatInterludeLevelObject::SecondsToNextState() const {
  if (startRandomizedDelayTime)
    return TheWhim.Float(SecondsBetweenChangesPostIntroMinimum, SecondsBetweenChangesPostIntroMaximum);
  const auto entry = std::ranges::find(animationLengths, WordFor(previousState), &AnimationLengths::name);
  return entry == animationLengths.end() ? 0 : entry->length;
}

void CatInterludeLevelObject::ScheduleNextState() {
  TheTweens.Call(SecondsToNextState(), {this, &CatInterludeLevelObject::NextState});
}

void CatInterludeLevelObject::NextState() {
  if (catPet) return;
  if (preIntroOrder.empty()) postIntroAnimFinished = true;
  if (postIntroAnimFinished && !mouseAvailable) {
    startRandomizedDelayTime = mouseAvailable = true;
    SetInteractable(true);
    if (GameCursor* cursor = GameCursor::Input()) cursor->Reset(false);
  }
  const std::vector<CatVisualState>& list = postIntroAnimFinished ? stateOrder : preIntroOrder;
  if (list.empty()) return;
  previousState = list[m_animIndex];
  m_animIndex = (m_animIndex + 1) % list.size();
  if (m_animIndex == 0) postIntroAnimFinished = true;
  if (CatBodyAnimator) CatBodyAnimator->SetTrigger(WordFor(previousState));
  ScheduleNextState();
}

void CatInterludeLevelObject::ScheduleAuxiliary() {
  const auto move = [this] {
    if (catPet) return;
    if (CatAuxAnimator) CatAuxAnimator->SetTrigger(auxAnimTrigger);
    if (auxAnimatorRepeats) ScheduleAuxiliary();
  };
  TheTweens.Call(secondsBetweenAuxiliaryAnimator, {this, move});
}

// ---- The hand

void CatInterludeLevelObject::Update() {
  GameCursor* cursor = GameCursor::Input();
  const GameManager* game = GameManager::Instance();
  if (!cursor || !game || !game->IsPlayingState()) return;
  if (!mouseAvailable) return cursor->HideCursor();
  if (catPet) {
    if (hand) cursor->CursorVisibility(false);
    return;
  }
  const auto isBelowHand = [&](const Collider* area) { return area && area->Contains(cursor->cursorWorldPos); };
  if (!TakesInput() || std::ranges::none_of(petColliders, isBelowHand)) cursor->Reset(false);
  else
    cursor->SetCursorState(InputHelpers::InputGrab() ? GameCursor::CursorState::Pet2 : GameCursor::CursorState::Pet1);
}

void CatInterludeLevelObject::Clicked(GameEventData& data) {
  const auto isMeant = [&](const Collider* area) { return area && &area->object() == data.SceneObject; };
  if (catPet || std::ranges::none_of(petColliders, isMeant)) return;
  catPet = true;
  if (CatBodyAnimator) CatBodyAnimator->SetTrigger("Pet");
  const GameCursor* cursor = GameCursor::Input();
  if (!hand || !cursor) return;
  constexpr float kSeconds = 0.4f;
  const Vec3 place = hand->Position();
  hand->SetPosition(Vec3(cursor->cursorWorldPos, place.z));
  hand->SetActive(true);
  TheTweens.Move(*hand, place, kSeconds, {.ease = Ease::InOutSine});
}
