#pragma once
#include "engine/content/LocalizedText.h"
#include "game/flow/Level.h"

// The card that opens a chapter.
class Chapter : public Level {
 public:
  int chapterNumber = 0;
  std::string chapterTitle;  // shown when there is no localised one
  LocalizedText localizedTitle;
  LocalizedText localizedChapterLabel;  // the usual word and number when left empty

  SETTINGS(Level, chapterNumber, chapterTitle, localizedTitle, localizedChapterLabel)
};
