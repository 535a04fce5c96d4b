#include "game/levels/basil/PluckLeaf.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(PluckLeaf)
REGISTER_COMPONENT(HighlightPluckLeaf)

void PluckLeaf::Init(IPlantGrower& plantRandomizer, const std::string& name, const Asset<Sprite>& sprite, Color color,
                     bool validPluckable, bool highlightable) {
  m_plantRandomizer = &plantRandomizer;
  object().name = name;
  isValidPluckable = validPluckable;
  renderer = object().GetInChildren<SpriteRenderer>(Inactive::Included);
  if (renderer) renderer->sprite = sprite, renderer->color = color;
  if (highlightable) object().Add<HighlightPluckLeaf>();
}

::Animator* PluckLeaf::Animator() const { return object().GetInChildren<::Animator>(Inactive::Included); }

void PluckLeaf::Respawn() {
  PluckObject::Respawn();
  if (m_plantRandomizer) m_plantRandomizer->RepositionPluckLeaf(*this);
}

void HighlightPluckLeaf::Enabled() {
  m_renderer = object().GetInChildren<SpriteRenderer>(Inactive::Included);
  if (m_renderer) m_color = m_renderer->color;
}

void HighlightPluckLeaf::Update() {
  constexpr float towardsWhite = 0.15f;
  const GameCursor* hand = GameCursor::Input();
  const auto* outline = object().Get<Collider>();
  if (!m_renderer || !hand || !outline) return;
  const bool isHovered = outline->Contains(hand->cursorWorldPos);
  m_renderer->color = isHovered ? Lerp(m_color, Color{1, 1, 1, 1}, towardsWhite) : m_color;
}

void HighlightPluckLeaf::Disabled() {
  if (m_renderer) m_renderer->color = m_color;
}
