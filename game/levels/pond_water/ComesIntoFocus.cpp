#include "game/levels/pond_water/ComesIntoFocus.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(ComesIntoFocus)

SpriteRenderer* ComesIntoFocus::Picture() const { return object().GetInChildren<SpriteRenderer>(); }

void ComesIntoFocus::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &ComesIntoFocus::Placed); }

void ComesIntoFocus::Started() {
  m_coloured = Picture()->sprite;
  Picture()->sprite = pale;
}

void ComesIntoFocus::Placed(ScrollField&) { Picture()->sprite = m_coloured; }

float ComesIntoFocus::Nearness(const ScrollField& field) const {
  const float scale = field.object().LocalScale().x;
  const float off = Length(field.WayHome()) * scale / distance,
              tooLarge = std::abs(std::log2(scale / field.solution.z));
  return Clamp01(1 - off) * Clamp01(1 - tooLarge);
}

void ComesIntoFocus::LateUpdate() {
  const auto* field = object().Get<ScrollField>();
  if (!field->Placed()) Picture()->color.a = Lerp(faint, 1, Nearness(*field));
}
