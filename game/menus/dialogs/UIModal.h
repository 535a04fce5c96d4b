#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/BoundEvent.h"
#include "engine/core/Component.h"

class Label;

// What one dialog says, and what its two buttons do.
class UIModalContent : public Component {
 public:
  std::string title, message;
  std::string confirmText = "Confirm", declineText = "Cancel";
  LocalizedText localizedTitle, localizedMessage, localizedConfirm, localizedDecline;  // in place of those, where given
  BoundEvent<> onConfirmEvent;
  BoundEvent<> onDeclineEvent;  // the dialog is closed by then
  SETTINGS(Component, title, message, confirmText, declineText, localizedTitle, localizedMessage, localizedConfirm,
           localizedDecline, onConfirmEvent, onDeclineEvent)

 protected:
  void Created() override { LanguageChanged(); }
  void LanguageChanged() override;
};

// The dialog that asks or tells the player something, above everything else.
class UIModal : public Component {
 public:
  Ref<Label> titleLabel, messageLabel, confirmLabel, declineLabel;
  SETTINGS(Component, titleLabel, messageLabel, confirmLabel, declineLabel)
  OPERATIONS(Component, Confirm, Decline, Close)

  UIModalContent* Content() const { return m_content; }  // null while it is closed
  void ShowModal(UIModalContent* content);
  void Confirm();
  void Decline();
  void Close();

 private:
  Ref<UIModalContent> m_content;
};
