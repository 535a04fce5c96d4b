#pragma once
#include "engine/content/Content.h"
#include "engine/core/Callback.h"
#include "engine/core/Task.h"
#include "engine/maths/DateTime.h"
#include "game/flow/ChapterDetails.h"
#include "game/flow/LevelList.h"
#include "game/flow/LevelType.h"
#include "game/flow/SaveData.h"

class AudioClip;
class Interlude;
class Level;
class LevelObject;
class LevelTransition;
class ObjectController;
class Sprite;
struct DLCDetails;
struct GameEventData;

// A level's entry in the catalogue, and the handle of the level while it runs. What it tells holds without content too.
// LevelList.cpp reads the catalogue, LevelsCompletionInfo.cpp the progress, and LevelTransition moves the level.
class LevelInterface : public Component {
 public:
  Color BackgroundColor{0, 0, 0, 0};  // that of its chapter, unless it says another
  Template PreLoadTemplate;           // the content, in place of ContentKey
  std::string ContentKey;             // in a catalogue: levels/ and its name, unless it says otherwise
  ::LevelType LevelType = ::LevelType::Puzzle;
  int LevelIndex = -1;  // the campaign goes on at the next one; left out, it is one more than that of the entry before
  int SolutionCount = -1;  // of distinct solutions; left out of a catalogue it is 1, but none for chapters and credits
  bool IsCredits = false;
  bool IsArchived = false;           // a past seasonal level, whose progress has a list of its own
  std::vector<DateTime> DailyDates;  // on which it is the daily puzzle
  bool IsRandomizable = false;       // a seed can rearrange it, so it can be a daily puzzle
  bool HasColourblindMode = false;
  std::string ColourblindContentKey;
  bool CancelTransition = false;  // shown without sliding in; the level before it vanishes
  bool TransitionSilently = false;
  bool CompleteSilently = false;  // no sound, no stars, no retry screen
  bool PreventRetryMenu = false;
  bool KeepScore = false;  // as in its Level
  int MaxScore = 0;
  std::string LockedIcon, UnlockedIcon;  // of the level's own pictures, or shared ones
  int NumStarsReqToUnlock = 0;           // above 0 the player unlocks it on the level select
  ::ChapterDetails ChapterDetails;       // of a chapter card

  SETTINGS(Component, BackgroundColor, PreLoadTemplate, ContentKey, LevelType, LevelIndex, SolutionCount, IsCredits,
           IsArchived, DailyDates, IsRandomizable, HasColourblindMode, ColourblindContentKey, CancelTransition,
           TransitionSilently, CompleteSilently, PreventRetryMenu, KeepScore, MaxScore, LockedIcon, UnlockedIcon,
           NumStarsReqToUnlock, ChapterDetails)

  static LevelInterface* Active();  // the running level; null while none runs

  // ---- What it is
  std::string LevelId() const;                           // its object's name; the key of its progress
  std::string FileName() const;                          // of its content, without the folder
  Asset<Sprite> Picture(const std::string& name) const;  // its own of that name, or a shared one; null for ""
  bool HasPicture(const std::string& name) const;
  bool IsChapter() const { return LevelType == ::LevelType::Chapter; }
  bool IsHolidayDaily() const { return !DailyDates.empty(); }
  bool IsTodaysHolidayDaily(DateTime day) const;
  bool IsRuzirEdoz() const;  // a daily puzzle; while loaded, only when it was started as one
  bool IsArchiveLevel() const;
  bool IsDLCLevel() const { return DLCDetails(); }
  bool IsCampaignLevel() const;
  bool IsManualUnlock() const { return NumStarsReqToUnlock > 0; }
  const ::DLCDetails* DLCDetails() const;  // of the expansion that lists it, or null

  // ---- How far the player has come with it
  SaveData::LevelCompletionData* GetLevelCompletionData() const;  // null while it is locked
  bool IsUnlocked() const { return GetLevelCompletionData(); }
  bool IsUnlockedOnLevelSelect() const;
  int SolutionsFoundCount() const;  // of a running daily puzzle, those found that day
  int NumSolutionsFound() const { return SolutionsFoundCount(); }
  bool AllSolutionsFound() const;
  bool HintUsed() const;
  int ChapterCompletionPercentage() const;

  // ---- The running level
  ::Level* Level() const { return m_level; }  // null while its content is not loaded
  bool LevelIsLoaded() const { return m_level; }
  SceneObject* LevelTransform() const;
  bool interactable() const;     // the hand may act on it
  bool IsTransitioning() const;  // from the start of a slide's delay, until all have heard of its end
  bool TransitionInCompleted() const;
  bool Resettable() const { return LevelIsLoaded() && !IsTransitioning(); }
  bool Completed() const;
  bool Solved() const;
  bool Skipped() const;
  bool SkippedUnsolved() const { return Skipped() && SolutionsFoundCount() == 0; }
  bool DoCompleteSilently() const;
  bool DoPreventRetryMenu() const;
  bool ShowRetryMenu() const;  // its end offers to play it again
  bool ShowMainMenu() const { return !Completed() && !IsChapter(); }
  bool Skippable() const;
  bool AllowPause() const;
  bool HintAvailable() const;
  bool IsInColourblindMode() const;
  bool IsInWantedMode() const;                                              // as the player's setting says
  bool ReactToDailyCompleting() const { return m_reactToDailyCompleting; }  // its end may complete the day
  void SetReactToDailyCompleting(bool react) { m_reactToDailyCompleting = react; }

  // What its Level says, or nothing.
  std::vector<Asset<Sprite>> HintImages() const;  // the level's own, or those of pages/ with its file's name
  std::vector<Ref<Interlude>> interludes() const;
  bool InterludesComplete() const;
  int RandomSeed() const;  // -1 when it was not rearranged
  Color ActiveBackgroundColor() const;
  const std::vector<Ref<LevelObject>>& allLevelObjects() const;
  int LevelObjectsCount() const { return static_cast<int>(allLevelObjects().size()); }
  int GetPlacedObjectsCount() const;
  int GetRemainingObjectsCount() const { return LevelObjectsCount() - GetPlacedObjectsCount(); }
  int score() const;

  // ---- Its content
  Task<Ref<::Level>> LoadLevel(bool forceReload);
  Task<> LoadAhead();                        // all but the level itself, while another one is still seen
  void DestroyLevel();                       // keeps the template, for a restart
  void ReleaseAssetsAndDestroyLevel();       // at its end
  Task<bool> LevelAddressableAssetExists();  // whether ContentKey leads to any

  void SetActive(bool active);
  void SetInteractable(bool interactable);
  void SetLocalPosition(Vec3 position);
  void RegisterObjectController(ObjectController& controller);
  void SetupLevelObjects(const std::vector<Ref<LevelObject>>& levelObjects, bool clear, bool sortObjects);
  void CompleteLevel();  // once its interludes are over

  // ---- Sliding in and out, as the level manager's settings and the level's own say
  void TransitionLevelIn();
  void TransitionLevelOut(bool vanish, bool silently, float delay, Callback<> onTweenComplete);
  void HasComeIn();             // tells everybody, and gives back a hand that the level before has kept hidden
  void PauseTransitionTween();  // holds a slide that waits or runs
  void ResumeTransitionTween();
  Task<> QueueLevelMusic(bool fromStart);  // fromStart: its first song begins anew

 private:
  bool WantsColourblindMode() const;
  Task<const SceneObject*> LoadTemplate();
  void ReleaseAddressable();

  void ListenToLevelEvents(bool listen);
  void CheckWinCondition(GameEventData& data);
  void HintTaken(GameEventData& data);
  void DoChapterIntro(GameEventData& data);
  void ChapterReset(GameEventData& data);

  Ref<::Level> m_level;
  Ref<LevelTransition> m_transition;  // on its content
  HeldTemplate m_loadedAddressable;   // what was loaded by key, kept for a restart
  std::string m_loadedAddressableKey;
  bool m_reactToDailyCompleting = false;
  int m_timesHandWasHidden = 0;  // when its content was made
};

std::string LevelIdOf(const SceneObject& object);  // its name without what marks entries and copies
