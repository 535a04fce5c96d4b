#include "game/answers/HandsRest.h"

#include "engine/core/Clock.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"

bool HandsRest::IsLong() const {
  constexpr double longer = 1.5;  // times
  return m_seconds > longer * m_usual;
}

bool HandsRest::Update() {
  const GameCursor* hand = GameCursor::Input();
  LevelObject* held = hand && hand->interactedObj ? hand->interactedObj->GetInParents<LevelObject>() : nullptr;
  const bool hasLetGo = m_isBroken && !held;
  m_isBroken = held;
  m_seconds = held ? 0 : m_seconds + TheClock.frame;
  if (held) m_moved = held;
  return hasLetGo;
}
