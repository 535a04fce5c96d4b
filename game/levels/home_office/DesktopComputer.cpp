#include "game/levels/home_office/DesktopComputer.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "game/answers/Beckons.h"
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
  if (ComputerIcons && ErrorScreen) ComputerIcons->SetActive(!ErrorScreen->IsActive());
}

// ---- The cat

void DesktopComputer::LetCatWait() {
  m_hasShownCat = true;
  interactable = false;
  HourGlass->object().Need<Beckons>().SetEnabled(false);  // nobody has to wait any more
  if (GameCursor* cursor = GameCursor::Input()) cursor->HideCursor();
  TheTweens.Call(CatEventDelay, {this, &DesktopComputer::PlayCatAnim});
}

void DesktopComputer::PlayCatAnim() {
  if (Completed()) return;  // it was skipped meanwhile
  CatAnimator->object().SetActive(true);
  Update();  // or for a frame it would still peep from behind the computer, too
  CatAnimator->speed = CatAnimSpeed;
  TheTweens.Call(CatAnim ? CatAnim->seconds : 0, {this, &DesktopComputer::CatHasGone});
}

void DesktopComputer::CatHasGone() {
  CatAnimator->SetEnabled(false);  // all stays as it has left it
  if (Completed()) return;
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

bool DesktopComputer::CheckWinCondition(GameEventData& data) {
  if (HasShownCat()) return Level::CheckWinCondition(data);
  if (HourGlass->Placed() && IsAllButErrorsSolved()) LetCatWait();
  return false;
}
