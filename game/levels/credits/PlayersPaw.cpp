#include "game/levels/credits/PlayersPaw.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/flow/GameManager.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(PlayersPaw)

void PlayersPaw::Disabled() { Show(false); }

void PlayersPaw::Show(bool isShown) {
  if (!arm || arm->IsActiveItself() == isShown) return;
  arm->SetActive(isShown);
  if (GameCursor* hand = GameCursor::Input(); hand && !isShown) hand->CursorVisibility(hand->cursorActive());
}

void PlayersPaw::LateUpdate() {
  GameCursor* hand = GameCursor::Input();
  const bool isCat = hand && hand->cursorMode == GameCursor::CursorMode::Cat && hand->cursorActive() &&
                     GameManager::Instance()->IsPlayingState() && !MenuManager::Instance()->ModalActive();
  Show(isCat);
  if (!isCat || !arm) return;
  hand->CursorVisibility(false);
  m_pressed = Approach(m_pressed, InputHelpers::InputGrab() ? 1 : 0, TheClock.frame, 20);
  const Vec2 shoulder{0, -13}, tip = hand->cursorWorldPos;
  arm->SetPosition(Vec3(tip, 0));
  arm->SetRotation(AngleOf(tip - shoulder) - 90);
  const float size = 1 - 0.08f * m_pressed;
  arm->SetLocalScale({size, size, 1});
}
