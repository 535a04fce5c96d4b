#include "game/levels/who_was_that/PawPrintsCloth.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(PawPrintsCloth)

void PawPrintsCloth::Created() {
  ClearingObject::Created();
  m_home = object().LocalPosition();
}

void PawPrintsCloth::Enabled() {
  ClearingObject::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectStateChange>(this, &PawPrintsCloth::TakeCollider);
  GameEventManager::ListenToOwn<GameEvent_ObjectControllerSolved>(owningController, this,
                                                                  &PawPrintsCloth::PrintsAreGone);
}

// It crumples in the hand, and has a new outline then.
void PawPrintsCloth::TakeCollider() { collider = object().Get<Collider>(); }

void PawPrintsCloth::PrintsAreGone(ObjectController&) {
  GameCursor* cursor = GameCursor::Input();
  if (cursor && cursor->IsHolding(object())) cursor->Release();
  TheTweens.MoveLocal(object(), m_home, 0.5f, {.ease = Ease::InOutSine});  // so that it hides nothing
}
