#include "game/levels/travel_desk/FoldingBlade.h"

#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(FoldingBlade)

void FoldingBlade::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(object(), this, &FoldingBlade::Touched);
}

void FoldingBlade::Touched(LevelObject&) { SetIndex(1 - CurrentIndex); }

void FoldingBlade::OnObjectStateChanged() {
  TheTweens.Cancel(m_turn);
  const bool isOut = CurrentIndex == 1;
  m_turn = TheTweens.TurnLocalTo(*blade, isOut ? 0 : folded, seconds, {.ease = isOut ? Ease::OutBack : Ease::InQuad});
  IndexedAttribute::OnObjectStateChanged();
}
