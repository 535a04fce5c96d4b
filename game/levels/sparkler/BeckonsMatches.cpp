#include "game/levels/sparkler/BeckonsMatches.h"

#include "game/levels/sparkler/MatchboxesObjectController.h"

REGISTER_COMPONENT(BeckonsMatches)

std::set<MatchColor> ColorsOf(const std::vector<Ref<Match>>& matches) {
  std::set<MatchColor> colors;
  for (const Match* match : matches) colors.insert(match->Color);
  return colors;
}

// The next match to be mixed, and the box that makes of it the first colour of which there is none.
struct Mixing {
  const Match* match = nullptr;
  const Matchbox* box = nullptr;
};

static Mixing NextMixing(const MatchboxesObjectController& puzzle, const std::set<MatchColor>& colors) {
  const auto isMissed = [&](const Matchbox* box) { return !box->IsFinalMatchbox() && !colors.contains(box->Color); };
  const auto missed = std::ranges::find_if(puzzle.Matchboxes, isMissed);
  if (missed == puzzle.Matchboxes.end()) return {};
  Mixing next;
  for (const Match* match : *puzzle.Matches)
    for (const Matchbox* box : puzzle.Matchboxes) {
      if (box->ConvertColor(match->Color) != (*missed)->Color) continue;
      const auto isLikeIt = [&](const Match* other) { return other->Color == match->Color; };
      const bool isCollected = match->Matchbox && match->Matchbox->IsFinalMatchbox();
      if (!isCollected && std::ranges::count_if(*puzzle.Matches, isLikeIt) > 1) return {match, box};
      if (!next.match) next = {match, box};
    }
  return next;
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
  return NextMixing(*puzzle, colors).box == own;
}

void BeckonsMatches::Show() {
  constexpr float degrees = 9, seconds = 1.1f;
  const auto& puzzle = object().NeedInParents<MatchboxesObjectController>();
  const Mixing next = NextMixing(puzzle, ColorsOf(*puzzle.Matches));
  if (!next.match || &next.box->object() != &object() || !next.match->Matchbox) return;
  SceneObject& from = next.match->Matchbox->object();
  const bool isLeft = from.Position().x < object().Position().x;
  TheTweens.TurnBy(from, isLeft ? -degrees : degrees, seconds, {.ease = Ease::Punch});
}
