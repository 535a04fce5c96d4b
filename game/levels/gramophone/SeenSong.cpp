#include "game/levels/gramophone/SeenSong.h"

#include <utility>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/gramophone/RecordPlayer.h"

REGISTER_COMPONENT(SeenSong)

void SeenSong::Update() {
  const bool jumpsBack = std::exchange(m_jumps, player->jumps) != player->jumps;
  for (SceneObject* note : object().Children()) {
    note->SetActive(!player->needleLifted && !player->IsSolved);
    if (jumpsBack) note->Get<Animator>()->Play("Floats");
  }
  if (jumpsBack) scratch->Play("Jumps");
  constexpr float smallest = 0.4f, largest = 1.15f, clear = 0.2f;
  const float left = player->Wool(), size = Lerp(smallest, largest, left);
  for (SpriteRenderer* ball : wool) {
    ball->object().SetLocalScale({size, size, 1});
    ball->color.a = Clamp01(left / clear);
  }
}
