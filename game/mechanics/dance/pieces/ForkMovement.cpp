/*
 * Notes the fork's scale and place at the start, shrinks it to nothing if it is to come later, and
 * grows it back when transitionInAfterPhase is placed.
 */
#include "game/mechanics/dance/pieces/ForkMovement.h"

#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(ForkMovement)

void ForkMovement::Started() {
  SpokePiece::Started();
  // Taken before the scale is zeroed, since Grow needs it as its goal.
  m_scale = object().LocalScale();
  m_rest = object().LocalPosition().y;
  if (transitionInAfterPhase && !transitionInAfterPhase->Placed()) object().SetLocalScale({0, 0, m_scale.z});
}

void ForkMovement::Enabled() {
  SpokePiece::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(transitionInAfterPhase, this, &ForkMovement::Grow);
}

void ForkMovement::Grow(LevelObject&) { TheTweens.Scale(object(), m_scale, entranceDesc.time, entranceDesc.Options()); }
