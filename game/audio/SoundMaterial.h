#pragma once
#include "engine/audio/AudioClip.h"

class ContentValue;

// What a thing is made of, as content names it: "wood" has the sounds wood_up_1 to 3 and wood_1 to 3.
struct SoundMaterial {
  std::vector<Asset<AudioClip>> taken, touched;  // when it comes to lie, or is knocked; one of them
};
void Read(const ContentValue& from, SoundMaterial& material);
