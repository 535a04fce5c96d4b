#pragma once
#include "game/levels/next_please/TrimPlantRandomizerData.h"

class SpriteRenderer;

// The pot with a face that somebody at the barber's is.
class PotHead : public Component {
 public:
  Ref<SpriteRenderer> PotRenderer;
  Ref<SpriteRenderer> PotShadowRenderer;   // hidden until a day has made them somebody; as all others, may be empty
  Ref<SpriteRenderer> PotPatternRenderer;  // likewise
  Ref<SceneObject> Face;                   // has a picture below it for each look
  Ref<SpriteRenderer> Hat;
  SETTINGS(Component, PotRenderer, PotShadowRenderer, PotPatternRenderer, Face, Hat)

  void CreatePot(const TrimPlantRandomizerData& data, int pot, const Asset<Sprite>& pattern, Color color,
                 Color patternColor);
};
