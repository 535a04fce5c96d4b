#include "game/levels/buttons/CatsOrder.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(CatsOrder)

void CatsOrder::Slap() {
  if (!IsInRunningLevel()) return;
  const Vec2 level = currentLevel->LevelTransform()->Position().xy();
  constexpr float seconds = 0.45f, higher = 1.25f;
  for (std::size_t i = m_slap++; i < std::min(things.size(), places.size()); i += static_cast<std::size_t>(slaps)) {
    if (!things[i]) continue;
    SceneObject& thing = things[i]->object();
    things[i]->SetEnabled(false);  // or it would see to its coming back
    if (things[i]->rigidbody) things[i]->rigidbody->SetSimulated(false);
    const Vec3 lies = thing.Scale();
    TheTweens.Move(thing, Vec3(level + places[i], thing.Position().z), seconds, {.ease = Ease::InOutSine});
    TheTweens.TurnTo(thing, 0, seconds, {.ease = Ease::OutQuad});
    TheTweens.Scale(thing, lies * higher, seconds / 2, {.ease = Ease::OutQuad});
    TheTweens.Scale(thing, lies, seconds / 2, {.ease = Ease::InQuad, .delay = seconds / 2});
  }
}
