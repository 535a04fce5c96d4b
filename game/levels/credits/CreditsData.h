#pragma once
#include "engine/core/Component.h"

// What scrolls at the end of the credits, and how it looks. A line is a title if it has no small letters. Words with
// an underscore are keys of the texts "Credits". <IMAGE:wool,RIGHT,1.5,0> puts the picture that is called so beside its
// line: at its LEFT or RIGHT end, or in the CENTER, and so many units from there.
class CreditsData : public Component {
 public:
  float ScrollSongSectionEnd = 222;  // seconds since the level became active, at which the scroll ends
  float ExitDelay = 2;               // seconds from there to the end of the section
  float TitleFontSize = 3, TextFontSize = 4;
  Color TitleColor = Color::Hex(0xffeb04), TextColor;
  std::vector<std::string> TextAsset;             // its lines
  std::string ScrollEndAnimTriggerName = "Play";  // of the animator that scrolls along
  SETTINGS(Component, ScrollSongSectionEnd, ExitDelay, TitleFontSize, TextFontSize, TitleColor, TextColor, TextAsset,
           ScrollEndAnimTriggerName)

  std::string MarkUp(const std::string& line) const;  // as a Label wants it, in the player's language
};

namespace CreditsImages {
ENUM(Justifiy, CENTER, LEFT, RIGHT)
struct Token {
  std::string name;
  Justifiy justify = Justifiy::CENTER;
  Vec2 offset;
};
// Takes them out of the line. The first that can't be read is logged and ends it: false.
bool TryParse(std::string& line, std::vector<Token>& tokens);
}  // namespace CreditsImages
