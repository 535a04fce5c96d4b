/*
 * Hears of placed objects and acts on those that are cans below the ring now in play. When the
 * cans of the first ring are placed, that ring moves aside and the second is set up; when those of
 * the second are, the dance completes. isOnSecondRing decides which ring counts.
 */
#include "game/mechanics/dance/pieces/RadialSoupCansManager.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"
#include "game/mechanics/dance/rings/RadialObject.h"
#include "game/mechanics/sliding/PanObject.h"

REGISTER_COMPONENT(RadialSoupCansManager)

void RadialSoupCansManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &RadialSoupCansManager::ObjectPlaced);
}

std::vector<PanObject*> RadialSoupCansManager::CansOf(const RadialObject& ring) {
  std::vector<PanObject*> cans;
  for (const RadialChild* child : ring.radialObjects) {
    PanObject* can = child ? child->object().GetInChildren<PanObject>() : nullptr;
    // A child without a can is logged and left out, so it does not hold up its ring.
    if (can) cans.push_back(can);
    else LogError("Could not find Pan Object component on " + (child ? child->object().name : "nothing"));
  }
  return cans;
}

void RadialSoupCansManager::ObjectPlaced(GameEventData& data) {
  RadialObject* ring = isOnSecondRing ? secondRing : firstRing;
  if (!ring || !data.LevelObject.As<PanObject>() || !data.LevelObject->object().IsIn(ring->object())) return;
  if (!LevelObject::AreAllPlaced(CansOf(*ring))) return;
  auto* dance = object().GetInParents<RadialDance>();
  if (!isOnSecondRing) MoveToNextPhase();
  else if (dance) dance->Complete();
}

void RadialSoupCansManager::MoveToNextPhase() {
  // Switched first, so that anything set off by SetPlaced below already finds the second ring in
  // play.
  isOnSecondRing = true;
  // Without their colliders the finished cans no longer catch the hand.
  for (PanObject* can : CansOf(*firstRing))
    if (can->collider) can->collider->SetEnabled(false);
  firstRing->AdjustRadius(endRadius, movementDesc);
  firstRing->SetPlaced(true);
  if (secondRing) secondRing->Init();
}
