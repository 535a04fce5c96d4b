#include "game/levels/spice_rack/DreamsOfSpices.h"

#include <algorithm>
#include <utility>

#include "engine/render/SpriteRenderer.h"
#include "game/levels/spice_rack/JarsContainer.h"
#include "game/mechanics/rows/Shuffleables.h"

REGISTER_COMPONENT(DreamsOfSpices)

const DreamsOfSpices::Dream* DreamsOfSpices::Open() const {
  const auto open =
      std::ranges::find_if(dreams, [](const Dream& dream) { return !dream.board->Shuffleables->IsSolved; });
  return open == dreams.end() ? nullptr : &*open;
}

void DreamsOfSpices::Update() {
  const bool didMove = HandMoves();
  Beckons::Update();
  if (didMove && !HandMoves()) m_tried = std::exchange(m_hasDreamt, false) ? 1 : m_tried + 1;
}

bool DreamsOfSpices::IsDue() const {
  const auto isNearlyInOrder = [](const Dream& dream) { return dream.board->IsSpoiltByTwo(); };
  return Beckons::IsDue() && Open() && (m_tried >= tries || std::ranges::any_of(dreams, isNearlyInOrder));
}

void DreamsOfSpices::Beckon() {
  for (const Dream& dream : dreams)
    if (dream.board->IsSpoiltByTwo()) return dream.board->LeanThoseTwo();
  m_hasDreamt = true;
  wish->sprite = Open()->picture;
  Beckons::Beckon();
}
