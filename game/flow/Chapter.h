#pragma once
#include "engine/content/LocalizedText.h"
#include "game/flow/Level.h"

class Label;
class LineRenderer;

// The card that opens a chapter: its title, its number, and a line that draws itself under the title.
class Chapter : public Level {
 public:
  int chapterNumber = 0;
  std::string chapterTitle;  // shown when there is no localised one
  LocalizedText localizedTitle;
  LocalizedText localizedChapterLabel;  // the usual word and number when left empty
  Ref<Label> chapterTitleText;
  Ref<Label> chapterDetails;                   // shows the word and number; a {0} in its own text stands for the number
  Ref<LineRenderer> underline;                 // may be empty
  float lineDrawSpeed = 1;                     // seconds
  std::vector<Asset<AudioClip>> underlineSFX;  // one of them
  float underlineVolume = 1;

  SETTINGS(Level, chapterNumber, chapterTitle, localizedTitle, localizedChapterLabel, chapterTitleText, chapterDetails,
           underline, lineDrawSpeed, underlineSFX, underlineVolume)
  OPERATIONS(Level, SetIconText)

  void SetChapterText();
  void ChapterUnderline();  // once it has slid in
  void SetIconText();       // on a small picture of the card

 protected:
  void Started() override;
};
