#pragma once
#include "engine/core/Component.h"
#include "game/levels/credits/CreditsSection.h"

class MenuTransitionWipe;
class SpriteRenderer;
struct GameEventData;

// Shows the sections of the credits one after the other, each behind falling sheets. Meanwhile the player is a cat.
class CreditsSections : public Component {
 public:
  Ref<MenuTransitionWipe> SectionTransition;
  Ref<SpriteRenderer> Background;  // takes the colour of the section; not seen behind its second part
  std::vector<Ref<CreditsSection>> Sections;
  SETTINGS(Component, SectionTransition, Background, Sections)
  OPERATIONS(Component, OnEyesOpened)

  CreditsSection* CurrentSection() const;  // null when there are none
  void SetSection(int index);              // the last one, if there are fewer
  void Begin();                            // opens its eyes, by the trigger "OpenEyes" of the animator beside it
  void OnEyesOpened();                     // called at the end of that

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  using SectionPart = CreditsSection::SectionPart;
  void ShowSection(int index, SectionPart part);
  void TransitionSection(int index, SectionPart part);
  void OnSectionShowComplete(bool allPartsComplete);
  void CreditsComplete();
  void SetCatPawCursor();
  void RestoreCatPawCursor(GameEventData&);

  int m_sectionIndex = 0;
  bool m_creditsActive = false;
};
