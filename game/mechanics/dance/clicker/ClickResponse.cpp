/*
 * Finds the clicker to listen to and signs up with it at the start. A derived class with its own
 * Started must call this one, or it hears of no press.
 */
#include "game/mechanics/dance/clicker/ClickResponse.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/dance/clicker/RhythmicClicker.h"

REGISTER_COMPONENT(ClickResponse)

void ClickResponse::Started() {
  if (!objectToListenTo) objectToListenTo = object().Get<RhythmicClicker>();
  if (objectToListenTo) objectToListenTo->AddClickerListener(*this);
  else
    LogError("Clicker Listener " + object().name + " couldn't find the proper object to listen to, will not activate.");
}
