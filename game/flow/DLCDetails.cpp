/*
 * Works out an expansion's progress and first level from its level list at each call; without
 * levels it is never complete.
 */
#include "game/flow/DLCDetails.h"

#include "game/flow/LevelInterface.h"
#include "game/flow/LevelsCompletionInfo.h"

LevelsCompletionInfo DLCDetails::CompletionInfo() const { return LevelsCompletionInfo(levelInterfaces); }
bool DLCDetails::IsComplete() const { return IsThere() && CompletionInfo().IsFullyUnlocked(); }
std::string DLCDetails::GetStartLevelId() const {
  return levelInterfaces.empty() ? "" : levelInterfaces.front()->LevelId();
}
