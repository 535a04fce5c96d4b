#pragma once
#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/core/Tweens.h"
#include "engine/maths/DateTime.h"
#include "game/flow/GameStates.h"

class ArchiveManager;
class AudioManager;
class DLCManager;
class HintManager;
class LevelManager;
class MenuManager;
class MobileLicenseManager;
class RuzirEdozManager;
class ZoomManager;
struct GameEventData;

// Runs the game in "MainScene": starts it, changes its state, pauses and resumes it, and leads to the other managers.
class GameManager : public Component {
 public:
  static constexpr int startOrder = -20;  // it loads the save, which others read when they start
  static GameManager* Instance();         // null while there is none

  ::GameStateType StartGameState = ::GameStateType::None;  // the first one; None is the intro
  Ref<LevelManager> levelManager;
  Ref<MenuManager> menuManager;
  Ref<AudioManager> audio;
  Ref<::RuzirEdozManager> RuzirEdozManager;
  Ref<::HintManager> HintManager;
  Ref<::DLCManager> DLCManager;
  Ref<::ArchiveManager> ArchiveManager;
  Ref<::ZoomManager> ZoomManager;
  bool socialCaptureMode = false;  // each level is followed by itself

  SETTINGS(Component, StartGameState, levelManager, menuManager, audio, RuzirEdozManager, HintManager, DLCManager,
           ArchiveManager, ZoomManager, socialCaptureMode)
  OPERATIONS(Component, Back, ResumeGame, QuitGame)

  Ref<::MobileLicenseManager> MobileLicenseManager;  // lives across scenes; found when this one is created

  // ---- States
  std::shared_ptr<::GameState> GameState;  // the current one; none before the start
  bool IsTransitioning = false;            // from an accepted change until its delay is over; others are refused
  bool IsPlayingState() const;
  Gameplay_GameState* GameplayState() const { return m_cachedGameplayState.get(); }  // the last play state, or null

  // Play that is requested without data goes on with that of the last play state.
  template <class State>
  void SetGameState(std::shared_ptr<GameStateData> stateData = nullptr, bool forceReload = false) {
    ChangeState(std::make_shared<State>(), std::move(stateData), forceReload);
  }
  void SetGameState(::GameStateType type, std::shared_ptr<GameStateData> stateData = nullptr, bool forceReload = false);
  void Back();  // to the state before this one
  ::GameState* GetPreviousState(::GameStateType prevOfType = ::GameStateType::None) const;  // None: of any type
  void AddGameStateToHistory(std::shared_ptr<::GameState> state);
  void ResetGameStateCache() { m_cachedGameplayState = nullptr; }
  void CancelReturnToLevel();  // which has been left before the change of state was over

  // ---- Play
  bool Paused() const { return m_isPaused; }
  void Pause(bool pause);
  void ResumeGame();  // the level that a menu covers
  Task<> ResetLevel();
  bool SaveGame();
  void QuitGame();
  void HardReboot();
  bool IsFirstPlay() const;

  // ---- The daily puzzle
  DateTime ActiveRuzirEdozDate() const;  // today, unless the player has picked another day
  DateTime DailyDate() const { return ActiveRuzirEdozDate(); }
  std::string DailyDateString() const { return ActiveRuzirEdozDate().Text(); }
  int DailyTime() const;  // seconds since midnight, whatever day is picked
  int DailyRandomSeed() const { return GameState->RandomSeed(); }
  int RuzirEdozCompleteCount() const;
  bool IsRuzirEdozComplete() const;
  bool IsRuzirEdozAvailable() const;
  bool ShowRuzirEdozNotification() const;
  RuzirEdozDetails* RuzirEdoz() const;        // today's record, or null
  RuzirEdozDetails* PlayedRuzirEdoz() const;  // of the day that is played, also after midnight
  void OnRuzirEdozOpened(const std::string& dateString);
  void RecordRuzirEdoz(const std::string& solutionId);  // of the running level, if it is a daily puzzle

  // ---- The camera's background. Fully clear black is no colour and changes nothing.
  Color BackgroundColor() const;
  void SetBackgroundColor(Color color);

  void ApplyDisplaySettings();  // of the save

 protected:
  void Created() override;
  void Started() override;
  void Update() override;
  void FocusChanged(bool hasFocus) override;
  void Suspended(bool isSuspended) override;
  void Quitting() override;

 private:
  void Init();
  void InitRuzirEdoz();
  void FollowDisplay();
  void ChangeState(std::shared_ptr<::GameState> state, std::shared_ptr<GameStateData> stateData, bool forceReload);
  float DelayOf(const GameStateData* stateData) const;
  Task<> ShowState(bool forceReload);
  void SaveBeforeTheEnd();  // which the player may not see coming

  std::vector<std::shared_ptr<::GameState>> m_gameStateHistory;
  TweenId m_showState = 0;  // the end of a change of state
  std::shared_ptr<Gameplay_GameState> m_cachedGameplayState;
  bool m_isPaused = false;
  bool m_unpauseOnFocus = false;
};

// For the many who ask the running game.
inline GameManager& TheGame() { return *GameManager::Instance(); }
LevelManager& TheLevels();
