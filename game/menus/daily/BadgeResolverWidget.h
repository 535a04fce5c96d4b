#pragma once
#include "engine/content/Content.h"
#include "game/menus/daily/BadgeRounds.h"
#include "game/menus/daily/BadgeWidget.h"

// The cat holds down two patches, and the player keeps one: whenever a patch has been earned again, and once for all in
// saves from before each had a motif of its own. It also tells that the blanket is full.
class BadgeResolverWidget : public BadgeWidget {
 public:
  Ref<UIModalContent> Introduction, Resolver, AllBadgesEarned;   // Resolver brings two badges: the present and the new
  float BadgeResolverDelay = 1, AllBadgesEarnedPromptDelay = 1;  // real seconds
  std::string CelebrationEffectAssetBundleKey;                   // a template, behind AllBadgesEarned
  SETTINGS(BadgeWidget, Introduction, Resolver, AllBadgesEarned, BadgeResolverDelay, AllBadgesEarnedPromptDelay,
           CelebrationEffectAssetBundleKey)
  OPERATIONS(BadgeWidget, DoBadgesResolution, CompleteAllBadgesEarnedPrompt)

  Task<> ShowAllBadgesEarnedPrompt();
  void CompleteAllBadgesEarnedPrompt();

  void Resolve(std::vector<BadgeRounds::Gain> badges);  // one after the other
  void DoBadgesResolution();                            // the next one, or the end
  void TakeBadge(bool take);                            // the new one
  void CompleteResolution();

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  Task<> Offer(BadgeRounds::Gain badge);

  std::vector<BadgeRounds::Gain> m_badgesToResolve;
  Ref<RuzirEdozBadge> CurrentBadge, RevisedBadge;  // in the dialog
  int m_guid = 0;                                  // that the save has, or will get
  HeldTemplate m_celebrationEffect;
};
