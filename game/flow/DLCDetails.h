#pragma once
#include <string>

#include "engine/content/LocalizedText.h"
#include "engine/core/Settings.h"
#include "game/flow/LevelList.h"

class LevelsCompletionInfo;

// An expansion: a set of levels of its own.
struct DLCDetails {
  std::string key;   // also of its menu themes and of its progress in the save
  std::string name;  // shown when there is no localised one
  LocalizedText localizedName;
  LevelList levelInterfaces;
  RECORD(key, name, localizedName, levelInterfaces)

  bool IsFirstInstall = false;  // the save has met it in this run for the first time

  bool IsThere() const { return !levelInterfaces.empty(); }  // else its content is missing or damaged
  std::string GetLocalizedName() const { return localizedName.IsEmpty() ? name : localizedName.Text(); }
  LevelsCompletionInfo CompletionInfo() const;
  bool IsComplete() const;              // all its levels are unlocked
  std::string GetStartLevelId() const;  // empty when it has no levels
};
