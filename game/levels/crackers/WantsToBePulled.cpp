#include "game/levels/crackers/WantsToBePulled.h"

#include <utility>

#include "engine/core/SceneObject.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/levels/crackers/CrackersShuffleables.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(WantsToBePulled)

bool WantsToBePulled::IsDue() const {
  const auto* row = object().GetInParents<CrackersShuffleables>();
  const GameCursor* hand = GameCursor::Input();
  return row && row->Next() == object().Get<DragObjectBase>() && hand && !hand->interactedObj;
}

void WantsToBePulled::Beckon() {
  Beckons::Beckon();
  if (!thought || object().GetInParents<CrackersShuffleables>()->HasPlayerPulled()) return;
  constexpr double isSeen = 3.5;  // seconds of a thought
  const SceneObject& level = object().GetInParents<Level>()->object();
  if (std::exchange(m_isSecondTime, !m_isSecondTime) && !HasAnybodySpoken(level, isSeen)) thought->Ask();
}
