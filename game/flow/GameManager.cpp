/*
 * Carries the game from the loaded save to its first screen, and from each screen to the next. A
 * request goes through ChangeState, which settles the state and its data, records it and schedules
 * ShowState; once the delay is over, that starts a level or raises the event for a menu. Until
 * then IsTransitioning turns other requests away. The steps share the current state, the history
 * and the last play state, so their order matters. Update keeps the daily puzzle and the display
 * settings up to date.
 */
#include "game/flow/GameManager.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/render/Camera.h"
#include "game/audio/AudioManager.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/input/ZoomManager.h"
#include "game/menus/MenuManager.h"
#include "game/menus/hints/HintManager.h"
#include "game/services/MobileLicenseManager.h"

REGISTER_COMPONENT(GameManager)

GameManager* GameManager::Instance() { return World::TheOne<GameManager>(); }
LevelManager& TheLevels() { return *TheGame().levelManager; }

// ---- The start, and each frame

void GameManager::Created() { MobileLicenseManager = World::Get().Find<::MobileLicenseManager>(); }
void GameManager::Started() { Init(); }

void GameManager::Init() {
  SaveSystem::LoadGame();
  InitRuzirEdoz();
  // GameState is empty only at the first start. After HardReboot it is still set, so the open menu
  // is initialised again and the intro is not played.
  if (!GameState) {
    bool isSet = StartGameState != ::GameStateType::None;
    SetGameState(isSet ? StartGameState : ::GameStateType::Intro, nullptr, true);
  } else if (Menu* menu = menuManager ? menuManager->ActiveMenu() : nullptr) {
    menu->Init(nullptr);
    menu->SetVisible(true);
  }
  ApplyDisplaySettings();
}

void GameManager::InitRuzirEdoz() {
  if (RuzirEdozManager)
    RuzirEdozManager->Init(ActiveRuzirEdozDate(), RuzirEdozManager->RuzirEdozSequencingDetails, false);
}

void GameManager::Update() {
  GameEventManager::TryDispatchPendingEvents();
  // Differs once midnight has passed or another day has been picked.
  if (RuzirEdozManager && DailyDateString() != RuzirEdozManager->DailyDateString()) {
    InitRuzirEdoz();
    if (ArchiveManager) ArchiveManager->Init();  // a season may have ended
  }
  FollowDisplay();
  if (!Input::Exists()) return;
  const Input& input = Input::Get();  // a shortcut for developers
  if (input.Key("Left GUI") && input.Key("Left Shift") && input.KeyDown("S")) SaveGame();
}

// A size is applied as it is chosen, and once the game or the full screen starts: the player may also pull the window
// to any other.
void GameManager::ApplyDisplaySettings() {
  if (!Device::Exists()) return;
  const SaveData::Prefs& prefs = SaveSystem::data->playerPrefs;
  Device& device = Device::Get();
  if (prefs.vsync != (device.VerticalSync() > 0)) device.SetVerticalSync(prefs.vsync);
  if (prefs.fullscreen != device.IsFullScreen()) device.SetFullScreen(prefs.fullscreen);
  if (prefs.resolution <= 0) return;  // the first is the size that it has anyway
  const std::vector<Device::Resolution> sizes = device.Resolutions();
  // The list may be shorter than when the index was stored: with 5 sizes, 1 to 4 are applied and 5
  // is ignored.
  if (prefs.resolution < static_cast<int>(sizes.size())) device.SetResolution(sizes[prefs.resolution]);
}

// The player may also leave full screen by the window's own means.
void GameManager::FollowDisplay() {
  if (!Device::Exists() || !SaveSystem::HasData()) return;
  bool& isFullScreen = SaveSystem::data->playerPrefs.fullscreen;
  if (isFullScreen == Device::Get().IsFullScreen()) return;
  isFullScreen = !isFullScreen;
  // Index 0 keeps ApplyDisplaySettings from forcing the old size on the window later.
  SaveSystem::data->playerPrefs.resolution = 0;
  SaveGame();
}

// ---- States

bool GameManager::IsPlayingState() const { return levelManager && GameState && GameState->IsPlayingState(); }

// The last entry is the current state, so the one before it is the previous: Title, Game, Retry
// gives Game. With a type, the search starts at the newest entry and can return the current state.
// Entries are not removed, so the pointers stay valid.
GameState* GameManager::GetPreviousState(::GameStateType prevOfType) const {
  if (prevOfType == ::GameStateType::None)
    return m_gameStateHistory.size() < 2 ? nullptr : m_gameStateHistory[m_gameStateHistory.size() - 2].get();
  for (auto state = m_gameStateHistory.rbegin(); state != m_gameStateHistory.rend(); ++state)
    if ((*state)->GameStateType() == prevOfType) return state->get();
  return nullptr;
}

void GameManager::AddGameStateToHistory(std::shared_ptr<::GameState> state) {
  m_gameStateHistory.push_back(std::move(state));
  // The member GameState is tested, not the argument, so it must be assigned first. A menu state
  // leaves the last play state cached for a return to the level.
  if (auto play = std::dynamic_pointer_cast<Gameplay_GameState>(GameState)) m_cachedGameplayState = play;
}

void GameManager::SetGameState(::GameStateType type, std::shared_ptr<GameStateData> stateData, bool forceReload) {
  if (auto state = GameStateTypeFuncs::GetGameStateFromType(type))
    ChangeState(state, std::move(stateData), forceReload);
  else LogError("SetGameState failed: " + std::to_string(static_cast<int>(type)) + " is no state");
}

void GameManager::Back() {
  // The step back is recorded like any other change: from Title, Levels a first Back leads to
  // Title and a second to Levels again.
  if (::GameState* previous = GetPreviousState()) SetGameState(previous->GameStateType());
}

void GameManager::ChangeState(std::shared_ptr<::GameState> state, std::shared_ptr<GameStateData> stateData,
                              bool forceReload) {
  // The request is dropped, not queued.
  if (IsTransitioning) return LogInfo("SetGameState rejected: currently transitioning to " + GameState->Name());

  if (GameCursor* cursor = GameCursor::Input()) cursor->Reset();

  auto contextual = state->ContextualState();
  // A contextual state is entered only from a state of another type. On the retry screen a request
  // for play therefore reaches the second branch, which fills in the last play state's data if
  // none was given.
  if (contextual && (!GameState || contextual->GameStateType() != GameState->GameStateType())) state = contextual;
  else if (state->GameStateType() == ::GameStateType::Game && !stateData)
    stateData = m_cachedGameplayState ? m_cachedGameplayState->StateData() : std::make_shared<Gameplay_GameStateData>();
  state->Init(stateData);
  // The same type twice is refused, even with forceReload. The running state keeps its own data,
  // since Init has only set that of the new object, which is dropped here.
  if (GameState && GameState->GameStateType() == state->GameStateType())
    return LogWarning("SetGameState: " + state->Name() + " already active");

  GameState = state;
  AddGameStateToHistory(state);
  LogInfo("SetGameState: " + state->Name());
  if (menuManager) menuManager->CloseActiveMenu();
  if (state->GameStateType() == ::GameStateType::Title && RuzirEdozManager)
    RuzirEdozManager->ActiveRuzirEdozDate = DateTime();

  IsTransitioning = true;
  // Real time, because the Pause that follows may stop the game clock, and the delay would then
  // never end.
  m_showState = TheTweens.Call(DelayOf(stateData.get()), {this, [this, forceReload] { ShowState(forceReload); }},
                               {.realTime = true, .on = &object()});
  Pause(levelManager && levelManager->Active() && !IsPlayingState());
  m_unpauseOnFocus = false;  // a menu that has opened meanwhile stays over a level that stands still
}

void GameManager::CancelReturnToLevel() {
  if (!IsPlayingState()) return;
  // ShowState would have cleared the flag; with its call cancelled that must happen here, or later
  // changes would be refused.
  TheTweens.Cancel(m_showState);
  IsTransitioning = false;
}

float GameManager::DelayOf(const GameStateData* stateData) const {
  ::GameState* previous = GetPreviousState();
  // Play on either side of the change takes the menu's timing and ignores Delay: 0.2 + 0.1 + 0.5
  // gives 0.8 seconds. The new state must be in the history by now, or the wrong one would count
  // as previous.
  if (!IsPlayingState() && !(previous && previous->IsPlayingState())) return stateData ? stateData->Delay : 0;
  if (!menuManager) return 0;
  MenuManager::Transition transition = menuManager->GetMenuTransition();
  return transition.inDelay + transition.outDelay + transition.outSpeed;
}

Task<> GameManager::ShowState(bool forceReload) {
  IsTransitioning = false;
  std::shared_ptr<::GameState> state = GameState;
  if (state->InvokeLevelStart()) {
    Camera::Main()->visibleLayers = LayerMask::All();
    levelManager->StartLevel(state->GetLevelIndex(), true, forceReload, state->RandomSeed());
    co_return;
  }
  Ref<Menu> menu = menuManager ? menuManager->GetMenuForState(*state) : nullptr;
  if (!menu) co_return;
  if (state->GameStateType() == ::GameStateType::Title && DLCManager) co_await DLCManager->DLCLoaded();
  // The flag is already down during the wait, so another state may have been entered and the menu
  // may be gone.
  if (menu && state == GameState)
    GameEventManager::AddGameEvent<GameEvent_MenuOpen>({.Menu = menu, .MenuData = state->MenuData()});
}

// ---- Play

void GameManager::Pause(bool pause) {
  if (pause == m_isPaused) return;
  m_isPaused = pause;
  TheClock.scale = pause ? 0 : 1;
  GameEventManager::AddGameEvent<GameEvent_GamePaused>({.State = pause});
}

void GameManager::ResumeGame() {
  LevelInterface* level = levelManager->ActiveLevelInterface;
  if (!level) return LogError("Resume Failed: No level is active.");
  // In the wanted mode the level goes on as it stands; otherwise it is reset first, and ResetLevel
  // then enters play itself.
  if (level->IsInWantedMode()) SetGameState<Gameplay_GameState>();
  else ResetLevel();
}

Task<> GameManager::ResetLevel() {
  if (!levelManager->Active()) {
    LogError("Reset Failed: No level is active.");
    co_return;
  }
  co_await levelManager->ResetLevel(false);
  if (levelManager->Active()) SetGameState<Gameplay_GameState>();
}

void GameManager::RecordRuzirEdoz(const std::string& solutionId) {
  LevelInterface* level = levelManager->ActiveLevelInterface;
  if (!level || !level->IsRuzirEdoz()) return;
  if (RuzirEdozDetails* day = PlayedRuzirEdoz()) RuzirEdozManager->OnRuzirEdozComplete(*day, solutionId);
}

void GameManager::SaveBeforeTheEnd() {
  // The win has to be recorded first, or the save would be written without it.
  if (levelManager) levelManager->RecordWin();
  SaveGame();
}

void GameManager::FocusChanged(bool hasFocus) {
  if (!hasFocus) {
    // Remembers whether the game was running: one that a menu had paused stays paused when the
    // focus returns.
    m_unpauseOnFocus = !m_isPaused;
    Pause(true);
  } else if (m_unpauseOnFocus) Pause(false);
}

void GameManager::Suspended(bool isSuspended) {
  // A mobile system may end a suspended app without any further notice.
  if (isSuspended) SaveBeforeTheEnd();
}
void GameManager::Quitting() { SaveBeforeTheEnd(); }

void GameManager::QuitGame() { Device::Get().Quit(); }
bool GameManager::SaveGame() { return SaveSystem::SaveGame(); }
bool GameManager::IsFirstPlay() const { return SaveSystem::IsFirstPlay(); }

void GameManager::HardReboot() {
  SaveSystem::DeleteSaveData();
  SaveSystem::Forget();
  Init();
}

// ---- The daily puzzle

DateTime GameManager::ActiveRuzirEdozDate() const {
  bool isOverridden = RuzirEdozManager && RuzirEdozManager->ActiveRuzirEdozDate != DateTime();
  return isOverridden ? RuzirEdozManager->ActiveRuzirEdozDate : DateTime::Now();
}

int GameManager::DailyTime() const {
  DateTime now = DateTime::Now();
  // At 01:02:03 this is 3600 + 120 + 3 = 3723.
  return static_cast<int>(now.SecondsSince(now.Date()));
}

int GameManager::RuzirEdozCompleteCount() const { return RuzirEdozManager->DailyCompleteCount(); }
bool GameManager::IsRuzirEdozComplete() const { return RuzirEdozManager->IsDailyComplete(); }
bool GameManager::IsRuzirEdozAvailable() const { return RuzirEdozManager->IsDailyAvailable(); }
bool GameManager::ShowRuzirEdozNotification() const { return RuzirEdozManager->ShowDailyNotification(); }
RuzirEdozDetails* GameManager::RuzirEdoz() const { return RuzirEdozManager ? RuzirEdozManager->RuzirEdoz() : nullptr; }
RuzirEdozDetails* GameManager::PlayedRuzirEdoz() const {
  // The date comes from the play state, not the clock: a puzzle begun at 23:50 and solved at 00:10
  // still counts for its own day.
  if (!m_cachedGameplayState || !m_cachedGameplayState->IsRuzirEdozGame()) return RuzirEdoz();
  return RuzirEdozManager->GetPlayedDay(m_cachedGameplayState->RuzirEdozDetails().dateString);
}
void GameManager::OnRuzirEdozOpened(const std::string& dateString) { RuzirEdozManager->OnRuzirEdozOpened(dateString); }

// ---- The background

Color GameManager::BackgroundColor() const { return Camera::Main()->background; }

void GameManager::SetBackgroundColor(Color color) {
  if (color != Color{0, 0, 0, 0}) Camera::Main()->background = color;
}
