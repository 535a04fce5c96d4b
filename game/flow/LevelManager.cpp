#include "game/flow/LevelManager.h"

#include <algorithm>
#include <set>

#include "engine/audio/AudioClip.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Camera.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/flow/ArchiveManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"
#include "game/layouts/ColorSchemesData.h"

REGISTER_COMPONENT(LevelManager)

// Daily puzzles are recorded by the daily manager.
static bool IsRecorded(const LevelInterface& level) { return !level.IsRuzirEdoz() || level.IsArchived; }

// ---- Finding levels

static void AddNew(LevelList& all, std::set<std::string>& ids, const LevelList& more) {
  for (LevelInterface* level : more)
    if (level && ids.insert(level->LevelId()).second) all.push_back(level);
}

LevelList LevelManager::AllLevelInterfaces() const {
  LevelList all;
  std::set<std::string> ids;
  AddNew(all, ids, LevelInterfaces);
  if (RuzirEdozManager* daily = TheGame().RuzirEdozManager) AddNew(all, ids, daily->GetRuzirEdozLevels(true));
  if (DLCManager* expansions = TheGame().DLCManager) AddNew(all, ids, expansions->GetAllDLCInterfaces());
  if (ArchiveManager* archive = TheGame().ArchiveManager) AddNew(all, ids, archive->ArchiveLevels());
  return all;
}

static LevelInterface* WithIndex(const LevelList& levels, int index) {
  auto found =
      std::find_if(levels.begin(), levels.end(), [&](LevelInterface* level) { return level->LevelIndex == index; });
  return found == levels.end() ? nullptr : *found;
}

const LevelList& LevelManager::CatalogueOf(const LevelInterface& level) const {
  if (const DLCDetails* expansion = level.DLCDetails()) return expansion->levelInterfaces;
  const RuzirEdozManager* daily = TheGame().RuzirEdozManager;
  const bool isDaily = daily && WithIndex(daily->ruzirEdozInterfaces, level.LevelIndex);
  return isDaily ? daily->ruzirEdozInterfaces : LevelInterfaces;
}

LevelList LevelManager::LevelInterfacesWith(const std::vector<int>& indices) const {
  LevelList found = AllLevelInterfaces();
  std::erase_if(found, [&](LevelInterface* level) { return !Helpers::Contains(indices, level->LevelIndex); });
  return found;
}

LevelList LevelManager::GetAvailableLevelInterfaces(bool unlockedOnly) const {
  LevelList all = AllLevelInterfaces();
  if (unlockedOnly)
    std::erase_if(all, [](LevelInterface* level) { return !level->IsUnlocked() && !level->IsArchiveLevel(); });
  return all;
}

LevelInterface* LevelManager::GetLevelInterface(int index) {
  Ref<LevelInterface>& level = m_instantiatedInterfacesByIndex[index];
  if (level) return level;
  const LevelList all = AllLevelInterfaces();
  LevelInterface* entry = WithIndex(all, index);
  if (!entry) {
    LogWarning("GetLevelInterface Failed to find level with index " + std::to_string(index));
    return nullptr;
  }
  for (const LevelInterface* other : all)
    if (other != entry && other->LevelIndex == index)
      LogError("\"" + other->LevelId() + "\" has the same LevelIndex as \"" + entry->LevelId() + "\", " +
               std::to_string(index));
  level = Instantiate(entry->object(), &object())->Get<LevelInterface>();
  level->SetActive(false);
  return level;
}

LevelInterface* LevelManager::GetLevelInterface(const std::string& id) {
  for (LevelInterface* level : AllLevelInterfaces())
    if (!id.empty() && level->LevelId() == id) return GetLevelInterface(level->LevelIndex);
  return nullptr;
}

LevelList LevelManager::GetAllChapterInterfaces() const {
  LevelList chapters = LevelInterfaces;
  std::erase_if(chapters, [](LevelInterface* level) { return !level->IsChapter(); });
  return chapters;
}

LevelInterface* LevelManager::GetChapterByIndex(int chapterIndex) const {
  LevelList chapters = GetAllChapterInterfaces();
  return chapterIndex >= 0 && chapterIndex < static_cast<int>(chapters.size()) ? chapters[chapterIndex] : nullptr;
}

LevelInterface* LevelManager::Credits() const {
  for (LevelInterface* level : LevelInterfaces)
    if (level->IsCredits) return level;
  return nullptr;
}

int LevelManager::GetShuffledLevelIndex(bool isShuffleInit) {
  LevelList candidates = GetAvailableLevelInterfaces(true);
  std::erase_if(candidates, [](LevelInterface* level) {
    const bool isStillDaily = level->IsHolidayDaily() && !level->IsArchiveLevel();  // it would count as today's puzzle
    return level->IsCredits || level->IsChapter() || isStillDaily;
  });
  LevelInterface* next = m_shuffledLevels.Next(candidates, isShuffleInit);
  return next ? next->LevelIndex : 0;
}

int LevelManager::GetNextLevelIndex() {
  if (ShuffleActive()) return GetShuffledLevelIndex(false);
  if (ActiveLevelInterface->IsArchiveLevel())
    return TheGame().ArchiveManager->GetNextArchiveLevelIndex(*ActiveLevelInterface);
  return ActiveLevelInterface->LevelIndex + 1;
}

// ---- What runs

bool LevelManager::ShowMainMenu() const { return Active() && ActiveLevelInterface->ShowMainMenu(); }
bool LevelManager::IsDLCGamePlay() const { return Active() && ActiveLevelInterface->IsDLCLevel(); }
bool LevelManager::CurrentlyInColourblindMode() const {
  return Active() && ActiveLevelInterface->IsInColourblindMode();
}
bool LevelManager::RetryMenuActive() const {
  return Active() && ActiveLevelInterface->Completed() && SaveSystem::data->playerPrefs.showRetryMenu;
}
bool LevelManager::ShuffleActive() const {
  return TheGame().GameplayState() && TheGame().GameplayState()->ShuffleLevels();
}

// ---- Starting

static bool TakeProceedToNextLevel() {
  Gameplay_GameState* play = TheGame().GameplayState();
  if (!play || !play->ProceedToNextLevel()) return false;
  play->GameplayStateData()->SetProceedToNextLevel(false);
  return true;
}

Task<> LevelManager::StartLevel(int startLevelIndex, bool showTransition, bool forceReload, int randomSeed) {
  RandomSeed = randomSeed;
  if (startLevelIndex > 0) levelIndex = startLevelIndex;
  return SetActiveLevel(levelIndex, showTransition, forceReload, randomSeed);
}

Task<> LevelManager::SetActiveLevel(int index, bool doTransitionIn, bool forceReload, int randomSeed) {
  GameStateType otherwise = GameStateType::Title;
  if (LevelInterface* active = ActiveLevelInterface) {
    if (TakeProceedToNextLevel() && active->LevelIsLoaded()) {
      TransitionLevelOut(*active, transitionOutFromRetryDelay);
      co_return;
    }
    if (active->LevelIndex == index && !forceReload && active->IsInWantedMode()) co_return;
    if (active->IsArchiveLevel()) otherwise = GameStateType::Archive;
  }
  if (!WithIndex(AllLevelInterfaces(), index)) {  // after the last one
    GoToState(otherwise);
    co_return;
  }

  Ref<LevelInterface> level = GetLevelInterface(index);
  doTransitionIn = doTransitionIn && !forceReload && !level->LevelIsLoaded();
  if (level->IsManualUnlock() && !level->IsUnlockedOnLevelSelect()) {
    TheGame().AddGameStateToHistory(std::make_shared<Title_GameState>());
    GoToLevelSelectForLevel(*level);
    co_return;
  }

  Ref<Level> before = Active() ? ActiveLevelInterface->Level() : nullptr;
  Ref<Level> loaded;
  try {
    loaded = co_await level->LoadLevel(forceReload);
  } catch (const std::exception& error) { LogError(level->LevelId() + " can't be loaded: " + error.what()); }
  if (!loaded) {
    GoToState(otherwise);
    co_return;
  }
  if (loaded == before) co_return;

  ActiveLevelInterface = level;
  ReleaseLoadedAhead();
  level->SetActive(true);
  try {
    loaded->Init(randomSeed);
  } catch (const std::exception& error) {
    LogError(Content::Get().FileOf(level->ContentKey) + ", or a template that it uses, is damaged: " + error.what());
    GoToState(otherwise);
    co_return;
  }
  RuzirEdozDetails* day = TheGame().PlayedRuzirEdoz();
  level->SetReactToDailyCompleting(level->IsRuzirEdoz() && !(day && day->IsComplete()));
  OnLevelInitComplete(*level, doTransitionIn);
}

void LevelManager::OnLevelInitComplete(LevelInterface& level, bool doTransitionIn) {
  CrossfadeBackgrounds();
  level.SetInteractable(false);
  if (doTransitionIn && !level.CancelTransition) level.TransitionLevelIn();
  else {
    level.SetLocalPosition({});
    level.SetInteractable(true);
    m_startEvents = TheTweens.Call(0.1f, {this, &LevelManager::RaiseStartEvents}, {.on = &object()});
    level.QueueLevelMusic(false);
  }
  if (IsRecorded(level)) SaveSystem::data->SaveLevelData(level, "");
  LogInfo("Initialized Level: " + level.LevelId());
}

void LevelManager::RaiseStartEvents() {
  LevelInterface& level = *ActiveLevelInterface;
  Level* const content = level.Level();
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionIn>({.LevelInterface = &level});
  if (level.Level() == content) level.HasComeIn();  // neither restarted nor left
}

Task<> LevelManager::ResetLevel(bool showTransition) {
  RecordWin();
  int seed = ActiveLevelInterface->RandomSeed();
  CancelPendingSteps();
  ActiveLevelInterface->DestroyLevel();
  co_await StartLevel(levelIndex, showTransition, true, seed);
  if (!Active()) co_return;
  GameEventManager::AddGameEvent<GameEvent_LevelReset>({.LevelInterface = ActiveLevelInterface});
  if (Active()) ActiveLevelInterface->QueueLevelMusic(true);
}

void LevelManager::SetStartLevel(const std::string& levelScope) {
  if (DLCManager* expansions = TheGame().DLCManager) expansions->SetCurrentDLC(levelScope);
  levelIndex = SaveSystem::data->GetContinueIndex(levelScope);
}

// ---- Completing

void LevelManager::LevelComplete(LevelInterface& level, const std::string& solutionId) {
  Level* const content = level.Level();
  if (!content) return;
  content->LevelCompleted();
  GameEventManager::AddGameEvent<GameEvent_LevelCompleteEarly>({.LevelInterface = &level, .SolutionId = solutionId});
  if (level.Level() != content) return;  // restarted or left
  if (!level.ShowRetryMenu() && !level.Skipped()) TransitionLevelOut(level);
  if (ShuffleActive()) m_shuffledLevels.SetPlayed(level);
  Record(level, solutionId);
  if (!level.IsRuzirEdoz()) LoadNextAhead();
  GameEventManager::AddGameEvent<GameEvent_LevelComplete>({.LevelInterface = &level, .SolutionId = solutionId});
}

void LevelManager::Record(LevelInterface& level, const std::string& solutionId) {
  const bool isNew = !std::exchange(level.Level()->winIsRecorded, true);
  if (IsRecorded(level)) {
    SaveSystem::data->SaveLevelData(level, solutionId);
    // The player goes on there, also after closing the game now.
    if (!level.IsArchiveLevel() && !level.IsRuzirEdoz()) UnlockNextLevel();
    SaveSystem::SaveGame();
  }
  TheGame().RecordRuzirEdoz(solutionId);
  if (isNew) GameEventManager::AddGameEvent<GameEvent_LevelRecorded>({.LevelInterface = &level});
}

void LevelManager::RecordWin() {
  const Level* level = Active() ? ActiveLevelInterface->Level() : nullptr;
  if (!level || !level->conditionMet || level->winIsRecorded) return;
  Record(*ActiveLevelInterface, level->solvedSolutionId);
}

LevelInterface* LevelManager::NextLevelInterface() {
  const int index = GetNextLevelIndex();
  return WithIndex(AllLevelInterfaces(), index) ? GetLevelInterface(index) : nullptr;
}

bool LevelManager::LeadsToTitle() {
  return !ShuffleActive() && !ActiveLevelInterface->IsArchiveLevel() && !NextLevelInterface();
}

void LevelManager::UnlockNextLevel() {
  LevelInterface* next = NextLevelInterface();
  if (next && !next->IsManualUnlock() && !next->IsUnlocked()) SaveSystem::data->SaveLevelData(*next, "");
}

void LevelManager::UnlockUpTo(const LevelInterface& last) {
  for (LevelInterface* level : CatalogueOf(last)) {
    SaveSystem::data->SaveLevelData(*level, "");
    if (level == &last) break;
  }
  SaveSystem::data->UpdateLastPlayedLevel(last);
}

void LevelManager::LoadNextAhead() {
  LevelInterface* next = NextLevelInterface();
  if (!next || next->LevelIsLoaded() || next->IsManualUnlock()) return;
  m_loadedAhead = next;
  next->LoadAhead();
}

void LevelManager::ReleaseLoadedAhead() {
  LevelInterface* level = std::exchange(m_loadedAhead, nullptr);
  if (level && !level->LevelIsLoaded()) level->ReleaseAssetsAndDestroyLevel();
}

bool LevelManager::GameCompleteCheck() {
  LevelInterface* credits = Credits();
  bool isComplete = credits && credits->IsUnlocked();
  if (isComplete) GameEventManager::AddGameEvent<GameEvent_CampaignFinished>();
  if (DLCManager* expansions = TheGame().DLCManager) expansions->CheckDLCComplete();
  return isComplete;
}

void LevelManager::TransitionLevelOut(LevelInterface& level, float overrideDelay) {
  if (std::exchange(m_isLevelLeaving, true)) return;
  LevelInterface* next = NextLevelInterface();
  level.TransitionLevelOut(next && next->CancelTransition, next && next->TransitionSilently,
                           overrideDelay > 0 ? overrideDelay : transitionOutDelay,
                           {this, [this, level = Ref(&level)] { OnLevelCompleteTweenOutComplete(*level); }});
}

void LevelManager::OnLevelCompleteTweenOutComplete(LevelInterface& level) {
  m_isLevelLeaving = false;
  Level* const content = level.Level();
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionOutComplete>({.LevelInterface = &level});
  if (ActiveLevelInterface != &level || level.Level() != content) return;  // left or restarted
  if (level.IsRuzirEdoz()) {
    StopGame(true);
    TheGame().SetGameState<RuzirEdoz_GameState>(
        std::make_shared<RuzirEdoz_GameStateData>(false, level.ReactToDailyCompleting()));
  } else NextLevel();
}

void LevelManager::NextLevel() {
  Ref<LevelInterface> finished = ActiveLevelInterface;
  if (!TheGame().socialCaptureMode) levelIndex = GetNextLevelIndex();
  bool isSameAgain = finished && finished->LevelIndex == levelIndex;
  if (isSameAgain) {
    finished->ReleaseAssetsAndDestroyLevel();
    ActiveLevelInterface = nullptr;
  }
  StartLevel(levelIndex, true, false, -1);
  if (finished && !isSameAgain) finished->ReleaseAssetsAndDestroyLevel();
}

// ---- Leaving

void LevelManager::CancelPendingSteps() {
  TheTweens.Cancel(m_startEvents);
  m_isLevelLeaving = false;
}

void LevelManager::StopGame(bool resetGameplayCache) {
  if (!Active()) return;
  RecordWin();
  LevelInterface& level = *ActiveLevelInterface;
  GameEventManager::AddGameEvent<GameEvent_LevelStopped>({.LevelInterface = &level});
  if (IsRecorded(level)) {
    SaveSystem::data->SaveLevelData(level, "");
    SaveSystem::SaveGame();
  }
  if (resetGameplayCache) TheGame().ResetGameStateCache();
  CancelPendingSteps();
  TheGame().CancelReturnToLevel();
  TheTweens.CancelAll(level.object());
  TheTweens.Cancel(m_backgroundCrossfadeTween);
  level.ReleaseAssetsAndDestroyLevel();
  ReleaseLoadedAhead();
  ActiveLevelInterface = nullptr;
  levelIndex = 0;
}

void LevelManager::GoToState(GameStateType state) {
  StopGame(true);
  TheGame().SetGameState(state);
}

void LevelManager::GoToLevelSelectForLevel(const LevelInterface& level) {
  GoToState(level.IsDLCLevel()       ? GameStateType::DLCLevels
            : level.IsArchiveLevel() ? GameStateType::Archive
                                     : GameStateType::Levels);
}

// ---- Behind a menu

void LevelManager::OnHideLevel() { Camera::Main()->visibleLayers = LayerMask::Of({"UI"}); }

void LevelManager::OnShowLevel() {
  Camera::Main()->visibleLayers = LayerMask::All();
  TheGame().SetBackgroundColor(ActiveLevelInterface->ActiveBackgroundColor());
  GameEventManager::AddGameEvent<GameEvent_LevelResumed>({.LevelInterface = ActiveLevelInterface});
}

void LevelManager::CrossfadeBackgrounds() {
  if (!Active()) return;
  Color from = TheGame().BackgroundColor(), to = ActiveLevelInterface->ActiveBackgroundColor();
  if (to == Color{0, 0, 0, 0}) return;  // it has none of its own
  TheTweens.Cancel(m_backgroundCrossfadeTween);
  auto fade = [from, to](float part, float) { TheGame().SetBackgroundColor(Lerp(from, to, part)); };
  m_backgroundCrossfadeTween = TheTweens.Value(0, 1, crossfadeSpeed, {.onStep = {this, fade}, .on = &object()});
}
