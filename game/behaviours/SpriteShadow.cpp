#include "game/behaviours/SpriteShadow.h"

#include "game/flow/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SpriteShadow)

void SpriteShadow::Enabled() {
  m_isPlaced = false;
  GameEventManager::AddEventListener<GameEvent_ObjectPlaced>(this, &SpriteShadow::ObjectPlaced);
}

void SpriteShadow::Disabled() {
  GameEventManager::RemoveEventListener<GameEvent_ObjectPlaced>(this, &SpriteShadow::ObjectPlaced);
}

void SpriteShadow::ObjectPlaced(GameEventData& data) {
  if (data.LevelObject && data.LevelObject == object().GetInParents<LevelObject>()) m_isPlaced = true;
}

void SpriteShadow::Show(DrawOrder& list, const Surroundings& around) const {
  const auto* sprite = object().Get<SpriteRenderer>();
  if (!sprite || !sprite->IsEnabled() || (deactivateOnPlaced && m_isPlaced)) return;
  m_shape.sprite = sprite;
  m_shape.shadow = this;
  m_shape.maskInteraction = sprite->maskInteraction;
  m_shape.material = sprite->material;  // its outline wobbles alike
  list.Add(m_shape, around, sprite->sortingLayer, sprite->sortingOrder - 1);
}

void SpriteShadow::Shape::Draw(Painter& painter, const Surroundings& around) const {
  Affine place = around.place;
  place.at += shadow->shadowOffset * std::abs(sprite->object().Scale().x);
  sprite->DrawShape(painter, place, {0, 0, 0, sprite->color.a * around.opacity * shadow->shadowOpacity});
}
