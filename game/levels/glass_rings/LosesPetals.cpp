#include "game/levels/glass_rings/LosesPetals.h"

#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LosesPetals)

void LosesPetals::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &LosesPetals::SetDown); }

void LosesPetals::SetDown(DragObject& flowers) {
  if (flowers.InsideTarget() || m_lost == std::min(petals.size(), pictures.size())) return;
  object().Need<SpriteRenderer>().sprite = pictures[m_lost];
  SceneObject& petal = *petals[m_lost++];
  const Vec3 place = petal.Position();
  petal.SetPosition({object().Position().xy(), place.z});
  petal.SetActive(true);
  TheTweens.Move(petal, place, 1.1f, {.ease = Ease::OutSine});
  TheTweens.TurnBy(petal, 200, 1.1f, {.ease = Ease::OutSine});
}
