#include "game/levels/gramophone/SeenSong.h"

#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/levels/gramophone/RecordPlayer.h"
#include "game/mechanics/turning/Knob.h"

REGISTER_COMPONENT(SeenSong)

void SeenSong::Update() {
  const bool jumpsBack = std::exchange(m_jumps, player->jumps) != player->jumps;
  for (SceneObject* note : object().Children()) {
    note->SetActive(!player->needleLifted && !player->IsSolved);
    if (jumpsBack) note->Need<Animator>().Play("Floats");
  }
  if (jumpsBack) scratch->Play("Jumps");
  constexpr float quietest = 0.3f, quiet = 0.65f, loudest = 1.9f, speed = 12;
  const float loudness = player->Loudness();
  const bool isRight = player->rightKnob->KnobInSuccessRange(), isTooLoud = !isRight && loudness > 1;
  const float asLoud = isTooLoud ? Lerp(1, loudest, loudness - 1) : Lerp(quietest, quiet, loudness);
  const float size = Approach(object().LocalScale().x, isRight ? 1 : asLoud, TheClock.frame, speed);
  object().SetLocalScale({size, size, 1});
  for (Animator* it : shaken) it->SetBool("Loud", isTooLoud && !player->needleLifted && !player->IsSolved);
}
