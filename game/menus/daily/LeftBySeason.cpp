#include "game/menus/daily/LeftBySeason.h"

#include <algorithm>

#include "game/daily/RuzirEdozManager.h"
#include "game/daily/RuzirEdozSpecialEvent.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(LeftBySeason)

void LeftBySeason::Enabled() {
  const GameManager* game = GameManager::Instance();
  if (!game) return;
  const DateTime today = game->DailyDate().Date();
  left->SetActive(std::ranges::any_of(game->RuzirEdozManager->specialEvents,
                                      [&](const auto& event) { return event->endDate == today; }));
}
