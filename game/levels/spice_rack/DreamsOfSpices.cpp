#include "game/levels/spice_rack/DreamsOfSpices.h"

#include <algorithm>
#include <utility>

#include "engine/render/SpriteRenderer.h"
#include "game/levels/spice_rack/JarsContainer.h"
#include "game/levels/spice_rack/SpiceJar.h"
#include "game/mechanics/rows/Shuffleables.h"

REGISTER_COMPONENT(DreamsOfSpices)

const DreamsOfSpices::Dream* DreamsOfSpices::Open() const {
  const auto isOpen = [](const Dream& dream) { return !dream.board->Shuffleables->IsSolved; };
  const auto isAt = [this, isOpen](const Dream& dream) {
    return isOpen(dream) && LastMoved() && LastMoved()->object().GetInParents<JarsContainer>() == dream.board;
  };
  auto open = std::ranges::find_if(dreams, isAt);
  if (open == dreams.end()) open = std::ranges::find_if(dreams, isOpen);
  return open == dreams.end() ? nullptr : &*open;
}

void DreamsOfSpices::Update() {
  const bool didMove = HandMoves();
  Beckons::Update();
  if (didMove && !HandMoves()) m_tried = std::exchange(m_hasDreamt, false) ? 1 : m_tried + 1;
}

bool DreamsOfSpices::IsDue() const {
  constexpr float patience = 3;  // seconds
  const Dream* open = Open();
  if (!open || !Beckons::IsDue()) return false;
  const auto isNearlyInOrder = [](const Dream& dream) { return dream.board->IsSpoiltByTwo(); };
  if (m_tried >= tries || std::ranges::any_of(dreams, isNearlyInOrder)) return true;
  const auto* jar = dynamic_cast<const SpiceJar*>(LastMoved());
  return jar && SecondsRested() > patience && open->board->PictureWith(*jar).size() > 1;
}

void DreamsOfSpices::Beckon() {
  const auto spoilt = std::ranges::find_if(dreams, [](const Dream& dream) { return dream.board->IsSpoiltByTwo(); });
  tellsWhy = spoilt == dreams.end();
  if (!tellsWhy) return spoilt->board->LeanThoseTwo();
  m_hasDreamt = true;
  wish->sprite = Open()->picture;
  Beckons::Beckon();
}
