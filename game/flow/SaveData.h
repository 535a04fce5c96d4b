#pragma once
#include "game/daily/RuzirEdozData.h"
#include "game/flow/LevelList.h"

// Everything that lasts: progress, found solutions and the player's settings. There is one, SaveSystem::data, which all
// parts read and change in place; SaveSystem::SaveGame writes it.
struct SaveData {
  static constexpr const char* kCampaign = "Campaign";  // the scope of the levels that belong to no expansion

  struct SolutionData {
    std::string solutionId;
    SAVED(solutionId)
  };

  struct LevelCompletionData {  // a level is unlocked when it has one
    std::string levelId;
    int numSolutions = 0;                 // of the level, when it was unlocked
    std::vector<SolutionData> solutions;  // the distinct ones found, in that order
    bool unlockedOnLevelSelect = false;   // the level select has shown it
    bool hintUsed = false;
    bool skipped = false;  // and never solved
    SAVED(levelId, numSolutions, solutions, unlockedOnLevelSelect, hintUsed, skipped)
  };

  struct LastPlayedLevel {
    std::string key;  // the scope: "Campaign" or an expansion's key
    std::string levelId;
    SAVED(key, levelId)
  };

  struct Prefs {            // a negative index is none chosen yet
    float musicVolume = 0;  // 0 to 1; a new save takes both from the mixer
    float sfxVolume = 0;
    int language = -1;  // an index, like the next ones
    bool vibration = true;
    int resolution = 0;
    int quality = 0;
    bool fullscreen = true;
    int sensitivity = -1;    // of the cursor
    bool tapToHold = false;  // a tap picks up, the next one puts down
    bool wiggleEffect = true;
    int titleThemeIndex = 0;
    bool showRetryMenu = true;
    bool colourblindMode = false;
    bool zoomEnabled = true;
    bool cursorAssist = true;
    bool batterySaver = false;
    bool notifications = true;
    bool quickSelect = true;
    bool vsync = true;
    SAVED(musicVolume, sfxVolume, language, vibration, resolution, quality, fullscreen, sensitivity, tapToHold,
          wiggleEffect, titleThemeIndex, showRetryMenu, colourblindMode, zoomEnabled, cursorAssist, batterySaver,
          notifications, quickSelect, vsync)
  };

  int guid = 0;               // tells two saves apart; 0 is none yet
  std::string saveTimestamp;  // of the last write, as the device writes date and time
  std::string version;        // of the game that wrote it
  RuzirEdozData ruzirEdozProgress;
  std::vector<LevelCompletionData> levelCompletionData;    // in the order of unlocking
  std::vector<LevelCompletionData> archiveCompletionData;  // of the archive's levels
  std::vector<std::string> installedDlc;                   // keys of the expansions that this save has met
  std::vector<LastPlayedLevel> lastPlayedLevels;
  bool newGamePlus = false;  // the campaign has been finished
  bool hasPromptedForReview = false;
  bool seenMultipleSolutionTutorial = false;
  bool seenDTStreakTutorial = false;
  bool seenDTAllBadgesEarnedPrompt = false;
  bool seenDTSelectorPrompt = false;
  bool seenColourAssistPrompt = false;
  Prefs playerPrefs;
  SAVED(guid, saveTimestamp, version, ruzirEdozProgress, levelCompletionData, archiveCompletionData, installedDlc,
        lastPlayedLevels, newGamePlus, hasPromptedForReview, seenMultipleSolutionTutorial, seenDTStreakTutorial,
        seenDTAllBadgesEarnedPrompt, seenDTSelectorPrompt, seenColourAssistPrompt, playerPrefs)

  bool isOnlyPart = false;  // of what the file held; the rest could not be read, and is not saved

  // ---- One level
  std::vector<LevelCompletionData>& GetCompletionDataList(const LevelInterface& level);
  LevelCompletionData* GetLevelCompletionData(const LevelInterface& level);  // null while it is locked
  bool LevelHasCompletionData(const LevelInterface& level) { return GetLevelCompletionData(level); }
  void CreateLevelCompletionData(const LevelInterface& level, std::vector<SolutionData> solutionData = {});
  static const SolutionData* GetLevelSolutionData(const LevelCompletionData& levelData, const std::string& solutionId);
  // Unlocks the level, or notes what became of it. Nothing is written yet.
  void SaveLevelData(const LevelInterface& level, const std::string& solutionId, bool forcePopulation = false);

  // ---- Many levels
  std::vector<LevelCompletionData> AllLevelCompletionData() const;
  std::vector<LevelCompletionData> GetLevelCompletionData(const LevelList& levels, bool excludeCredits) const;
  std::vector<LevelCompletionData> GetLevelCompletionData(const std::vector<int>& levelIndices,
                                                          bool excludeCredits) const;
  bool HasCampaignLevelCompletionData() const;
  void AddFirstLevelToCompletionData();
  void ResetLevelData();  // and writes the save
  int GetAllSolvedSolutionsCount() const;
  int GetLevelsCompletionPercentage(const LevelList& levels) const;
  bool HasCompletedRuzirEdoz() const { return ruzirEdozProgress.CompleteCount != 0; }

  // ---- Where to go on. An empty scope is the campaign.
  void UpdateLastPlayedLevel(const LevelInterface& level);
  LastPlayedLevel* GetLastPlayedLevelEntry(const std::string& key);
  int LastUnlockedLevelIndex(const std::string& levelScopeKey = "") const;
  int LastLevelPlayedIndex(const std::string& levelScopeKey = "");
  int GetContinueIndex(const std::string& levelScopeKey = "");
};
