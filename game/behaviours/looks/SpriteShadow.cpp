#include "game/behaviours/looks/SpriteShadow.h"

#include "engine/render/Painter.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/helpers/Hierarchy.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SpriteShadow)

static const Shader s_rim("Rim", "", "return texture(_MainTex, spot).a * tint;");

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
  const Vec2 light = Lamp::Towards(sprite->AreaAt(around.place).Centre());
  const Vec2 shift = shadowOffset * (1 - Length(light)) - light * 0.16f;
  outside.place.at += shift * (distance * std::abs(object().Scale().x));
  if (Common(sprite->AreaAt(outside.place), list.View()).IsEmpty()) return;

  m_shape.sprite = sprite;
  m_shape.shadow = this;
  m_shape.lamplight = Length(light);
  m_shape.toRim = around.place.at + light * 0.045f - outside.place.at;
  m_shape.maskInteraction = sprite->maskInteraction;
  m_shape.material = sprite->material;  // its outline wobbles alike

  SortKey key{sprite->sortingLayer, sprite->sortingOrder};
  const SceneObject* outermost = ShadowedObject().Parent();
  for (const SceneObject* part = &object(); part && part != outermost; part = part->Parent()) {
    const auto* group = part->Get<SortingGroup>();
    if (group && group->IsRunning()) key = list.LeaveGroup(outside);
  }
  --outside.line;
  list.Add(m_shape, outside, key.layer, key.order);
}

void SpriteShadow::Shape::Draw(Painter& painter, const Surroundings& around) const {
  const float opacity = sprite->color.a * around.opacity;
  sprite->DrawShape(painter, around.place, {0, 0, 0, opacity * shadow->shadowOpacity});
  if (lamplight == 0) return;
  static const Material rim(s_rim);
  painter.Use(&rim);
  sprite->DrawShape(painter, {around.place.x, around.place.y, around.place.at + toRim},
                    {1, 0.85f, 0.55f, opacity * lamplight});
}
