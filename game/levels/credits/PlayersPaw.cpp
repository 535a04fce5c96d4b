#include "game/levels/credits/PlayersPaw.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/flow/GameManager.h"
#include "game/helpers/Framing.h"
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

// Left alone it draws back to the edge of the table, where it hides no name.
Vec2 PlayersPaw::Reach(Vec2 goal, bool grabs) {
  constexpr float peeks = 0.4f;  // how far it looks over the edge
  const bool isMoved = grabs || !(goal == m_goal);
  m_rests = isMoved ? 0 : m_rests + TheClock.frame;
  m_goal = goal;
  m_reach = Approach(m_reach, m_rests < m_patience ? 1 : 0, TheClock.frame, m_rests < m_patience ? 25 : 4);
  const Vec2 edge{goal.x / 2, Helpers::WorldScreenBounds().Min().y + peeks};
  return Lerp(edge, goal, m_reach);
}

void PlayersPaw::LateUpdate() {
  GameCursor* hand = GameCursor::Input();
  const bool isCat = hand && hand->cursorMode == GameCursor::CursorMode::Cat && hand->cursorActive() &&
                     GameManager::Instance()->IsPlayingState() && !MenuManager::Instance()->ModalActive();
  if (isCat && arm && !arm->IsActiveItself()) m_reach = 0, m_rests = m_patience, m_goal = hand->cursorWorldPos;
  Show(isCat);
  if (!isCat || !arm) return;
  hand->CursorVisibility(false);
  const bool grabs = InputHelpers::InputGrab();
  m_pressed = Approach(m_pressed, grabs ? 1 : 0, TheClock.frame, 20);
  const Vec2 shoulder{0, -13}, tip = Reach(hand->cursorWorldPos, grabs);
  arm->SetPosition(Vec3(tip, 0));
  arm->SetRotation(AngleOf(tip - shoulder) - 90);
  const float size = 1 - 0.08f * m_pressed;
  arm->SetLocalScale({size, size, 1});
}
