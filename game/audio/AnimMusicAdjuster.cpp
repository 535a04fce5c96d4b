#include "game/audio/AnimMusicAdjuster.h"

#include <algorithm>

#include "game/audio/AudioManager.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"

REGISTER_COMPONENT(AnimMusicAdjuster)

void AnimMusicAdjuster::AdjustMusicVolume(float volume) {
  const bool ends = volume <= 0;
  GameManager::Instance()->audio->music->FadeMusic(std::max(volume, 0.0f), adjustmentSpeed, ends, ends, nullptr);
}
