/*
 * Adds up the time its thing lies at rest in the sun, and shows how far that has warmed it by
 * tint, frost and haze.
 */
#include "game/levels/paper_knives/Warmth.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Warmth)

bool Warmth::IsInSun() const { return sun->Contains(object().Position().xy()); }

void Warmth::Started() {
  if (IsInSun()) m_reached = 1, SetPlaced(true);
}

void Warmth::Update() {
  constexpr float seconds = 1.2f;
  constexpr Color warm = {1.15f, 0.82f, 0.55f};
  const auto* thing = object().GetInParents<DragObject>();
  if (!Placed() && thing->IsAtRest() && IsInSun()) {
    // Nothing lowers this, so two stays of 0.6 seconds are enough; the last step may overshoot 1,
    // hence the clamps below.
    m_reached += TheClock.frame / seconds;
    if (m_reached >= 1) SetPlaced(true);
  }
  thing->renderer->color = Lerp(Color{}, warm, Clamp01(m_reached));
  frost->color.a = 1 - Clamp01(m_reached);
  renderer->color.a = thing->Placed() ? 0 : Clamp01(m_reached);  // the haze above it
}
