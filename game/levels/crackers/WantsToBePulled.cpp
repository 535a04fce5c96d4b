#include "game/levels/crackers/WantsToBePulled.h"

#include "engine/core/SceneObject.h"
#include "game/answers/Beckons.h"
#include "game/input/GameCursor.h"
#include "game/levels/crackers/CrackersShuffleables.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(WantsToBePulled)

bool WantsToBePulled::Holds() const {
  const auto* row = object().GetInParents<CrackersShuffleables>();
  const GameCursor* hand = GameCursor::Input();
  return row && row->Next() == object().Get<DragObjectBase>() && hand && !hand->interactedObj;
}

void WantsToBePulled::Show() {
  if (!thought || object().NeedInParents<CrackersShuffleables>().HasPlayerPulled()) return;
  thought->Ask();
}
