/*
 * Picks picture and lids by how far the pendulum is off the song's beat, and hides the head once
 * it is too fast.
 */
#include "game/levels/piano_practice/SuffersNoise.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/piano_practice/Wand_RotateObject.h"

REGISTER_COMPONENT(SuffersNoise)

void SuffersNoise::LateUpdate() {
  constexpr float kBearable = 0.3f;  // octaves between the two beats
  const float ahead = std::log2(pendulum->CurrentBPM() / pendulum->SongBPM) / kBearable;
  // Too slow is still bearable: capped at 0.99, it picks the last lids, even at a BPM of 0, where
  // log2 gives minus infinity.
  const float off = ahead > 0 ? ahead : std::min(-ahead, 0.99f);
  const bool isBearable = off < 1;
  object().Need<SpriteRenderer>().sprite = isBearable ? listens : suffers;
  head->SetActive(isBearable);
  if (isBearable) lids->sprite = lidsFromShut[static_cast<std::size_t>(off * static_cast<float>(lidsFromShut.size()))];
}
