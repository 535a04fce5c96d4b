#include "game/levels/sparkler/BeckonsMatches.h"

#include "game/levels/sparkler/MatchboxesObjectController.h"

REGISTER_COMPONENT(BeckonsMatches)

std::set<MatchColor> ColorsOf(const std::vector<Ref<Match>>& matches) {
  std::set<MatchColor> colors;
  for (const Match* match : matches) colors.insert(match->Color);
  return colors;
}

bool BeckonsMatches::Holds() const {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  const auto* own = object().Get<Matchbox>();
  if (!puzzle || !own || puzzle->IsSolved) return false;
  auto isMoving = [](const Matchbox* box) { return box->IsActiveMatchbox(); };
  auto isInBox = [](const Match* match) { return match->InMatchbox(); };
  const bool lacksOne = own->IsFinalMatchbox() && own->Matches.size() + 1 == Matchbox::MAX_MATCHES;
  if (std::ranges::any_of(puzzle->Matchboxes, isMoving)) return false;
  if (!lacksOne && !std::ranges::all_of(*puzzle->Matches, isInBox)) return false;
  const std::set<MatchColor> colors = ColorsOf(*puzzle->Matches);
  if (colors.contains(MatchColor::White)) return own->IsFinalMatchbox();
  return own->IsFinalMatchbox() ? colors.size() == Matchbox::MAX_MATCHES : !colors.contains(own->Color);
}
