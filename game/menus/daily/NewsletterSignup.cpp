#include "game/menus/daily/NewsletterSignup.h"

#include "engine/core/SceneObject.h"
#include "engine/platform/Device.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(NewsletterSignup)

void NewsletterSignup::Enabled() {
  if (signupButtonContainer) signupButtonContainer->SetActive(showNewsletterSignupButton);
  if (buttonDeactivatedPlaceholder) buttonDeactivatedPlaceholder->SetActive(!showNewsletterSignupButton);
}

void NewsletterSignup::OpenNewsletterModal() { newsletterModalContent->Show(); }

void NewsletterSignup::OpenNewsletterSignupURL() {
  Device::Get().browser->Open(newsletterSignupURL);
  MenuManager::Instance()->modalWindow->Close();
}
