#pragma once
#include "game/flow/Level.h"

class Label;
class LineRenderer;

// The card that opens a chapter: its title, its number, and a line that draws itself under the title.
class Chapter : public Level {
 public:
  int chapterNumber = 0;
  std::string chapterTitle;
  Ref<Label> chapterTitleText;
  Ref<Label> chapterDetails;                   // shows the number; a {0} in its own text stands for it
  Ref<LineRenderer> underline;                 // may be empty
  float lineDrawSpeed = 1;                     // seconds
  std::vector<Asset<AudioClip>> underlineSFX;  // one of them
  float underlineVolume = 1;

  SETTINGS(Level, chapterNumber, chapterTitle, chapterTitleText, chapterDetails, underline, lineDrawSpeed, underlineSFX,
           underlineVolume)

  void SetChapterText();
  void ChapterUnderline();  // once it has slid in
  void SetIconText();

 protected:
  void Started() override;

 private:
  void DrawLine(float length);
};
