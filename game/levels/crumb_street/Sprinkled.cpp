#include "game/levels/crumb_street/Sprinkled.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/levels/crumb_street/BreadTag.h"
#include "game/levels/crumb_street/StreetLevel.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(Sprinkled)

bool Sprinkled::LiesOnSomething() const {
  constexpr Vec2 foot{0, -0.4f};
  const auto& bread = object().NeedInParents<StreetLevel>().bread->object();
  return std::ranges::any_of(Physics::Get().CollidersAt(object().Position().xy() + foot), [&](const Collider* below) {
    return below->object().IsIn(bread) || below->object().Get<BreadTag>();
  });
}

void Sprinkled::FallBy(float way) { object().SetPosition(object().Position() - Vec3(0, way, 0)); }

void Sprinkled::Update() {
  constexpr float gravity = 30, stays = 0.7f, apart = 0.15f;
  auto& crumb = object().Need<RemovableObject>();
  if (crumb.Placed()) return;
  if (crumb.isBeingHeld) {
    m_speed = 0;
  } else if (!LiesOnSomething()) {
    m_speed += gravity * TheClock.frame;
    FallBy(m_speed * TheClock.frame);
  } else if (m_speed > 0) {
    m_speed = 0;
    if (crumb.objectSFX) crumb.objectSFX->Collide();
  }

  const auto& all = object().Parent()->Children();
  const auto place = static_cast<float>(std::ranges::find(all, &object()) - all.begin());
  const bool isInTheWay = object().NeedInParents<StreetLevel>().street->IsSolved && !crumb.isBeingHeld;
  m_shaken = isInTheWay ? m_shaken + TheClock.frame : 0;
  if (m_shaken > stays + apart * place) crumb.RemoveObject({object().Position().x > 0 ? 1.0f : -1.0f, 0});
}
