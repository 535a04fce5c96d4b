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
  if (colors.size() == Matchbox::MAX_MATCHES) return own->IsFinalMatchbox();
  const auto isMissed = [&](const Matchbox* box) { return !box->IsFinalMatchbox() && !colors.contains(box->Color); };
  return *std::ranges::find_if(puzzle->Matchboxes, isMissed) == own;
}

void BeckonsMatches::Show() {
  constexpr float degrees = 9, seconds = 1.1f;
  const auto& boxes = object().NeedInParents<MatchboxesObjectController>().Matchboxes;
  const auto* own = object().Get<Matchbox>();
  for (const Matchbox* one : boxes)
    for (const Matchbox* other : boxes) {
      if (one == own || other == own || one->ConvertColor(other->Color) != own->Color) continue;
      const bool isLeft = one->object().Position().x < other->object().Position().x;
      TheTweens.TurnBy(one->object(), isLeft ? -degrees : degrees, seconds, {.ease = Ease::Punch});
    }
}
