#include "game/levels/figurines/ThinksOfCompany.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/figurines/LooksAhead.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ThinksOfCompany)

void ThinksOfCompany::Update() {
  const bool isSeen = bubble->LocalScale().x > 0;
  if (std::exchange(m_isSeen, isSeen) && !isSeen) ++m_times;
  if (isSeen) return;
  for (const LooksAhead* one : figurines) {
    const DragObject* missing = one->Misses(m_times);
    if (!missing) continue;
    constexpr float head = 0.7f, highest = 1.95f;  // or the bubble would leave the view
    constexpr Vec2 room = {1.9f, 1.35f};
    const Vec3 place = one->object().Position();
    object().SetPosition({place.x, std::min(place.y + head, highest), place.z});
    const auto* company = missing->object().Get<LooksAhead>();
    wish->sprite = company ? company->stares : missing->object().Get<SpriteRenderer>()->sprite;
    const Vec2 size = wish->sprite->Units();
    const float fits = std::min(room.x / size.x, room.y / size.y);
    wish->object().SetLocalScale({fits, fits, 1});
    return;
  }
}
