#pragma once
#include <string>

#include "engine/core/Settings.h"
#include "game/flow/LevelList.h"

class LevelsCompletionInfo;

// An expansion: a set of levels of its own.
struct DLCDetails {
  std::string key;   // also of its menu themes and of its progress in the save
  std::string name;  // shown when there is no localised one
  LevelList levelInterfaces;
  RECORD(key, name, levelInterfaces)

  bool IsFirstInstall = false;  // the save has met it in this run for the first time

  const std::string& GetLocalizedName() const { return name; }
  LevelsCompletionInfo CompletionInfo() const;
  bool IsComplete() const;              // all its levels are unlocked
  std::string GetStartLevelId() const;  // empty when it has no levels
};
