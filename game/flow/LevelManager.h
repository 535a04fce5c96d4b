#pragma once
#include <map>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/core/Tweens.h"
#include "game/events/GameEvents.h"
#include "game/flow/GameState.h"
#include "game/flow/ShuffledLevels.h"

class AudioClip;
class ColorSchemesData;

// For whoever counts: once in each run that is solved or skipped, also when its closing scenes are cut short.
struct GameEvent_LevelRecorded : Level_GameEvent {};

// Knows all levels and runs one: starts, restarts, completes and stops it, and decides what comes next.
class LevelManager : public Component {
 public:
  static constexpr int startOrder = -10;

  LevelList LevelInterfaces;                  // the campaign: levels, chapter cards and credits, in order
  Ref<ColorSchemesData> ColorSchemes;         // for levels that are rearranged
  float transitionInDelay = 0.5f;             // seconds before a level slides in
  float transitionOutDelay = 1.5f;            // before a completed one slides out
  float transitionOutFromRetryDelay = 0.25f;  // the same after the retry screen or a skip
  float transitionSpeed = 0.8f;               // seconds of a slide
  float transitionOvershoot = 0.6f;
  float crossfadeSpeed = 0.6f;                    // seconds in which the background changes
  float offscreenMargin = 1;                      // how far off screen slides begin and end, in half screen heights
  std::vector<Asset<AudioClip>> transitionInSfx;  // one of them at each slide
  std::vector<Asset<AudioClip>> transitionOutSfx;

  SETTINGS(Component, LevelInterfaces, ColorSchemes, transitionInDelay, transitionOutDelay, transitionOutFromRetryDelay,
           transitionSpeed, transitionOvershoot, crossfadeSpeed, offscreenMargin, transitionInSfx, transitionOutSfx)

  // ---- The running level
  Ref<LevelInterface> ActiveLevelInterface;  // empty while none runs
  int levelIndex = 0;                        // what a start of level 0 means
  int RandomSeed = 0;                        // of the last start; -1 is none

  bool Active() const { return ActiveLevelInterface; }
  bool ShowMainMenu() const;
  bool RetryMenuActive() const;
  bool LeadsToTitle();  // after the running level: it is the last one
  bool CurrentlyInColourblindMode() const;
  bool IsDLCGamePlay() const;
  bool ShuffleActive() const;

  Task<> StartLevel(int startLevelIndex, bool showTransition, bool forceReload, int randomSeed);
  void LevelComplete(LevelInterface& level, const std::string& solutionId);  // no solution: it is skipped
  void RecordWin();  // what is won counts, also when it is left before its closing scenes are over
  void TransitionLevelOut(LevelInterface& level, float overrideDelay = 0);
  void NextLevel();
  Task<> ResetLevel(bool showTransition);  // the same arrangement anew
  void StopGame(bool resetGameplayCache);
  void GoToState(GameStateType state);
  void GoToLevelSelectForLevel(const LevelInterface& level);
  void SetStartLevel(const std::string& levelScope);  // where the player left off in the campaign or an expansion
  bool GameCompleteCheck();                           // whether the credits are unlocked; raises the events of it
  void UnlockUpTo(const LevelInterface& last);        // as if the player had come that far

  // ---- Finding levels. Lists hold the entries' templates; what runs is a copy.
  int LevelCount() const { return static_cast<int>(LevelInterfaces.size()); }
  LevelInterface* GetLevelInterface(int index);  // the copy, made when first asked for; null when there is none
  LevelInterface* GetLevelInterface(const std::string& id);
  LevelList AllLevelInterfaces() const;                             // every level that the game knows, each once
  const LevelList& CatalogueOf(const LevelInterface& level) const;  // its expansion's, the days' or the campaign's
  LevelList LevelInterfacesWith(const std::vector<int>& indices) const;
  LevelList GetAvailableLevelInterfaces(bool unlockedOnly) const;
  LevelList GetAllChapterInterfaces() const;
  LevelInterface* GetChapterByIndex(int chapterIndex) const;
  LevelInterface* Credits() const;
  int GetNextLevelIndex();
  int GetShuffledLevelIndex(bool isShuffleInit);

  // ---- Behind a menu
  void OnHideLevel();
  void OnShowLevel();
  void CrossfadeBackgrounds();

 private:
  Task<> SetActiveLevel(int index, bool doTransitionIn, bool forceReload, int randomSeed);
  void OnLevelInitComplete(LevelInterface& level, bool doTransitionIn);
  void RaiseStartEvents();
  void Record(LevelInterface& level, const std::string& solutionId);
  LevelInterface* NextLevelInterface();  // null after the last one
  void UnlockNextLevel();
  void LoadNextAhead();
  void ReleaseLoadedAhead();
  void OnLevelCompleteTweenOutComplete(LevelInterface& level);
  void CancelPendingSteps();

  std::map<int, Ref<LevelInterface>> m_instantiatedInterfacesByIndex;
  Ref<LevelInterface> m_loadedAhead;  // for when the running level has left
  ShuffledLevels m_shuffledLevels;
  bool m_isLevelLeaving = false;  // a slide-out is pending
  TweenId m_startEvents = 0;      // of a level that is shown without a slide
  TweenId m_backgroundCrossfadeTween = 0;
};
