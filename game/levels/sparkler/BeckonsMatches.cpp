#include "game/levels/sparkler/BeckonsMatches.h"

#include <set>

#include "game/levels/sparkler/MatchboxesObjectController.h"

REGISTER_COMPONENT(BeckonsMatches)

bool BeckonsMatches::IsDue() const {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  const auto* own = object().Get<Matchbox>();
  if (!puzzle || !own || puzzle->IsSolved) return false;
  auto isMoving = [](const Matchbox* box) { return box->IsActiveMatchbox(); };
  auto isInBox = [](const Match* match) { return match->InMatchbox(); };
  if (std::ranges::any_of(puzzle->Matchboxes, isMoving) || !std::ranges::all_of(*puzzle->Matches, isInBox))
    return false;
  std::set<MatchColor> colors;
  for (const Match* match : *puzzle->Matches) colors.insert(match->Color);
  if (colors.contains(MatchColor::White)) return own->IsFinalMatchbox();
  return own->IsFinalMatchbox() ? colors.size() == Matchbox::MAX_MATCHES : !colors.contains(own->Color);
}
