#include "game/levels/sparkler/MissesMixture.h"

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/sparkler/BeckonsMatches.h"
#include "game/levels/sparkler/MatchboxesObjectController.h"

REGISTER_COMPONENT(MissesMixture)

bool MissesMixture::IsDue() const {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  if (!puzzle || !Beckons::IsDue()) return false;
  const std::set<MatchColor> colors = ColorsOf(*puzzle->Matches);
  return colors.size() < Matchbox::MAX_MATCHES || colors.contains(MatchColor::White);
}

void MissesMixture::Beckon() {
  const auto* puzzle = object().GetInParents<MatchboxesObjectController>();
  if (wish && light && ColorsOf(*puzzle->Matches).contains(MatchColor::White)) wish->sprite = light;
  Beckons::Beckon();
}
