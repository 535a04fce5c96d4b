#pragma once
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "game/flow/DLCDetails.h"

class LevelInterface;

// The expansions: which there are, which one the level select shows, and what each save has seen of them.
class DLCManager : public Component {
 public:
  static constexpr int startOrder = -10;

  std::vector<DLCDetails> DLCInfo;  // in the order of the catalogue
  SETTINGS(Component, DLCInfo)
  OPERATIONS(Component, DLCMenuSelected, ShowNotification)

  DLCDetails* CurrentDLC();  // null while none is current
  bool DLCActive() { return CurrentDLC(); }
  int GetCurrentDLCIndex() const { return m_currentDLCIndex; }  // -1 is none
  DLCDetails* GetDLCByKey(const std::string& dlcKey);
  int GetDLCIndex(const std::string& dlcKey) const;
  const DLCDetails* GetDLCByLevel(const LevelInterface& level) const;
  bool IsDLCLevel(const LevelInterface& level) const { return GetDLCByLevel(level); }
  LevelList GetAllDLCInterfaces() const;

  void SetCurrentDLC(const std::string& dlcKey);
  void DLCMenuSelected(const std::string& dlcKey);  // the player enters an expansion
  void InitDLCSaveData(const DLCDetails& dlc);      // unlocks its first level
  bool DLCHasSaveData(const DLCDetails& dlc) const;
  void CheckDLCComplete();  // raises the event of each complete one

  Awaitable<void> DLCLoaded() const { return m_loaded.Done(); }  // the menus know them all
  void ShowNotification(bool show) { m_showingNotification = show; }
  bool ShowDLCNotification() const { return m_showingNotification; }

 protected:
  void Created() override;

 private:
  Task<> SetUp();
  void CheckFirstInstallStatus(DLCDetails& dlc);
  void UnlockWhatIsPassed(const DLCDetails& dlc);
  void ShowNewest();

  int m_currentDLCIndex = -1;
  Completion<> m_loaded;
  bool m_showingNotification = false;
};
