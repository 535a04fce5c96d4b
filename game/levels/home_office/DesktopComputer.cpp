#include "game/levels/home_office/DesktopComputer.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/home_office/ComputerErrorsController.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(DesktopComputer)

void DesktopComputer::Enabled() {
  if (CatAnimator) CatAnimator->object().SetActive(false);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &DesktopComputer::ControllerSolved);
}

void DesktopComputer::Update() {
  if (!conditionMet && !Completed() && !HasShownCat()) {
    const bool isAwaited = HourGlass && HourGlass->Placed() && IsAllButErrorsSolved();
    CatEventDelay = isAwaited ? 0 : CatEventDelay - TheClock.frame;
    if (HasShownCat()) PlayCatAnim();
  }
  if (ComputerIcons && ErrorScreen) ComputerIcons->SetActive(!ErrorScreen->IsActive());
}

// ---- The cat

bool DesktopComputer::IsCatAnimPlaying() const { return CatAnimator && CatAnimator->object().IsActiveItself(); }

void DesktopComputer::PlayCatAnim() {
  CatEventDelay = 0;
  if (!CatAnimator || IsCatAnimPlaying()) return;
  interactable = false;
  if (GameCursor* cursor = GameCursor::Input()) cursor->HideCursor();
  CatAnimator->object().SetActive(true);
  CatAnimator->speed = CatAnimSpeed;
  TheTweens.Call(CatAnim ? CatAnim->seconds : 0, {this, &DesktopComputer::CatHasGone});
}

void DesktopComputer::CatHasGone() {
  CatAnimator->SetEnabled(false);  // all stays as it has left it
  if (Completed()) return;         // it was skipped meanwhile
  interactable = true;
  if (GameCursor* cursor = GameCursor::Input()) cursor->SetCursorState(GameCursor::CursorState::Hand);
}

void DesktopComputer::ControllerSolved(GameEventData& data) {
  if (CatAnimator && data.ObjectController == ComputerErrorsController) CatAnimator->object().SetActive(false);
}

// ---- Being won

bool DesktopComputer::IsAllButErrorsSolved() const {
  return std::ranges::all_of(objectControllers, [this](const ObjectController* controller) {
    return !controller || controller == ComputerErrorsController || controller->IsSolved;
  });
}

// The level takes no more input once it would be won, so nobody asks it before.
bool DesktopComputer::CheckWinCondition(GameEventData& data) {
  if (!HasShownCat() || !HourGlass || !HourGlass->Placed() || !Level::CheckWinCondition(data)) return false;
  HourGlass->Stop();
  return true;
}
