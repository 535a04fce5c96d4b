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
    return isOpen(dream) && Hand().LastMoved() &&
           Hand().LastMoved()->object().GetInParents<JarsContainer>() == dream.board;
  };
  auto open = std::ranges::find_if(dreams, isAt);
  if (open == dreams.end()) open = std::ranges::find_if(dreams, isOpen);
  return open == dreams.end() ? nullptr : &*open;
}

void DreamsOfSpices::Update() {
  const bool hasLetGo = std::exchange(m_isMoved, Hand().IsBroken()) && !m_isMoved;
  if (hasLetGo) m_tried = std::exchange(m_hasDreamt, false) ? 1 : m_tried + 1;
}

bool DreamsOfSpices::Holds() const {
  constexpr float patience = 3;  // seconds
  const Dream* open = Open();
  if (!open) return false;
  if (std::ranges::any_of(dreams, [](const Dream& dream) { return dream.board->IsSpoiltByTwo(); })) return false;
  const auto* jar = dynamic_cast<const SpiceJar*>(Hand().LastMoved());
  return m_tried >= tries || (jar && Hand().Seconds() > patience && open->board->PictureWith(*jar).size() > 1);
}

void DreamsOfSpices::Show() {
  m_hasDreamt = true;
  const Dream& dream = *Open();
  wish->sprite = dream.picture ? dream.picture : dream.board->Dream();
}
