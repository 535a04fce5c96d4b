#include "game/levels/sparkler/BeckonsMatches.h"

#include "game/levels/sparkler/MatchboxesObjectController.h"

REGISTER_COMPONENT(BeckonsMatches)

bool BeckonsMatches::IsDue() const {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  if (!puzzle || puzzle->IsSolved) return false;
  auto isMoving = [](const Matchbox* box) { return box->IsActiveMatchbox(); };
  auto standsUpright = [](const Match* match) {
    return !match->object().IsActiveItself() || (match->Matchbox && match->Matchbox->Fits(*match));
  };
  return std::ranges::none_of(puzzle->Matchboxes, isMoving) && std::ranges::all_of(*puzzle->Matches, standsUpright);
}
