#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Sprite;

// One look of a menu: its object holds the pictures, and shows while the theme is chosen.
class MenuTheme : public Component {
 public:
  INNER_ENUM(ThemeType, Campaign, DLC1, DLC2)

  ThemeType themeType = ThemeType::Campaign;
  Asset<AudioClip> musicClip;  // in place of the menu's own; may be empty
  Color backgroundColor;
  Color normalColor, highlightedColor, selectedColor, pressedColor, disabledColor;  // of buttons
  std::vector<Asset<Sprite>> buttons;  // what these are drawn as, one after the other; empty leaves them as they are
  SETTINGS(Component, themeType, musicClip, backgroundColor, normalColor, highlightedColor, selectedColor, pressedColor,
           disabledColor, buttons)

  std::string Key() const;   // "Campaign", or the key of an expansion
  bool IsAvailable() const;  // the game has that expansion, with its levels
  bool HasMusic() const { return musicClip != nullptr; }
  void Prepare() const;  // begins to read its pictures, which may soon show
};
