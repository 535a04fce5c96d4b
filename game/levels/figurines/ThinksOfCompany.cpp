#include "game/levels/figurines/ThinksOfCompany.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/input/GameCursor.h"
#include "game/levels/figurines/LooksAhead.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ThinksOfCompany)

void ThinksOfCompany::Update() {
  const SceneObject* held = GameCursor::Input()->interactedObj;
  if (auto* one = held ? held->GetInParents<LooksAhead>() : nullptr) m_moved = one;
  const bool isSeen = bubble->LocalScale().x > 0;
  if (std::exchange(m_isSeen, isSeen) && !isSeen) ++m_times;
  if (isSeen) return;
  const LooksAhead* next = nullptr;
  float nearest = 0;
  for (const LooksAhead* one : figurines) {
    if (!one->Misses(m_times)) continue;
    const float distance = m_moved ? Length(one->object().Position() - m_moved->object().Position()) : 0;
    if (!next || distance < nearest) next = one, nearest = distance;
  }
  if (next) Show(*next, next->Misses(m_times)->object());
}

void ThinksOfCompany::Show(const LooksAhead& one, const SceneObject& missing) {
  constexpr float head = 0.7f, highest = 1.65f;  // or the bubble would leave the view
  const Vec3 place = one.object().Position();
  object().SetPosition({place.x, std::min(place.y + head, highest), place.z});

  constexpr float nose = 1.12f, back = 1.52f;  // of any figurine, from its middle
  const auto* company = missing.Get<LooksAhead>();
  self->sprite = company ? one.blushes : one.stares;
  other->sprite = company ? company->blushes : missing.Get<SpriteRenderer>()->sprite;
  const Vec2 own = self->sprite->Units(), its = other->sprite->Units();
  const float itsFront = company ? nose : its.x / 2, itsBack = company ? back : its.x / 2;
  const float width = back + nose + itsFront + itsBack, meet = back + nose - width / 2;  // seen from its own side
  const float side = one.LooksLeft() ? -1 : 1, ground = -std::max(own.y, its.y) / 2;
  self->object().SetLocalPosition({side * (meet - nose), ground + own.y / 2, 0});
  other->object().SetLocalPosition({side * (meet + itsFront), ground + its.y / 2, 0});

  constexpr Vec2 room = {2.4f, 1.45f};
  const float fits = std::min(room.x / width, room.y / std::max(own.y, its.y));
  wish->SetLocalScale({fits, fits, 1});
}
