#include "game/levels/iced_tea/WaterLevelManager.h"

#include <limits>

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Liquid.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Shake.h"
#include "game/levels/iced_tea/BuoyancyZone.h"

REGISTER_COMPONENT(WaterLevelManager)

void WaterLevelManager::Started() {
  IndexedAttribute::Started();
  if (!doWaterSurfaceVariation || !WaterRenderer) return;
  m_waterSurfaceVariation = WaterRenderer->object().Add<Shake>();
}

void WaterLevelManager::Disabled() {
  if (indexableWaterLevel >= 0) return;
  TheTweens.Cancel(m_waterLevelTween);
  waterLevel = -1, indexableWaterLevel = 0;  // it goes on once it is back
}

void WaterLevelManager::MoveWaterLevel(float newLevel, bool immediate) {
  if (indexableWaterLevel < 0) return;
  TheTweens.Cancel(m_waterLevelTween);
  waterLevel = newLevel;
  SetIndexableWaterLevel(std::numeric_limits<float>::lowest());
  if (immediate) {
    SetWaterLevel(waterLevel);
    return SetIndexableWaterLevel(waterLevel);
  }
  m_waterLevelTween = TheTweens.Value(WaterRenderer ? WaterRenderer->size.y : 0, newLevel, waterLevelSpeed,
                                      {.ease = waterEase,
                                       .overshoot = waterLevelOvershoot,
                                       .onStep = {this, [this](float level, float) { SetWaterLevel(level); }},
                                       .onComplete = {this, [this] { SetIndexableWaterLevel(waterLevel); }},
                                       .on = &object()});
  if (m_waterSurfaceVariation) m_waterSurfaceVariation->DoShake(waterLevelSpeed / 3, waterSurfaceVariationAmount);
}

void WaterLevelManager::SetWaterLevel(float level) {
  if (Buoyancy) Buoyancy->surfaceLevel = level;
  if (WaterRenderer) WaterRenderer->size.y = level;
  if (surface) surface->SetLocalPosition({surface->LocalPosition().x, level, 0});
  if (!BuoyancyZone) return;
  BuoyancyZone->SetSize({BuoyancyZone->Size().x, level});
  BuoyancyZone->SetOffset({0, level / 2});
}

void WaterLevelManager::SetIndexableWaterLevel(float level) {
  indexableWaterLevel = level;
  if (!m_zoneInfo) m_zoneInfo = object().Get<::BuoyancyZone>();
  if (level < 0) SetIndex(-1);
  else if (m_zoneInfo) SetIndex(m_zoneInfo->CurrentWaterLevel());
}
