#pragma once
#include <string>
#include <vector>

#include "engine/content/LocalizedText.h"
#include "engine/core/Settings.h"

class LevelsCompletionInfo;

// A chapter of the campaign, as its card and the level select show it.
struct ChapterDetails {
  int chapterNumber = 0;
  std::string chapterTitle;  // shown when there is no localised one
  LocalizedText localizedTitle;
  LocalizedText localizedChapterLabel;  // the word and number beside it; the usual one when left empty
  std::vector<int> levelIndicesInChapter;
  RECORD(chapterNumber, chapterTitle, localizedTitle, localizedChapterLabel, levelIndicesInChapter)

  LevelsCompletionInfo CompletionInfo() const;
};
