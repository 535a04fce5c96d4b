#include "game/levels/puppets/EatsInThePlay.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(EatsInThePlay)

void EatsInThePlay::Started() { RegisterObjectController(); }

void EatsInThePlay::Update() {
  constexpr float kUntilItHangsStill = 0.3f, kRehearsal = 1;  // seconds
  const GameCursor* hand = GameCursor::Input();
  if (!object().Get<Draggables>()->IsSolved || (hand && hand->interactedObj)) {
    m_hung = 0;
    m_hasPlayed = false;
    return;
  }
  m_hung += TheClock.frame;
  if (IsSolved || m_hung < kUntilItHangsStill) return;
  if (m_hasPlayed) {
    if (m_hung > kUntilItHangsStill + kRehearsal && !LookAtEachOther()) Report(true);
    return;
  }
  m_hasPlayed = true;
  if (!LookAtEachOther()) {
    for (const DragObject* puppet : object().Get<Draggables>()->dragObjects)
      puppet->object().Get<Animator>()->SetTrigger("Leans");
    return;
  }
  LetPuppetsMove(false);
  object().Get<Animator>()->SetTrigger("Plays");
}

bool EatsInThePlay::LookAtEachOther() const {
  constexpr float kNextHook = 2, kNearly = 0.5f;  // units
  return std::abs(goose->object().Position().x - fox->object().Position().x - kNextHook) < kNearly;
}

void EatsInThePlay::GoOn() { LetPuppetsMove(true); }

void EatsInThePlay::LetPuppetsMove(bool mayMove) {
  for (DragObject* puppet : object().Get<Draggables>()->dragObjects) puppet->SetInteractable(mayMove);
}
