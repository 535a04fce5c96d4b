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

bool DreamsOfSpices::Holds() const {
  const auto isSpoiltByTwo = [](const Dream& dream) { return dream.board->IsSpoiltByTwo(); };
  return Open() && std::ranges::none_of(dreams, isSpoiltByTwo);
}

void DreamsOfSpices::Show() {
  const Dream& dream = *Open();
  wish->sprite = dream.picture ? dream.picture : dream.board->Dream();
}
