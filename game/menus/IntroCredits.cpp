#include "game/menus/IntroCredits.h"

#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/GameManager.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(IntroCredits)

// How far above or below the middle a card is out of sight.
float IntroCredits::OffScreen(const RectTransform& card) const {
  return object().Need<RectTransform>().Size().y / 2 + card.Size().y;
}

void IntroCredits::Init(std::shared_ptr<::MenuData> menuData) {
  Menu::Init(std::move(menuData));
  for (std::size_t i = 1; i < object().Children().size(); ++i) {
    auto& card = *object().Children()[i]->Get<RectTransform>();
    card.SetAnchoredPosition({card.AnchoredPosition().x, -OffScreen(card)});
  }
}

void IntroCredits::OnMenuTransitionIn(const MenuTransition&) {
  const int count = static_cast<int>(object().Children().size());
  if (count == 0) return;
  m_isRolling = true;
  if (m_creditIndex < count) DoCredit();
  else GoOn();  // all have been seen
}

void IntroCredits::Update() {
  Menu::Update();
  using Hand = InputHelpers;
  if (Hand::InputGrabPress() || Hand::InputStartPress() || Hand::InputBackPress()) GoOn();
}

void IntroCredits::GoOn() {
  if (!std::exchange(m_isRolling, false)) return;
  for (SceneObject* card : object().Children()) TheTweens.CancelAll(*card);
  TheTweens.CancelAll(object());
  const MenuManager* menus = MenuManager::Instance();
  if (menus && menus->ActiveMenu() == this) return TheGame().SetGameState<Title_GameState>();
  constexpr float kFade = 0.15f;
  Fade(Group(), 0, kFade, {.realTime = true, .onComplete = {this, [this] { SetVisible(false); }}});
}

void IntroCredits::DoCredit() {
  auto& card = *object().Children()[m_creditIndex]->Get<RectTransform>();
  if (card.AnchoredPosition().y != 0) MoveAnchoredY(card, 0, slideSpeed, {.ease = Ease::InOutQuint});
  TheTweens.Scale(card.object(), {1, 1, 1}, scaleSpeed);
  MoveAnchoredY(
      card, OffScreen(card), slideSpeed,
      {.ease = Ease::InOutQuint, .delay = 0.85f * scaleSpeed, .onComplete = {this, &IntroCredits::NextCredit}});
}

void IntroCredits::NextCredit() {
  if (++m_creditIndex < static_cast<int>(object().Children().size()))
    TheTweens.Call(pauseBetween, {this, &IntroCredits::DoCredit}, {.on = &object()});
  else GoOn();
}
