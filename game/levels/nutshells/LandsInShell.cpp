#include "game/levels/nutshells/LandsInShell.h"

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/falling/BouncingBallObject.h"

REGISTER_COMPONENT(LandsInShell)

void LandsInShell::Update() {
  if (!ball || !ball->object().IsActive()) return;
  inside->object().SetActive(true);
  const bool isInside = !ball->isBeingHeld && (m_isInside || ball->GetSurfaceBelow() == inside);
  if (std::exchange(m_isInside, isInside) == isInside) return;
  auto& picture = ball->object().Need<SpriteRenderer>();
  if (isInside) Helpers::DrawWith(picture, object().Need<SpriteRenderer>(), -1);
  else Helpers::SetRendererSortLayer(picture, SortingLayer::Foreground);
}
