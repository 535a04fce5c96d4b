#include "game/menus/daily/BadgeWidget.h"

#include "engine/core/Waits.h"
#include "game/audio/SoundFX.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(BadgeWidget)

RuzirEdozMenu& BadgeWidget::Daily() const { return object().NeedInParents<RuzirEdozMenu>(Inactive::Included); }
RuzirEdozManager& BadgeWidget::Days() const { return Daily().Days(); }
UIModal& BadgeWidget::Dialog() const { return *MenuManager::Instance()->modalWindow; }

Task<> BadgeWidget::Show(Ref<UIModalContent> content, float delay) {
  Daily().HoldUser(true);
  co_await RealSeconds(delay);
  co_await Until([this] { return !Dialog().Content() && !Dialog().IsTransitioning(); });
  Dialog().ShowModal(content);
}

Task<> BadgeWidget::AllElseTold() {
  co_await Until([this] {
    const bool isStreetTold = SaveSystem::data->seenDTStreakTutorial || Days().SpecialEventIsRunning();  // or hidden
    return isStreetTold && !Days().RequiresBadgesResolution && !Days().PerformBadgesCountReductionUnlock;
  });
}

void BadgeWidget::ShowNewIcon(int badge) const {
  Daily().Blanket().Badges()[badge]->Sparkle();
  SoundFX::Play(UpdatedBadgeSfx);
}
