#include "game/levels/last_star/StarsForAll.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "game/behaviours/looks/Lamp.h"

REGISTER_COMPONENT(StarsForAll)

constexpr float kHeads = -1.5f;  // how high they sit

// Above a head it is there for one cat alone, at the top of the sky for a third of the roof.
static float Reach(float height) { return std::max(1.6f, 1.92f + 1.22f * (height - 0.2f)); }

void StarsForAll::Update() {
  for (DragObject* star : dragObjects) {
    const SceneObject& shines = star->object();
    shines.Need<Lamp>().reach = Reach(shines.Position().y) / std::max(shines.Scale().x, 0.1f);
  }
  for (std::size_t i = 0; i < pools.size(); ++i) Cast(*pools[i], dragObjects->at(i)->object());
  for (Animator* cat : cats) cat->SetInteger("Stars", ShiningOn(cat->object()));
}

// From the first head in its light to the last.
void StarsForAll::Cast(SceneObject& pool, const SceneObject& star) const {
  const Vec2 at = star.Position().xy();
  const float reach = Reach(at.y), above = at.y - kHeads;
  const float left = std::min(star.Scale().x, 1.0f);  // of a star that goes out
  pool.SetActive(star.IsActive() && std::abs(above) < reach && left > 0);
  if (!pool.IsActiveItself()) return;
  pool.SetPosition({at.x, pool.Position().y, pool.Position().z});
  pool.SetLocalScale({std::sqrt(reach * reach - above * above) * left, left, 1});
}

int StarsForAll::ShiningOn(const SceneObject& cat) const {
  const Vec2 head{cat.Position().x, kHeads};  // also while it jumps for joy
  return static_cast<int>(std::ranges::count_if(dragObjects, [&](const DragObject* star) {
    const Vec2 at = star->object().Position().xy();
    return star->object().IsActive() && Length(at - head) < Reach(at.y);
  }));
}

bool StarsForAll::CheckSolved() {
  return Draggables::CheckSolved() &&
         std::ranges::all_of(cats, [&](Animator* cat) { return ShiningOn(cat->object()); });
}
