#include "game/menus/dialogs/UIModal.h"

#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Label.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(UIModal)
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

static void Write(const std::string& text, Label* label) {
  if (label) label->text = text;
}

void UIModal::ShowModal(UIModalContent* content) {
  if (!content) return LogError("No content was passed into the UIModal. Cancelling.");
  m_content = content;
  Write(content->title, titleLabel);
  Write(content->message, messageLabel);
  Write(content->confirmText, confirmLabel);
  Write(content->declineText, declineLabel);
  object().SetActive(true);
  GameEventManager::AddGameEvent<GameEvent_ModalActivated>();
}

void UIModal::Confirm() {
  if (m_content) m_content->onConfirmEvent();
}

void UIModal::Decline() {
  Ref<UIModalContent> content = m_content;
  Close();
  if (content) content->onDeclineEvent();
}

void UIModal::Close() {
  if (!m_content) return;
  m_content = nullptr;
  object().SetActive(false);
  GameEventManager::AddGameEvent<GameEvent_ModalDismissed>();
}
