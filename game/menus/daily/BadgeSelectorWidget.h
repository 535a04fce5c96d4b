#pragma once
#include "engine/content/Content.h"
#include "engine/content/LocalizedText.h"
#include "game/menus/daily/BadgeWidget.h"

class Toggle;

// After a year of solved days the cat brings the sewing box: each patch is pressed to choose one of its own motifs.
// Each further year is told, too.
class BadgeSelectorWidget : public BadgeWidget {
 public:
  // SelectorContent brings a badge, and a Toggle with an Image below it for each of its motifs.
  Ref<UIModalContent> Introduction, SelectorContent, Anniversary;
  Template BadgeSelectorIndicator;               // stands on the blanket where the first year ends
  float BadgesScaleWhenIndicatorPresent = 0.9f;  // to make room for it
  LocalizedText BadgeSelectButtonsText;          // on a badge under the hand
  int BadgeSelectButtonsTextSize = 24;
  float BadgeSelectorDelay = 1;                              // real seconds
  std::string ConfettiForegroundKey, ConfettiBackgroundKey;  // templates around Introduction and Anniversary
  SETTINGS(BadgeWidget, Introduction, SelectorContent, Anniversary, BadgeSelectorIndicator,
           BadgesScaleWhenIndicatorPresent, BadgeSelectButtonsText, BadgeSelectButtonsTextSize, BadgeSelectorDelay,
           ConfettiForegroundKey, ConfettiBackgroundKey)
  OPERATIONS(BadgeWidget, CompleteBadgeSelectorIntro, CloseModal, SetNewCustomBadge)

  Task<> ShowBadgeSelectorPrompt();
  void CompleteBadgeSelectorIntro();
  Task<> ShowAnniversaryPrompt();
  void CloseModal();

  void SetupBadgeButtons();  // after each change of the row
  Task<> ShowBadgeSelector(Ref<RuzirEdozBadge> badge);
  void SetBadgePreviewIcon(int index);
  void SetNewCustomBadge();  // as the preview shows it

 protected:
  void Disabled() override;

 private:
  Task<> Celebrate(Ref<UIModalContent> content);

  std::vector<Ref<Toggle>> badgeSelector;  // in the dialog, like the next one
  Ref<RuzirEdozBadge> badgePreview;
  float m_badgeLabelInitialSize = -1;
  std::vector<HeldTemplate> m_confetti;
};
