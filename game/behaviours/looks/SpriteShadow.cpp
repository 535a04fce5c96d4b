#include "game/behaviours/looks/SpriteShadow.h"

#include "game/helpers/Hierarchy.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SpriteShadow)

const SceneObject& SpriteShadow::ShadowedObject() const {
  if (objectToShadow) return *objectToShadow;
  const SceneObject* whole = object().tag == "Object" ? nullptr : Helpers::FindParentWithTag(object(), "Object");
  return whole ? *whole : object();
}

bool SpriteShadow::IsPlaced() const {
  const auto* whole = ShadowedObject().GetInParents<LevelObject>();
  return whole && whole->Placed();
}

void SpriteShadow::Show(DrawOrder& list, const Surroundings& around) const {
  const auto* sprite = object().Get<SpriteRenderer>();
  if (!sprite || !sprite->IsEnabled() || (deactivateOnPlaced && IsPlaced())) return;
  Surroundings outside = around;
  outside.place.at += shadowOffset * (distance * std::abs(object().Scale().x));
  if (Common(sprite->AreaAt(outside.place), list.View()).IsEmpty()) return;

  m_shape.sprite = sprite;
  m_shape.shadow = this;
  m_shape.maskInteraction = sprite->maskInteraction;
  m_shape.material = sprite->material;  // its outline wobbles alike

  SortingLayer layer = sprite->sortingLayer;
  int order = sprite->sortingOrder;
  const SceneObject* outermost = ShadowedObject().Parent();
  for (const SceneObject* part = &object(); part && part != outermost; part = part->Parent()) {
    const auto* group = part->Get<SortingGroup>();
    if (!group || !group->IsRunning()) continue;
    outside.group = list.GroupAround(outside.group);
    layer = group->sortingLayer;
    order = group->sortingOrder;
  }
  list.Add(m_shape, outside, layer, order - 1);
}

void SpriteShadow::Shape::Draw(Painter& painter, const Surroundings& around) const {
  sprite->DrawShape(painter, around.place, {0, 0, 0, sprite->color.a * around.opacity * shadow->shadowOpacity});
}
