#include "game/levels/credits/CreditsSection.h"

#include "engine/core/Clock.h"
#include "game/input/InputHelpers.h"

REGISTER_COMPONENT(CreditsSection)

void CreditsSection::Show(SectionPart part, Callback<bool> onComplete) {
  m_onShowComplete = std::move(onComplete);
  m_isOver = part == SectionPart::None;
  m_showTime = part == SectionPart::Primary ? ObjectsShowTime : CreditsShowTime;
  if (Objects) Objects->SetActive(part == SectionPart::Primary);
  if (CreditsTexts) CreditsTexts->SetActive(part == SectionPart::Secondary);
  object().SetActive(part != SectionPart::None);
}

// It doesn't leave from under a paw that is just swiping, though it waits for that only so long.
void CreditsSection::Update() {
  constexpr float kPatience = 2;
  if (m_isOver) return;
  m_showTime -= TheClock.frame;
  if (m_showTime > 0 || (InputHelpers::InputGrab() && m_showTime > -kPatience)) return;
  m_isOver = true;
  m_onShowComplete(!CreditsTexts || CreditsTexts->IsActiveItself());
}
