#include "game/behaviours/looks/UnscaledTimeShader.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Renderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(UnscaledTimeShader)

void UnscaledTimeShader::Created() {
  if (object().Get<Camera>() && object().Get<Camera>() == Camera::Main())
    GameEventManager::AddEventListener<GameEvent_LevelTransitionIn>(this, &UnscaledTimeShader::LevelLoaded);
}

void UnscaledTimeShader::Started() {
  if (isInstancedMaterial) {
    auto* picture = object().Get<Drawable>();
    if (picture) picture->OwnMaterial(), m_instancedMaterial = picture->material;
    return;
  }
  m_activeUnscaledMaterials = unscaledShaderMaterials;
  m_activeLegacyMaterials = legacyShaderMaterials;
  constexpr float onceItsPicturesAreThere = 0.5f;
  if (LevelInterface::Active())
    TheTweens.Call(onceItsPicturesAreThere, {this, [this] { GetActiveMaterials(LevelInterface::Active()); }});
}

void UnscaledTimeShader::LevelLoaded(GameEventData& data) { GetActiveMaterials(data.LevelInterface); }

void UnscaledTimeShader::AddRenderer(Drawable& renderer) {
  if (!Helpers::Contains(definedRenderers, &renderer)) definedRenderers.push_back(&renderer);
}

// Also finds the copies that single pictures have made of a material for themselves.
static bool Join(const std::shared_ptr<Material>& material, const std::vector<std::shared_ptr<Material>>& known,
                 std::vector<std::shared_ptr<Material>>& active) {
  auto isOfThatName = [&](const std::shared_ptr<Material>& named) {
    return named && (material->name == named->name || material->name == named->name + " (Instance)");
  };
  if (std::none_of(known.begin(), known.end(), isOfThatName)) return false;
  if (!Helpers::Contains(active, material)) active.push_back(material);
  return true;
}

void UnscaledTimeShader::GetActiveMaterials(const LevelInterface* level) {
  const SceneObject* content = level ? level->LevelTransform() : nullptr;
  if (!content) return;
  for (const UnscaledTimeShader* other : content->AllInChildren<UnscaledTimeShader>())
    if (other != this && other->defineRenderers) return;
  m_activeUnscaledMaterials = unscaledShaderMaterials;
  m_activeLegacyMaterials = legacyShaderMaterials;
  std::vector<Ref<Drawable>> renderers = definedRenderers;
  if (renderers.empty())
    for (Drawable* renderer : content->AllInChildren<Drawable>(Inactive::Included)) renderers.push_back(renderer);
  for (const Drawable* renderer : renderers) {
    if (!renderer || !renderer->material) continue;
    const auto* own = renderer->object().Get<UnscaledTimeShader>();
    if (own && own->isInstancedMaterial) continue;
    if (!Join(renderer->material, unscaledShaderMaterials, m_activeUnscaledMaterials))
      Join(renderer->material, legacyShaderMaterials, m_activeLegacyMaterials);
  }
}

void UnscaledTimeShader::Update() {
  timeActive = !SaveSystem::data || SaveSystem::data->playerPrefs.wiggleEffect;
  float time = timeActive ? static_cast<float>(TheClock.realNow) : -1;
  if (m_instancedMaterial) return m_instancedMaterial->Set("_UnscaledTime", time);
  for (const std::shared_ptr<Material>& material : m_activeLegacyMaterials)
    if (material) material->Set("_NoiseScale", timeActive ? 0.01f : 0.0f);
  for (const std::shared_ptr<Material>& material : m_activeUnscaledMaterials)
    if (material) material->Set("_UnscaledTime", time);
}
