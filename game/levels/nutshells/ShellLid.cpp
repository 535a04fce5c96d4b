#include "game/levels/nutshells/ShellLid.h"

#include "engine/core/Tweens.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(ShellLid)

void ShellLid::Enabled() {
  DragObject::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(after->object(), this, &ShellLid::ItsTurn);
}

void ShellLid::ItsTurn(LevelObject&) { LetTake(true); }

void ShellLid::LetTake(bool isTurn) {
  SetInteractable(isTurn);
  preventSelection = !isTurn;
}

bool ShellLid::CanPlace() const { return DragObject::CanPlace() && (!inner || inner->Placed()); }

void ShellLid::OnPlaced() {
  LetTake(false);
  auto* answers = object().Get<Answers>();
  const auto* below = lowerHalf->Get<Answers>();
  if (answers && below) answers->motion = below->motion, answers->strength = below->strength;  // they rock as one
  TheTweens.Move(*lowerHalf, ActiveTarget()->object().Position(), snapSpeed, {.ease = Ease::InQuad});
}

void ShellLid::OnLateDrop() {
  if (!InsideTarget() || CanPlace()) return;
  SlideTo(initialObjectPos);
  if (auto* asks = inner->object().Get<Answers>()) asks->Answer();
}
