#include "game/menus/MenuTheme.h"

#include "engine/core/FieldTypes.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(MenuTheme)

std::string MenuTheme::Key() const { return WordFor(themeType); }

bool MenuTheme::IsAvailable() const {
  if (themeType == ThemeType::Campaign) return true;
  DLCManager* expansions = GameManager::Instance()->DLCManager;
  return expansions && expansions->GetDLCByKey(Key());
}
