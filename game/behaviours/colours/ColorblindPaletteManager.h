#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;

// Shows things in colours that are easier to tell apart, for as long as the player has the colour-blind setting on:
// pictures that were also drawn in clear inks in those, and tinted ones that are registered with it in another tint.
class ColorblindPaletteManager : public Component {
 public:
  struct ColorMapping {
    Color fromColor, toColor;  // a toColor that something else has by itself would be exchanged, too
    RECORD(fromColor, toColor)
  };
  std::vector<ColorMapping> colorMappings;
  std::vector<Ref<SpriteRenderer>> watchedRenderers;
  SETTINGS(Component, colorMappings, watchedRenderers)

  static ColorblindPaletteManager* Instance();  // null while the scene has none
  void RegisterObject(SpriteRenderer* spriteRenderer);

 protected:
  void Update() override;
  void Disabled() override;

 private:
  void DoColorMap(bool revert);
  const ColorMapping* GetColorMap(Color color, bool revert) const;
};
