#include "game/levels/sparkler/MissesMixture.h"

#include <algorithm>

#include "engine/render/SpriteRenderer.h"
#include "game/levels/sparkler/BeckonsMatches.h"
#include "game/levels/sparkler/MatchboxesObjectController.h"

REGISTER_COMPONENT(MissesMixture)

bool MissesMixture::Holds() const {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  if (!puzzle) return false;
  const std::set<MatchColor> colors = ColorsOf(*puzzle->Matches);
  return colors.size() < Matchbox::MAX_MATCHES || colors.contains(MatchColor::White);
}

void MissesMixture::Show() {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  const std::set<MatchColor> colors = ColorsOf(*puzzle->Matches);
  const auto isMissing = [&colors](const Mixture& mixture) { return !colors.contains(mixture.color); };
  const auto missing = std::ranges::find_if(mixtures, isMissing);
  if (colors.contains(MatchColor::White)) wish->sprite = light;
  else if (missing != mixtures.end()) wish->sprite = missing->sprite;
}
