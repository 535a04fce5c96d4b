#include "game/menus/dialogs/UIModalContent.h"

#include "engine/render/Sprite.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/dialogs/UIModalDisplayStyle.h"

REGISTER_COMPONENT(UIModalContent)

static void Take(const LocalizedText& text, std::string& into) {
  if (!text.IsEmpty()) into = text.Text();
}

void UIModalContent::LanguageChanged() {
  Take(localizedTitle, title);
  Take(localizedMessage, message);
  Take(localizedConfirm, confirmText);
  Take(localizedDecline, declineText);
}

void UIModalContent::Show() { MenuManager::Instance()->modalWindow->ShowWhenFree(this); }
void UIModalContent::Close() { MenuManager::Instance()->modalWindow->Close(); }
