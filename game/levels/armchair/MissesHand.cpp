#include "game/levels/armchair/MissesHand.h"

#include "engine/core/SceneObject.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"

REGISTER_COMPONENT(MissesHand)

bool MissesHand::Holds() const {
  const GameCursor* hand = GameCursor::Input();
  return hand && cat && cat->mouseAvailable && !cat->catPet &&
         Length(hand->cursorWorldPos - cat->object().Position().xy()) > reach;
}
