#include "game/levels/iced_tea/BuoyancyZone.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/levels/iced_tea/WaterLevelManager.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(BuoyancyZone)

void BuoyancyZone::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &BuoyancyZone::PickedUp);
}

void BuoyancyZone::Started() {
  constexpr float units = 60;
  if (largestGlass) m_unitConversion = largestGlass->Units().y / units;
  DoDisplacement(true);
  m_buoyancyInitialized = true;
}

void BuoyancyZone::PhysicsStep() {
  if (m_buoyancyInitialized) DoDisplacement(false);
}

const BuoyancyZone::ObjectDisplacementSize* BuoyancyZone::Find(const Collider* displacing) const {
  auto found = std::ranges::find(DisplacementTable, displacing,
                                 [](const auto& entry) -> const Collider* { return entry.displacingObject; });
  return found == DisplacementTable.end() ? nullptr : &*found;
}

void BuoyancyZone::DoDisplacement(bool immediate) {
  std::erase_if(activeDisplacingObjects,
                [this](const Collider* inside) { return !inside || inside->object().Layer() == noCollideLayerName; });
  m_currentWaterLevel = baseWaterLevel;
  for (const Collider* inside : activeDisplacingObjects)
    if (const ObjectDisplacementSize* size = Find(inside)) m_currentWaterLevel += size->units;
  const float level = static_cast<float>(m_currentWaterLevel) * m_unitConversion;
  if (WaterLevel && WaterLevel->waterLevel != level) WaterLevel->MoveWaterLevel(level, immediate);
}

void BuoyancyZone::TriggerBegin(Collider& other) {
  const BoxCollider* water = WaterLevel ? WaterLevel->BuoyancyZone : nullptr;
  if (!water || !Find(&other) || Helpers::Contains(activeDisplacingObjects, &other)) return;
  const Rect sides = water->WorldBounds().Flat();
  const float middle = other.WorldBounds().centre.x;
  if (middle <= sides.min.x || middle >= sides.max.x) return;
  activeDisplacingObjects.push_back(&other);
  if (auto* thing = other.object().Get<DragObjectBase>(); thing && thing->isDropping) thing->DropCompleted();
  SoundFX::Play(splashes);
  if (!drops) return;
  constexpr int count = 9;
  drops->object().SetPosition({middle, sides.max.y});
  drops->Burst(count);
}

void BuoyancyZone::PickedUp(GameEventData& data) {
  if (data.LevelObject) std::erase(activeDisplacingObjects, data.LevelObject->collider);
}
