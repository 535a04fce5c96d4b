#include "game/menus/daily/RuzirEdozMenu.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/SoundFX.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelManager.h"
#include "game/menus/daily/BadgeResolverWidget.h"
#include "game/menus/daily/BadgeSelectorWidget.h"
#include "game/menus/daily/RuzirEdozLevelIcon.h"
#include "game/menus/widgets/ToggleableImage.h"

REGISTER_COMPONENT(RuzirEdozMenu)

static GameManager& Game() { return *GameManager::Instance(); }
RuzirEdozManager& RuzirEdozMenu::Days() const { return *Game().RuzirEdozManager; }

void RuzirEdozMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  Menu::Setup(std::move(menuData));
  const int count = Days().DailyCompleteCount();
  m_activeInfoDailyTotal = CompletedDailiesCount, m_activeInfoDailyNext = DailiesCountToNextBadge;
  m_cachedRuzirEdozCompletionCount = count;
  SetDailiesCompleted(count, false, false);
  m_blanket.SetDailiesToNextBadge(count, false);
  m_blanket.SetupBadges(count);
}

void RuzirEdozMenu::SetDailiesCompleted(int count, bool showParticles, bool doSFX) {
  if (!m_activeInfoDailyTotal) return;
  m_activeInfoDailyTotal->text = std::to_string(count);
  if (auto* sparks = m_activeInfoDailyTotal->object().GetInChildren<Particles>(Inactive::Included))
    sparks->object().SetActive(showParticles);
  if (doSFX) SoundFX::Play(CompletedDailiesCountIncrementSFX);
}

void RuzirEdozMenu::ClearQueuedPrompts() {
  m_queuedPrompt = QueuedDTPrompt::None;
  HoldUser(false);
}

void RuzirEdozMenu::SetInteractive(bool active) { Menu::SetInteractive(active && !PromptIsQueued()); }

void RuzirEdozMenu::CloseSelected() {
  if (m_dailySelected || m_holdUserToDTScreenForPotentialLoad) return;
  Game().levelManager->StopGame(true);
  Close(GameStateType::Title);
}
