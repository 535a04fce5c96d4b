#pragma once
#include <memory>

#include "engine/core/Component.h"

class Drawable;
class LevelInterface;
class Material;
struct GameEventData;

// Lets drawn lines wobble, also while the game is paused, unless the player has switched that off. On the main camera
// it serves each level; a level whose pictures come later brings its own.
class UnscaledTimeShader : public Component {
 public:
  bool isInstancedMaterial = false;                                // only its own object's picture wobbles
  std::vector<std::shared_ptr<Material>> unscaledShaderMaterials;  // these, and copies of them
  std::vector<std::shared_ptr<Material>> legacyShaderMaterials;    // whose lines only know how far they wobble
  bool defineRenderers = false;                 // it serves the level that it lies in, in place of the camera's
  std::vector<Ref<Drawable>> definedRenderers;  // whose copies count; empty: all of the level
  SETTINGS(Component, isInstancedMaterial, unscaledShaderMaterials, legacyShaderMaterials, defineRenderers,
           definedRenderers)

  bool timeActive = true;  // as the player wants it

  void AddRenderer(Drawable& renderer);

 protected:
  void Created() override;
  void Started() override;
  void Update() override;

 private:
  using Materials = std::vector<std::shared_ptr<Material>>;

  void LevelLoaded(GameEventData& data);
  void GetActiveMaterials(const LevelInterface* level);

  std::shared_ptr<Material> m_instancedMaterial;
  Materials m_activeUnscaledMaterials, m_activeLegacyMaterials;
};
