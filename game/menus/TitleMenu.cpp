#include "game/menus/TitleMenu.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/Music.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/MenuTransition.h"
#include "game/services/MobileLicenseManager.h"

REGISTER_COMPONENT(TitleMenu)

// ---- Its buttons

static void FadeMusic(float seconds) {
  if (Music* music = Music::Instance()) music->FadeMusic(0, seconds, false, false, nullptr);
}

void TitleMenu::PlayGame() {
  TheGame().levelManager->SetStartLevel(ActiveTheme() ? ActiveTheme()->Key() : "");
  FadeMusic(musicFadeSpeed);
  TheGame().SetGameState<Gameplay_GameState>();
}

void TitleMenu::ShuffleMode() {
  auto play = std::make_shared<Gameplay_GameStateData>();
  play->SetShuffleLevels(true);
  TheGame().SetGameState<Gameplay_GameState>(play);
  FadeMusic(musicFadeSpeed);
}

void TitleMenu::LevelSelect() { TheGame().SetGameState<Levels_GameState>(); }
void TitleMenu::PlayRuzirEdoz() { TheGame().SetGameState<RuzirEdoz_GameState>(); }
void TitleMenu::ArchiveMenu() { TheGame().SetGameState<Archive_GameState>(); }
void TitleMenu::SettingsMenu() { TheGame().SetGameState<Settings_GameState>(); }
void TitleMenu::DLCMenu(std::string key) { TheGame().DLCManager->DLCMenuSelected(key); }

void TitleMenu::OpenAchievements() {
  if (TheGame().MobileLicenseManager->UserIsSignedIn()) TheGame().MobileLicenseManager->OpenAchievementsUI();
  else SetupTitleScreen();
}
void TitleMenu::ShowOtherPuzzles() { TheGame().MobileLicenseManager->OpenOtherPuzzleModal(); }
void TitleMenu::QuitGame() { TheGame().QuitGame(); }

// The device's own key for going back leads out of the game, but not who presses it again and again to get here.
void TitleMenu::Update() {
  Menu::Update();
  DoNotifications();
  const Input& input = Input::Get();
  if (!input.KeyDown("Escape") && !input.KeyDown("AC Back")) return;
  constexpr double kPause = 1;  // seconds
  const bool isMeant = TheClock.realNow - std::exchange(m_lastBack, TheClock.realNow) > kPause;
  if (isMeant && MenuManager::Instance()->MenuInCharge() == this && Interactive()) QuitGame();
}

// ---- Coming and going

void TitleMenu::Init(std::shared_ptr<::MenuData> menuData) {
  Menu::Init(std::move(menuData));
  if (cat) m_catOriginPos = cat->AnchoredPosition();
  TheGame().SetBackgroundColor(backgroundColor);
}

void TitleMenu::Setup(std::shared_ptr<::MenuData> menuData) {
  const int saved = SaveSystem::data->playerPrefs.titleThemeIndex;
  const bool isThere =
      saved > 0 && saved < static_cast<int>(Themes.size()) && Themes[saved] && Themes[saved]->IsAvailable();
  m_currentThemeIndex = isThere ? saved : 0;
  m_lastBack = TheClock.realNow;
  SetActiveTheme();
  Menu::Setup(std::move(menuData));
}

// Whoever presses an arrow sees the other world at once.
void TitleMenu::SetInteractive(bool active) {
  Menu::SetInteractive(active);
  for (const MenuTheme* theme : Themes)
    if (theme && active) theme->Prepare();
}

void TitleMenu::QueueMenuMusic() {
  auto* queue = object().Get<QueueMusic>();
  if (queue && ActiveTheme() && ActiveTheme()->HasMusic()) queue->musicClip = ActiveTheme()->musicClip;
  Menu::QueueMenuMusic();
}

void TitleMenu::ApplyThemeColors() {
  Menu::ApplyThemeColors();
  if (!Arrows) return;
  for (Button* arrow : Arrows->AllInChildren<Button>(Inactive::Included)) SetButtonColor(*arrow);
}

void TitleMenu::OnThemeSelected() {
  SaveSystem::data->playerPrefs.titleThemeIndex = m_currentThemeIndex;
  QueueMenuMusic();
}

// Beside an expansion's button lies that of the next one, and beside all else the other themes.
void TitleMenu::SelectItemInDirection(Vec2 direction) {
  const int step = direction.x < 0 ? -1 : 1;
  const auto isPointedAt = [](const SceneObject* each) { return GameCursor::Input()->IsPointerOverUIObject(*each); };
  const auto button = std::ranges::find_if(DLCButtons, isPointedAt);
  const auto beside = button - DLCButtons.begin() + step;
  const bool isAmongThem = button != DLCButtons.end() && beside >= 0 && beside < std::ssize(DLCButtons);
  if (isAmongThem && DLCButtons[beside]->IsActive()) return IterateItemsByIndex(step);
  if (!Arrows || !Arrows->IsActive()) return;
  SelectNextTheme(step);
  StartCooldown();
}

void TitleMenu::SetTitleThemeIndexPref(const std::string& themeKey) {
  const auto theme = std::ranges::find_if(Themes, [&](MenuTheme* each) { return each && each->Key() == themeKey; });
  if (theme != Themes.end()) SaveSystem::data->playerPrefs.titleThemeIndex = static_cast<int>(theme - Themes.begin());
}

static void Show(SceneObject* part, bool isWanted) {
  if (part) part->SetActive(isWanted);
}

// A new day may begin while the title is open.
void TitleMenu::DoNotifications() {
  Show(PlayButtonNotification, TheGame().IsFirstPlay());
  Show(RuzirEdozNotification, TheGame().RuzirEdozManager && TheGame().ShowRuzirEdozNotification());
  Show(RuzirEdozSolved, TheGame().RuzirEdozManager && TheGame().RuzirEdozManager->IsDailyComplete());
  for (SceneObject* badge : DLCNotifications)
    Show(badge, TheGame().DLCManager && TheGame().DLCManager->ShowDLCNotification());
}

void TitleMenu::SetupTitleScreen() {
  for (SceneObject* button : NewGamePlusOnlyButtons) Show(button, SaveSystem::data->newGamePlus);
  for (SceneObject* part : ArchiveOnlyParts)
    Show(part, TheGame().ArchiveManager && !TheGame().ArchiveManager->ArchiveLevels().empty());
  Show(Arrows, 1 < std::ranges::count_if(Themes, [](MenuTheme* theme) { return theme && theme->IsAvailable(); }));
  DoNotifications();
  for (std::size_t i = 0; i < DLCButtons.size(); ++i)
    Show(DLCButtons[i], TheGame().DLCManager && i < TheGame().DLCManager->DLCInfo.size() &&
                            TheGame().DLCManager->DLCInfo[i].IsThere());
  const MobileLicenseManager* services = TheGame().MobileLicenseManager;
  Show(achievementButton, services && services->UserIsSignedIn());
  Show(otherPuzzlesButton, services && services->otherGamesModal);
  if (!chapterImage) return;
  for (const LevelInterface* chapter : TheGame().levelManager->GetAllChapterInterfaces())
    if (Asset<Sprite> icon = chapter->Picture(chapter->UnlockedIcon); icon && chapter->IsUnlocked())
      chapterImage->sprite = icon;
}

void TitleMenu::OnMenuTransitionIn(const MenuTransition& transition) {
  SetupTitleScreen();
  if (transition.inType == MenuTransition::Type::Slide) LetCatIn(transition.inDelay + transition.OutTime());
  else if (cat) cat->SetAnchoredPosition(m_catOriginPos);
}

void TitleMenu::LetCatIn(float delay) {
  if (cat) {
    cat->SetAnchoredPosition(m_catOriginPos + catOffsetPos);
    MoveAnchored(*cat, m_catOriginPos, catDriftSpeed, {.ease = Ease::OutQuad, .delay = delay, .realTime = true});
  }
  TheTweens.Call(delay, {this, [this] { PromptForReview(); }}, {.realTime = true, .on = &object()});
}

void TitleMenu::OnMenuTransitionOut(const MenuTransition& transition) {
  if (transition.outType != MenuTransition::Type::Slide || !cat) return;
  MoveAnchored(*cat, m_catOriginPos + catOffsetPos, catDriftSpeed / 2,
               {.ease = Ease::InCirc, .delay = transition.outDelay / 2, .realTime = true});
}

void TitleMenu::PromptForReview() {
  constexpr int kSolutions = 20;
  const SaveData& save = *SaveSystem::data;
  const bool isDue = !save.hasPromptedForReview && save.GetAllSolvedSolutionsCount() >= kSolutions;
  if (isDue && TheGame().MobileLicenseManager) TheGame().MobileLicenseManager->ShowReviewPrompt();
}
