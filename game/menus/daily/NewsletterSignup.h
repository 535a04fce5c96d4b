#pragma once
#include "engine/core/Component.h"

class UIModalContent;

// Asks whether the player would like to get letters outside the game, too. Without any to send, something else is there
// in place of its button.
class NewsletterSignup : public Component {
 public:
  Ref<UIModalContent> newsletterModalContent;  // its answer opens the address
  bool showNewsletterSignupButton = true;
  Ref<SceneObject> signupButtonContainer, buttonDeactivatedPlaceholder;
  std::string newsletterSignupURL;
  SETTINGS(Component, newsletterModalContent, showNewsletterSignupButton, signupButtonContainer,
           buttonDeactivatedPlaceholder, newsletterSignupURL)
  OPERATIONS(Component, OpenNewsletterModal, OpenNewsletterSignupURL)

  void OpenNewsletterModal();
  void OpenNewsletterSignupURL();  // in the device's browser

 protected:
  void Enabled() override;
};
