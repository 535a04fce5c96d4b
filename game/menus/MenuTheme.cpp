#include "game/menus/MenuTheme.h"

#include "engine/core/FieldTypes.h"
#include "engine/render/Sprite.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(MenuTheme)

std::string MenuTheme::Key() const { return WordFor(themeType); }

bool MenuTheme::IsAvailable() const {
  if (themeType == ThemeType::Campaign) return true;
  DLCManager* expansions = GameManager::Instance()->DLCManager;
  const DLCDetails* expansion = expansions ? expansions->GetDLCByKey(Key()) : nullptr;
  return expansion && expansion->IsThere();
}
