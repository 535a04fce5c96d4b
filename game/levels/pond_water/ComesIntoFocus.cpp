#include "game/levels/pond_water/ComesIntoFocus.h"

#include "engine/core/Clock.h"
#include "engine/render/Sprite.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/levels/pond_water/ShowPartly.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(ComesIntoFocus)

SpriteRenderer* ComesIntoFocus::Picture() const { return object().GetInChildren<SpriteRenderer>(); }

void ComesIntoFocus::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &ComesIntoFocus::Placed); }

void ComesIntoFocus::Started() {
  SpriteRenderer& picture = *Picture();
  m_coloured = picture.sprite;
  m_colours = NewObject("Colours", &picture.object())->Add<SpriteRenderer>();
  m_colours->sprite = m_coloured;
  Helpers::DrawWith(*m_colours, picture);
  m_colours->maskInteraction = picture.maskInteraction;
  ShowPartly(*m_colours, 0);
  picture.sprite = pale;
  if (!object().Need<ScrollField>().IsInteractive()) picture.color.a = faint;
}

void ComesIntoFocus::Placed(ScrollField&) {
  Picture()->sprite = m_coloured;
  m_colours->SetEnabled(false);
}

float ComesIntoFocus::Nearness(const ScrollField& field) const {
  constexpr float sizeAlone = 0.35f, range = 0.35f;  // of its size
  const float scale = field.object().LocalScale().x, rightScale = field.solution.z;
  const float off = std::max(Length(field.WayHome()) - field.maxSuccessDist, 0.0f) * scale / distance;
  const float tooLarge = std::max(std::abs(scale - rightScale) - field.maxSuccessScaleDelta, 0.0f);
  return Clamp01(1 - tooLarge / (range * rightScale)) * Lerp(sizeAlone, 1, Clamp01(1 - off));
}

void ComesIntoFocus::LateUpdate() {
  const auto* field = object().Get<ScrollField>();
  if (field->Placed()) return;
  const bool isSought = field->IsInteractive();
  float& shown = Picture()->color.a;
  shown = Approach(shown, isSought ? 1 : faint, TheClock.frame, 3);
  ShowPartly(*m_colours, isSought ? Nearness(*field) : 0);
}
