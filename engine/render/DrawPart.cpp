#include "engine/render/DrawPart.h"

#include "engine/render/Material.h"

REGISTER_COMPONENT(DrawPart)
REGISTER_COMPONENT(Drawable)

Material& Drawable::OwnMaterial() {
  if (m_ownMaterial && m_ownMaterial == material) return *m_ownMaterial;
  m_ownMaterial = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
  m_ownMaterial->name += " (Instance)";
  material = m_ownMaterial;
  return *material;
}
