/*
 * Looks after the list of expansions: which are new to the save, which one is current and which
 * are complete. Setting up waits for the save, then notes new expansions and fills gaps in their
 * progress, and last puts the newest on the title menu. Choosing one in the menu makes it current,
 * unlocks its first level if need be and switches the game state. Lookups hand out pointers into
 * DLCInfo, so these hold only while that list isn't resized.
 */
#include "game/flow/DLCManager.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Lists.h"
#include "game/menus/MenuManager.h"
#include "game/menus/TitleMenu.h"
#include "game/menus/levelselect/DLCLevelSelect.h"

REGISTER_COMPONENT(DLCManager)

// ---- Finding expansions

int DLCManager::GetDLCIndex(const std::string& dlcKey) const {
  for (std::size_t i = 0; i < DLCInfo.size(); ++i)
    if (DLCInfo[i].key == dlcKey) return static_cast<int>(i);
  return -1;
}

DLCDetails* DLCManager::GetDLCByKey(const std::string& dlcKey) {
  int index = GetDLCIndex(dlcKey);
  return index < 0 ? nullptr : &DLCInfo[index];
}

DLCDetails* DLCManager::CurrentDLC() { return m_currentDLCIndex < 0 ? nullptr : &DLCInfo[m_currentDLCIndex]; }

// Goes by the level's id, so the level passed in needn't be the very object in the list.
const DLCDetails* DLCManager::GetDLCByLevel(const LevelInterface& level) const {
  const std::string id = level.LevelId();
  for (const DLCDetails& dlc : DLCInfo)
    for (LevelInterface* own : dlc.levelInterfaces)
      if (own->LevelId() == id) return &dlc;
  return nullptr;
}

LevelList DLCManager::GetAllDLCInterfaces() const {
  LevelList all;
  for (const DLCDetails& dlc : DLCInfo) all.insert(all.end(), dlc.levelInterfaces.begin(), dlc.levelInterfaces.end());
  return all;
}

// ---- The start

void DLCManager::Created() { SetUp(); }

Task<> DLCManager::SetUp() {
  // Everything below reads or writes the save, so it runs only once that is loaded.
  co_await SaveSystem::DataLoaded();
  for (DLCDetails& dlc : DLCInfo)
    if (dlc.IsThere()) CheckFirstInstallStatus(dlc), UnlockWhatIsPassed(dlc);
  // Needs the first-install flags that the loop has just set.
  ShowNewest();
  m_loaded.Complete();
}

// Whoever has played before is met by the title of what is new.
void DLCManager::ShowNewest() {
  // The first new one in list order wins when several are new.
  const auto newest = std::ranges::find_if(DLCInfo, &DLCDetails::IsFirstInstall);
  if (newest == DLCInfo.end() || GameManager::Instance()->IsFirstPlay()) return;
  const MenuManager* menus = MenuManager::Instance();
  if (auto* title = menus ? menus->GetMenu<TitleMenu>() : nullptr) title->SetTitleThemeIndexPref(newest->key);
}

void DLCManager::CheckFirstInstallStatus(DLCDetails& dlc) {
  std::vector<std::string>& installed = SaveSystem::data->installedDlc;
  if (Helpers::Contains(installed, dlc.key)) return;
  // Noted in the save's list, so a run that loads this entry no longer takes the expansion for
  // new; the flag itself isn't part of the RECORD.
  installed.push_back(dlc.key);
  dlc.IsFirstInstall = true;
}

// A level may have come between others since they were played.
void DLCManager::UnlockWhatIsPassed(const DLCDetails& dlc) {
  // With levels A, B, C, D and C as the last unlocked, a locked B gets a record, the loop ends at
  // C and D stays as it is. With none unlocked nothing is changed.
  const LevelInterface* last = dlc.CompletionInfo().LastUnlockedLevel();
  for (LevelInterface* level : dlc.levelInterfaces) {
    if (!last || level == last) break;
    if (!level->IsUnlocked()) SaveSystem::data->CreateLevelCompletionData(*level);
  }
}

// ---- The present one

void DLCManager::SetCurrentDLC(const std::string& dlcKey) {
  const int index = GetDLCIndex(dlcKey);
  // An unknown key leaves the current expansion alone, since the exchange isn't reached; the same
  // key again spares the menu a refresh.
  if (index < 0 || std::exchange(m_currentDLCIndex, index) == index) return;
  const MenuManager* menus = MenuManager::Instance();
  if (auto* menu = menus ? menus->GetMenu<DLCLevelSelect>() : nullptr) menu->Refresh();
}

void DLCManager::DLCMenuSelected(const std::string& dlcKey) {
  DLCDetails* dlc = GetDLCByKey(dlcKey);
  if (!dlc) return LogWarning("there is no expansion \"" + dlcKey + "\"");
  // Comes before the change of state, so that the new state already finds the chosen expansion as
  // the current one.
  SetCurrentDLC(dlcKey);
  if (!DLCHasSaveData(*dlc)) InitDLCSaveData(*dlc);
  m_showingNotification = false;
  GameManager::Instance()->SetGameState<DLCLevels_GameState>();
}

// The first level stands for the whole expansion: while it is locked, the expansion counts as not
// begun.
bool DLCManager::DLCHasSaveData(const DLCDetails& dlc) const {
  return !dlc.levelInterfaces.empty() && dlc.levelInterfaces.front()->IsUnlocked();
}

void DLCManager::InitDLCSaveData(const DLCDetails& dlc) {
  if (SaveSystem::HasData() && !dlc.levelInterfaces.empty())
    SaveSystem::data->CreateLevelCompletionData(*dlc.levelInterfaces.front());
}

// Raises one event for each complete expansion; listeners run inside this call and get a pointer
// into DLCInfo, so they mustn't resize the list.
void DLCManager::CheckDLCComplete() {
  for (const DLCDetails& dlc : DLCInfo)
    if (dlc.IsComplete()) GameEventManager::AddGameEvent<GameEvent_DLCFinished>({.DLC = &dlc});
}
