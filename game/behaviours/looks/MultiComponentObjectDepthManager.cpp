#include "game/behaviours/looks/MultiComponentObjectDepthManager.h"

#include <cmath>

#include "engine/render/Camera.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(MultiComponentObjectDepthManager)

using DepthManager = MultiComponentObjectDepthManager;

void DepthManager::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(components, this, &DepthManager::PickedUp);
}

void DepthManager::PickedUp(LevelObject& picked) {
  float nearest = picked.object().Position().z;
  for (const LevelObject* part : components)
    if (part) nearest = std::min(nearest, part->object().Position().z);
  // It begins again at the back before it passes the camera.
  const Camera* camera = Camera::Main();
  float depth = camera ? std::abs(camera->object().Position().z) : 0;
  targetPos = depth > 0 ? std::fmod(nearest - 1, depth) : nearest - 1;
}

void DepthManager::PhysicsStep() {
  for (const LevelObject* part : components) {
    if (!part) continue;
    Vec3 now = part->object().Position();
    if (now.z != targetPos) part->object().SetPosition({now.x, now.y, targetPos});
  }
}
