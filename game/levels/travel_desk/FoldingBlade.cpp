#include "game/levels/travel_desk/FoldingBlade.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(FoldingBlade)

void FoldingBlade::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(object(), this, &FoldingBlade::Choose);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &FoldingBlade::Dropped);
}

void FoldingBlade::Dropped(GameEventData& data) {
  constexpr float reach = 1.1f;
  const Vec2 above = data.LevelObject->object().Position().xy() - object().Position().xy();
  if (std::abs(above.x) < reach && above.y > 0) Choose(*data.LevelObject);
}

std::vector<FoldingBlade*> FoldingBlade::AllBlades() const { return object().Parent()->AllInChildren<FoldingBlade>(); }

void FoldingBlade::Choose(LevelObject&) {
  for (FoldingBlade* other : AllBlades()) TheTweens.Cancel(other->m_opens);
  for (FoldingBlade* other : AllBlades()) other->SetIndex(other == this);
  if (pleases) pleases->Answer();
  m_opens = TheTweens.Call(alone, {this, &FoldingBlade::OpenAll}, {.on = &object()});
}

void FoldingBlade::OpenAll() {
  const auto* level = object().GetInParents<Level>();
  if (level && !level->interactable) return;  // it has done all that it was wanted for
  for (FoldingBlade* other : AllBlades()) other->SetIndex(1);
}

void FoldingBlade::OnObjectStateChanged() {
  TheTweens.Cancel(m_turn);
  const bool isOut = CurrentIndex == 1;
  m_turn = TheTweens.TurnLocalTo(*blade, isOut ? 0 : folded, seconds, {.ease = isOut ? Ease::OutBack : Ease::InQuad});
  IndexedAttribute::OnObjectStateChanged();
}
