#include "game/menus/MenuTheme.h"

#include "engine/core/FieldTypes.h"
#include "engine/render/Painter.h"
#include "engine/ui/Image.h"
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

void MenuTheme::Prepare() const {
  if (!Painter::Exists()) return;
  SpritePages& pictures = Painter::Get().sprites;
  for (const Asset<Sprite>& button : buttons) pictures.Prepare(*button);
  for (const Image* part : object().AllInChildren<Image>(Inactive::Included))
    if (part->sprite) pictures.Prepare(*part->sprite);
}
