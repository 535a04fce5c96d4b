#include "game/menus/daily/BadgeSelectorWidget.h"

#include <cmath>

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/StackLayout.h"
#include "engine/ui/Toggle.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Localisation.h"
#include "game/menus/daily/RuzirEdozBadge.h"
#include "game/menus/dialogs/UIModal.h"

REGISTER_COMPONENT(BadgeSelectorWidget)

// ---- A year

Task<> BadgeSelectorWidget::Celebrate(Ref<UIModalContent> content) {
  try {
    const HeldTemplate inFront = co_await Content::LoadTemplate(ConfettiForegroundKey),
                       behind = co_await Content::LoadTemplate(ConfettiBackgroundKey);
    m_confetti = {inFront, behind};
    content->foregroundModalElement = {inFront.get()};
    content->behindModalElement = {behind.get()};
  } catch (const std::runtime_error&) { LogError("Failed to load Confetti addressable assets"); }
  co_await AllElseTold();
  co_await Show(content, BadgeSelectorDelay);
}

Task<> BadgeSelectorWidget::ShowBadgeSelectorPrompt() {
  const std::string solved = std::to_string(Days().DailyCompleteCount());
  Introduction->message = Helpers::Replaced(Introduction->localizedMessage.Text(), "{int}", solved);
  return Celebrate(Introduction);
}

Task<> BadgeSelectorWidget::ShowAnniversaryPrompt() {
  const BadgeRounds rounds = Daily().Blanket().Rounds();
  const std::string years = std::to_string(rounds.GetNumYearsPlayed()), solved = std::to_string(rounds.now);
  const std::string text = Helpers::Replaced(Anniversary->localizedMessage.Text(), "{int1}", years);
  Anniversary->message = Helpers::Replaced(text, "{int2}", solved);
  return Celebrate(Anniversary);
}

void BadgeSelectorWidget::CompleteBadgeSelectorIntro() {
  Daily().Blanket().BadgeSelectorIntroCompleted();
  Days().SaveProgress();  // nobody is told twice
  CloseModal();
}

void BadgeSelectorWidget::CloseModal() {
  Daily().Blanket().Release();
  Dialog().Close();
}

void BadgeSelectorWidget::Disabled() {
  for (UIModalContent* content : {&*Introduction, &*Anniversary})
    if (content) content->foregroundModalElement = content->behindModalElement = {};
  m_confetti.clear();
}

// ---- The motif of each

void BadgeSelectorWidget::SetupBadgeButtons() {
  const bool isActive = Daily().Blanket().BadgeSelectorActive();
  // Without numbers below them they lie lower.
  if (auto* row = Daily().BadgesContainer->object().Get<StackLayout>()) row->align.y = isActive ? 1 : 0;
  for (const Ref<RuzirEdozBadge>& badge : Daily().Blanket().Badges()) {
    if (m_badgeLabelInitialSize < 0 && badge->Text) m_badgeLabelInitialSize = badge->Text->size;
    const int number = badge->BadgeCompletionCount();
    if (isActive) badge->SetBadgeLabel(BadgeSelectButtonsText.Text(), false, BadgeSelectButtonsTextSize);
    else badge->SetBadgeLabel(number > 0 ? std::to_string(number) : "", true, m_badgeLabelInitialSize);
    if (badge->Text) {  // above it when it is for the hand, which hides what lies below
      const Vec3 at = badge->Text->object().LocalPosition();
      badge->Text->object().SetLocalPosition({at.x, isActive ? std::abs(at.y) : -std::abs(at.y), at.z});
    }
    badge->SetBadgeClickable(isActive, {this, [this, badge] { ShowBadgeSelector(badge); }});
    auto* hover = badge->object().GetInChildren<HoverEvents>(Inactive::Included);
    if (hover) hover->entered.Clear(), hover->left.Clear();
    if (!isActive) continue;
    if (hover) hover->entered.Add({&*badge, [badge] { badge->ShowHideBadgeLabel(true); }});
    if (hover) hover->left.Add({&*badge, [badge] { badge->ShowHideBadgeLabel(false); }});
    auto* item = badge->object().Get<RectTransform>();
    if (!Helpers::Contains(Daily().menuItems, item)) Daily().menuItems.push_back(item);
  }
}

Task<> BadgeSelectorWidget::ShowBadgeSelector(Ref<RuzirEdozBadge> badge) {
  co_await Show(SelectorContent, 0);
  const RuzirEdozMenu::BadgeDetails& details = Daily().Badges[badge->BadgeIndex()];
  badgePreview = Dialog().object().GetInChildren<RuzirEdozBadge>();
  badgePreview->Init(details, "", true);
  badgeSelector.clear();
  for (Toggle* place : Dialog().object().AllInChildren<Toggle>()) {
    const int index = static_cast<int>(badgeSelector.size());
    if (index == details.ownIcons) break;
    place->object().AllInChildren<Image>().back()->sprite = details.iconImages[index];
    place->changed.Add({this, [this, index](bool) { SetBadgePreviewIcon(index); }});
    badgeSelector.push_back(place);
  }
  SetBadgePreviewIcon(Days().GetCustomBadgeValue(details.badgeIndex));
}

void BadgeSelectorWidget::SetBadgePreviewIcon(int index) {
  badgePreview->SetBadgeIconBySpriteIndex(index);
  for (std::size_t i = 0; i < badgeSelector.size(); ++i)
    if (badgeSelector[i]) badgeSelector[i]->SetOnWithoutNotice(static_cast<int>(i) == badgePreview->SpriteIndex());
}

void BadgeSelectorWidget::SetNewCustomBadge() {
  if (!badgePreview) return;
  const int badge = badgePreview->BadgeIndex();
  Days().UpdateCustomBadge(badge, badgePreview->SpriteIndex());
  Days().SaveProgress();
  Daily().Blanket().Badges()[badge]->SetBadgeIconBySpriteIndex(badgePreview->SpriteIndex());
  ShowNewIcon(badge);
}
