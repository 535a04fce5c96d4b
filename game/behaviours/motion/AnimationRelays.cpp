#include "game/behaviours/motion/AnimationRelays.h"

#include "engine/core/Log.h"

REGISTER_COMPONENT(CallAction)
REGISTER_COMPONENT(AnimationBroadcastMessage)

void AnimationBroadcastMessage::DoBroadcastMessage(const std::string& key) {
  if (key.empty()) {
    LogWarning("A BroadcastMessage attached to " + object().name + " is missing a function string key.");
    return;
  }
  const SceneObject& target = broadcastToObject ? *broadcastToObject : object();
  bool isHeard = false;
  for (Ref<Component> receiver : target.AllInChildren<Component>(Inactive::Included)) {
    if (!receiver || !receiver->Class().FindOperation(key)) continue;  // an earlier one may have ended it
    receiver->Call(key, &object());
    isHeard = true;
  }
  if (!isHeard) LogError(Title() + ": nothing in \"" + target.name + "\" has an operation \"" + key + "\"");
}
