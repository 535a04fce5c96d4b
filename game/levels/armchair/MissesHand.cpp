#include "game/levels/armchair/MissesHand.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/input/GameCursor.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"

REGISTER_COMPONENT(MissesHand)

bool MissesHand::IsDue() const {
  const GameCursor* hand = GameCursor::Input();
  if (!hand || hand->isHoldingObject || !cat || !cat->mouseAvailable || cat->catPet) return false;
  return Length(hand->cursorWorldPos - cat->object().Position().xy()) > reach &&
         std::ranges::any_of(others, [](const LevelObject* thing) {
           return dynamic_cast<const DragObjectBase&>(*thing).wasInteractedWith;
         });
}
