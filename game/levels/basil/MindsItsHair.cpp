#include "game/levels/basil/MindsItsHair.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/basil/Branches.h"
#include "game/mechanics/peeling/PluckObject.h"

REGISTER_COMPONENT(MindsItsHair)

void MindsItsHair::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlucked>(this, &MindsItsHair::Plucked);
}

void MindsItsHair::Update() {
  const GameCursor* hand = GameCursor::Input();
  const auto* leaf = hand && hand->interactedObj ? hand->interactedObj->Get<PluckObject>() : nullptr;
  object().Need<Animator>().SetBool("Pulled", leaf && !leaf->plucked);
}

void MindsItsHair::Plucked(GameEventData& details) {
  const auto* leaf = details.LevelObject.As<PluckObject>();
  auto& face = object().Need<Animator>();
  if (!leaf || !leaf->isValidPluckable) return face.SetTrigger("Ouch");
  const bool grows = leaf->object().Get<Branches>();
  if (grows) face.SetBool("Grows", true);
  face.SetTrigger(grows ? "Marvels" : "Ah");
}
