#include "game/menus/dialogs/UIModal.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/StackLayout.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Localisation.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModalDisplayStyle.h"
#include "game/menus/widgets/LargerOnLowScreens.h"
#include "game/menus/widgets/UILongPressButton.h"

REGISTER_COMPONENT(UIModal)

bool UIModal::IsTransitioning() const { return TheTweens.IsRunning(m_appearing) || TheTweens.IsRunning(m_shrinking); }

// ---- Showing

void UIModal::ShowModal(UIModalContent* content) {
  if (!content) return LogError("No content was passed into the UIModal. Cancelling.");
  if (IsTransitioning()) return;
  content->Init();
  object().SetActive(true);
  Build(*content);
  m_content = content;
  PopIn();
  GameEventManager::AddGameEvent<GameEvent_ModalActivated>();
}

void UIModal::ShowWhenFree(UIModalContent* content) {
  if (!m_content && !IsTransitioning()) return ShowModal(content);
  const bool isShown = content && content == m_content && !TheTweens.IsRunning(m_shrinking);
  if (isShown) return Build(*content);  // it has something new to say
  if (!Helpers::Contains(m_waiting, content)) m_waiting.push_back(content);
}

void UIModal::Next(UIModalContent* content) {
  if (IsTransitioning()) return;
  if (!content) {
    LogError("No content was passed into the UIModal. Cancelling.");
    return Close();
  }
  content->allowDismissal = AllowsDismissal();
  Shrink({this, [this, content = Ref(content)] { ShowModal(content); }});
}

static void Write(const std::string& text, Label* label, const UIModalDisplayStyle* style,
                  const UIModalDisplayStyle::ModalComponentSetting UIModalDisplayStyle::* setting) {
  if (!label) return;
  label->text = text;
  label->object().SetActive(!text.empty());
  if (style) UIModalDisplayStyle::ApplyComponentSetting(style->*setting, *label);
}

static void Show(const Asset<Sprite>& picture, Image* image) {
  if (!image) return;
  image->sprite = picture;
  image->object().SetActive(picture != nullptr);
}

static void Paint(Color color, const Component* part) {
  auto* picture = part ? part->object().Get<Image>() : nullptr;
  if (picture) picture->color = color;
}

static void Offer(Button* button, const BoundEvent<>& event, const std::string& text, const UIModalDisplayStyle* style,
                  const UIModalDisplayStyle::ModalComponentSetting UIModalDisplayStyle::* setting) {
  if (!button) return;
  button->object().SetActive(event.BoundCount() > 0);
  Write(text, button->object().GetInChildren<Label>(Inactive::Included), style, setting);
}

// 0 is as wide as it was at first.
static void Widen(RectTransform* part, float wanted, float& own) {
  if (!part) return;
  if (own == 0) own = part->Size().x;
  part->SetSize({wanted > 0 ? wanted : own, part->Size().y});
}

void UIModal::Build(UIModalContent& content) {
  using Style = UIModalDisplayStyle;
  const Style* style = content.style ? &*content.style : object().Get<Style>();
  const std::string message = Helpers::Replaced(content.message, "{e}", "<b>" + content.detail + "</b>");
  const bool isVertical = content.layout == UIModalContent::Layout::Vertical;

  Write(content.title, headline, style, &Style::headline);
  Write(isVertical ? message : "", verticalLayoutText, style, &Style::content);
  Write(message, horizontalLayoutText, style, &Style::content);
  Write(content.footerText, footerText, style, &Style::footer);
  Show(isVertical ? content.image : nullptr, verticalLayoutImage);
  Show(content.image, horizontalLayoutImage);
  if (horizontalContentArea) horizontalContentArea->object().SetActive(!isVertical);
  if (headline && verticalLayoutImage) {
    const bool isBelow = content.imagePlacement == UIModalContent::PlacementPosition::BelowTitle;
    (isBelow ? headline->object() : verticalLayoutImage->object()).SetSiblingIndex(0);
  }
  Embed(content.contentGameobject, verticalLayoutGameObject);
  Embed(content.behindModalElement, behindModalArea);
  Embed(content.foregroundModalElement, foregroundModalArea);

  Offer(confirmButton, content.onConfirmEvent, content.confirmText, style, &Style::confirmText);
  Offer(declineButton, content.onDeclineEvent, content.declineText, style, &Style::declineText);
  if (confirmButton) {
    confirmButton->pressDuration = content.confirmPressDuration;
    const bool hasButtons = content.onConfirmEvent.BoundCount() + content.onDeclineEvent.BoundCount() > 0;
    confirmButton->object().Parent()->SetActive(hasButtons);
  }
  if (closeButton) {
    closeButton->object().SetActive(content.allowDismissal);
    TheTweens.CancelAll(closeButton->object());  // it spins as a dialog closes
    closeButton->object().SetLocalRotation(0);
    closeButton->colors = style ? style->closeButtonColors : ControlColors();
  }
  Paint(style ? style->panelColor : Color(), modalBox);
  Paint(style ? style->confirmButtonColor : Color(), confirmButton);
  Paint(style ? style->declineButtonColor : Color(), declineButton);
  Widen(modalBox, content.modalPreferredWidth, m_ownWidth);
  auto* messageArea = verticalLayoutText ? verticalLayoutText->object().Get<RectTransform>() : nullptr;
  Widen(messageArea, content.customMessageWidth, m_ownMessageWidth);
  if (modalBox) Place(content);
  if (shade) shade->object().SetActive(content.hidesGame);
  if (auto* buttons = object().Get<Menu>()) buttons->menuItems = Menu::ItemsIn(object());
}

void UIModal::Place(const UIModalContent& content) {
  if (auto* stack = modalBox->object().Get<StackLayout>()) {
    if (m_ownPadding == Vec2{}) m_ownPadding = stack->padding;
    stack->padding = content.modalPadding == Vec2{} ? m_ownPadding : content.modalPadding;
  }
  m_placedOn = Camera::screen;
  LayOut(*modalBox);
  m_scale = ScaleOf(content);
  modalBox->object().SetLocalScale(Vec3{1, 1, 1} * m_scale);
  modalBox->SetAnchoredPosition(content.PlaceFor(modalBox->Size() * m_scale));
}

// One that is small is as large as any other where a finger, or the eye, needs it.
float UIModal::ScaleOf(const UIModalContent& content) const {
  const float own = content.modalScale;
  if (!confirmButton || own >= 1) return own;
  const float height = confirmButton->object().Need<RectTransform>().Size().y;
  return std::min(own * LargerOnLowScreens::WantedFor(height * own), 1.0f);
}

void UIModal::Embed(const Template& element, RectTransform* area) {
  if (!area) return;
  for (SceneObject* old : std::vector(area->object().Children())) DestroyAtFrameEnd(old);
  if (element) Instantiate(*element, &area->object())->SetActive(true);
  area->object().SetActive(element);
}

// ---- Coming and going

constexpr Vec3 kSmall{0.85f, 0.85f, 1};

static Menu* MenuBehind() { return MenuManager::Instance()->ActiveMenu(); }

void UIModal::PopIn() {
  if (Menu* menu = MenuBehind(); menu && menu->Interactive()) menu->RememberItem(), menu->SetInteractive(false);
  TakePresses(false);
  m_early = nullptr;
  EventSystem::Get().Select(nullptr);
  SoundFX::Play(modalOpenSFX);
  if (!modalBox) return Ready();
  constexpr float kSwaySeconds = 1, kUntilReady = 0.3f;
  TheTweens.CancelAll(modalBox->object());
  modalBox->object().SetLocalScale(kSmall * m_scale);
  m_appearing = TheTweens.Scale(modalBox->object(), Vec3{1, 1, 1} * m_scale, kSwaySeconds,
                                {.ease = Ease::OutElastic, .realTime = true});
  TheTweens.Call(kUntilReady, {this, &UIModal::Ready}, {.realTime = true, .on = &object()});
}

void UIModal::TakePresses(bool takes) {
  m_takesPresses = takes;
  if (auto* buttons = object().Get<Menu>()) buttons->SetInteractive(takes);
}

void UIModal::Ready() {
  TakePresses(true);
  LeadToFirstAnswer();
}

// What has to be held destroys something: nobody shall come upon it first.
void UIModal::LeadToFirstAnswer() {
  auto* buttons = object().Get<Menu>();
  if (!buttons) return;
  const bool isNoFirst = m_content->offersNoFirst || m_content->confirmPressDuration > 0;
  isNoFirst && m_content->onDeclineEvent.BoundCount() > 0
      ? buttons->LeadTo(declineButton->object().Get<RectTransform>())
      : buttons->LeadToFirstItem();
}

void UIModal::Nod() {
  constexpr float kLarger = 1.12f, kSeconds = 0.5f;
  if (!modalBox) return;
  TheTweens.CancelAll(modalBox->object());
  modalBox->object().SetLocalScale(Vec3{1, 1, 1} * m_scale);
  TheTweens.Scale(modalBox->object(), Vec3{1, 1, 1} * m_scale * kLarger, kSeconds,
                  {.ease = Ease::Punch, .realTime = true});
}

void UIModal::Shrink(Callback<> then) {
  if (!modalBox) return then();
  TheTweens.CancelAll(modalBox->object());
  m_shrinking = TheTweens.Scale(modalBox->object(), modalBox->object().LocalScale() * kSmall.x, 0.5f,
                                {.ease = Ease::InBack, .overshoot = 2, .realTime = true, .onComplete = then});
}

// What lies behind it needn't wait until it is out of view.
void UIModal::Close() {
  if (!m_content || IsTransitioning()) return;
  m_content = nullptr;
  SoundFX::Play(modalCloseSFX);
  EventSystem::Get().Select(nullptr);
  TakePresses(false);
  if (Menu* menu = MenuBehind()) menu->SetInteractive(true), menu->LeadBack();
  constexpr float kSpinSeconds = 0.75f;
  if (closeButton && closeButton->object().IsActive())
    TheTweens.TurnBy(closeButton->object(), -180, kSpinSeconds, {.ease = Ease::InOutQuad, .realTime = true});
  Shrink({this, &UIModal::Closed});
}

void UIModal::Closed() {
  object().SetActive(false);
  if (GameCursor* cursor = GameCursor::Input(); cursor && !cursor->interactedObj) cursor->Reset();
  GameEventManager::AddGameEvent<GameEvent_ModalDismissed>();
  if (m_content || m_waiting.empty()) return;  // whoever heard of it may have shown the next
  Ref<UIModalContent> next = m_waiting.front();
  m_waiting.erase(m_waiting.begin());
  if (next) ShowModal(next);
}

// ---- What the player answers

// An answer that comes while it still sways is kept, and counts once it stands.
bool UIModal::Takes(void (UIModal::*answer)()) {
  if (!m_content || !m_takesPresses) return false;
  if (IsTransitioning()) m_early = answer;
  return !IsTransitioning();
}

void UIModal::Confirm() {
  if (Takes(&UIModal::Confirm)) m_content->onConfirmEvent();
}

void UIModal::Decline() {
  if (Takes(&UIModal::Decline)) m_content->onDeclineEvent();
}

void UIModal::Dismiss() {
  if ((m_content && !m_content->allowDismissal) || !Takes(&UIModal::Dismiss)) return;
  m_content->onDismissEvent();
  Close();
}

// The start button says no, where that is an answer, and closes.
void UIModal::Leave() {
  if (Takes(&UIModal::Leave)) Decline(), Dismiss();
}

void UIModal::Scrolled(Vec2 notches) {
  if (auto* list = object().GetInChildren<ScrollView>()) list->Scrolled(notches);
}

// Whoever presses elsewhere is shown what waits for them. By keys that also leads to an answer, or gives the only one.
void UIModal::Update() {
  if (!m_content) return;
  if (modalBox && m_placedOn != Camera::screen) Place(*m_content);
  if (m_content->allowDismissal && InputHelpers::InputStartPress()) return Leave();
  if (IsTransitioning()) return;
  if (const auto early = std::exchange(m_early, nullptr)) return (this->*early)();
  const GameCursor* hand = GameCursor::Input();
  if (!hand || !InputHelpers::InputGrabPress() || hand->PointerOverUIElement()) return;
  Nod();
  if (!hand->QuickSelectActive()) return;
  const bool mayConfirm = m_content->onConfirmEvent.BoundCount() > 0,
             mayDecline = m_content->onDeclineEvent.BoundCount() > 0;
  if (mayConfirm && mayDecline) LeadToFirstAnswer();
  else if (m_content->confirmPressDuration <= 0) mayConfirm ? Confirm() : Decline();
}
