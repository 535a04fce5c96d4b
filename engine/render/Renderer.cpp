#include "engine/render/Renderer.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Material.h"

REGISTER_COMPONENT(Renderer)
REGISTER_COMPONENT(SortingGroup)

Bounds Renderer::WorldBounds() const { return Bounds::Of(AreaAt(object().Flat()), object().Position().z); }

void Renderer::Show(DrawOrder& list, const Surroundings& around) const {
  if (!Common(AreaAt(around.place), list.View()).IsEmpty()) list.Add(*this, around, sortingLayer, sortingOrder);
}

void SortingGroup::Surround(DrawOrder& list, Surroundings& around) const {
  around.group = list.OpenGroup(around, sortingLayer, sortingOrder);
}
