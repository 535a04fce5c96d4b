#include "game/menus/daily/CatsBlanket.h"

#include "engine/maths/DateTime.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/RuzirEdozMenu.h"

REGISTER_COMPONENT(CatsBlanket)

static bool IsNight() {
  constexpr int kDusk = 21, kDawn = 6;
  const int hour = DateTime::Now().Hour();
  return hour >= kDusk || hour < kDawn;
}

void CatsBlanket::Enabled() {
  MenuManager* menus = MenuManager::Instance();
  auto* daily = menus ? menus->GetMenu<RuzirEdozMenu>() : nullptr;
  const bool hasBlanket = daily && SaveSystem::HasData() && SaveSystem::data->HasCompletedRuzirEdoz();
  const bool sleeps = !awake || (hasBlanket && IsNight());
  if (awake) awake->SetActive(!sleeps);
  asleep->SetActive(sleeps);
  if (sleeps && hasBlanket) daily->Blanket().ShowAlsoOn(*asleep);
}
