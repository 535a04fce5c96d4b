#include "game/levels/gramophone/SeenSong.h"

#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/levels/gramophone/RecordPlayer.h"

REGISTER_COMPONENT(SeenSong)

void SeenSong::Update() {
  const bool jumpsBack = std::exchange(m_jumps, player->jumps) != player->jumps;
  for (SceneObject* note : object().Children()) {
    note->SetActive(!player->needleLifted && !player->IsSolved);
    if (jumpsBack) note->Need<Animator>().Play("Floats");
  }
  if (jumpsBack) scratch->Play("Jumps");
  constexpr float quietest = 0.3f, loudest = 1.9f, tooLoud = 1.12f;
  const float loudness = player->Loudness();
  const float size = loudness < 1 ? Lerp(quietest, 1, loudness) : Lerp(1, loudest, loudness - 1);
  object().SetLocalScale({size, size, 1});
  for (Animator* it : shaken) it->SetBool("Loud", loudness > tooLoud && !player->needleLifted && !player->IsSolved);
}
