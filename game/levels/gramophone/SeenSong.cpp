#include "game/levels/gramophone/SeenSong.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/gramophone/RecordPlayer.h"

REGISTER_COMPONENT(SeenSong)

void SeenSong::Update() {
  for (SceneObject* note : object().Children()) note->SetActive(!player->needleLifted && !player->IsSolved);
  for (SpriteRenderer* ball : wool) ball->color.a = player->Wool();
}
