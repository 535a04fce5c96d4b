#include "game/menus/Menu.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InterfaceTweens.h"

REGISTER_COMPONENT(Menu)

void Menu::Init(std::shared_ptr<::MenuData> menuData) {
  if (menuData) Setup(menuData);
  SetVisible(false);
}

void Menu::SetVisible(bool visible) { object().SetActive(visible); }

void Menu::Fade(float toAlpha, Callback<> then) {
  constexpr float kSeconds = 0.25f;
  auto* group = object().Get<CanvasGroup>();
  if (!group) return then();
  TheTweens.Cancel(m_fade);
  group->blocksRaycasts = toAlpha > 0;
  m_fade = ::Fade(*group, toAlpha, kSeconds, {.realTime = true, .onComplete = std::move(then)});
}
