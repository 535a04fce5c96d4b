#include "game/levels/nutshells/CatchesBall.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/mechanics/falling/BouncingBallObject.h"

REGISTER_COMPONENT(CatchesBall)

void CatchesBall::Update() {
  const auto* reach = object().Get<Collider>();
  if (!ball || !reach || ball->Placed() || ball->isBeingHeld || ball->NumBouncesOccured() == 0) return;
  if (!reach->Contains(ball->object().Position().xy())) return;
  ball->CancelBounce();
  ball->SetInteractable(false);
  ball->SetVisible(false);
  cat->SetActive(false);
  catWithBall->SetActive(true);
  ball->SetPlaced(true);
}
