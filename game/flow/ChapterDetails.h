#pragma once
#include <string>
#include <vector>

#include "engine/core/Settings.h"

class LevelsCompletionInfo;

// A chapter of the campaign, as its card and the level select show it.
struct ChapterDetails {
  int chapterNumber = 0;
  std::string chapterTitle;
  std::vector<int> levelIndicesInChapter;
  RECORD(chapterNumber, chapterTitle, levelIndicesInChapter)

  LevelsCompletionInfo CompletionInfo() const;
};
