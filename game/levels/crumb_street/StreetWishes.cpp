#include "game/levels/crumb_street/StreetWishes.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Think.h"
#include "game/levels/crumb_street/CrumbStreet.h"

REGISTER_COMPONENT(StreetWishes)

bool StreetWishes::IsDue() const {
  return Beckons::IsDue() && street->IsLeftToItself() && !street->WaitingWindows().empty();
}

void StreetWishes::Beckon() {
  const std::vector<SceneObject*> windows = street->WaitingWindows();
  const SceneObject& window = *windows[m_next++ % windows.size()];
  wish->sprite = window.Child("Good")->Get<SpriteRenderer>()->sprite;
  Think(*object().Get<Animator>(), window.Position().xy());
}
