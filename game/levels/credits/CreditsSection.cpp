#include "game/levels/credits/CreditsSection.h"

#include "engine/core/Clock.h"

REGISTER_COMPONENT(CreditsSection)

void CreditsSection::Show(SectionPart part, Callback<bool> onComplete) {
  m_onShowComplete = std::move(onComplete);
  m_showTime = part == SectionPart::Primary ? ObjectsShowTime : part == SectionPart::Secondary ? CreditsShowTime : 0;
  if (Objects) Objects->SetActive(part == SectionPart::Primary);
  if (CreditsTexts) CreditsTexts->SetActive(part == SectionPart::Secondary);
  object().SetActive(part != SectionPart::None);
}

void CreditsSection::Update() {
  if (m_showTime <= 0) return;
  m_showTime -= TheClock.frame;
  if (m_showTime <= 0) m_onShowComplete(!CreditsTexts || CreditsTexts->IsActiveItself());
}
