#include "game/levels/beach_finds/ShoreAnimal.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "game/mechanics/arrangements/SymmetricalPlaceables.h"

REGISTER_COMPONENT(ShoreAnimal)

constexpr float kJoining = 0.5f;  // seconds

namespace {
struct Joint {    // of the limb on the right; its twin's is the mirror image
  Vec2 at;        // from the middle of the head
  float degrees;  // away from it, with the clock from straight up
};
}  // namespace
constexpr Joint kJoints[] = {{{0.35f, 0.7f}, 16}, {{0.8f, 0.1f}, 74}, {{0.45f, -0.7f}, 166}};  // ears, arms, legs

void ShoreAnimal::GetUp() {
  const SpriteRenderer* head = nullptr;
  std::vector<PlaceableObject*> pairs;  // one of each
  for (PlaceableObject* find : finds->PlaceableObjects) {
    if (find->IsSymmetrical()) Join(*find, {}, 0, 0), head = &*find->renderer;
    else if (!find->IsMirrorImage()) pairs.push_back(find);
  }
  StableSort(pairs, [](auto* a, auto* b) { return a->object().Position().y > b->object().Position().y; });
  for (std::size_t i = 0; i < std::min(pairs.size(), std::size(kJoints)); ++i)
    for (PlaceableObject* find : {pairs[i], pairs[i]->Partner()}) {
      constexpr float hidden = 0.2f;  // of its length, below the head
      const Joint& joint = kJoints[i];
      if (head) Helpers::DrawWith(*find->renderer, *head, -1);
      const float side = find->object().Position().x < 0 ? -1 : 1;
      const float length = find->renderer->sprite->Units().y;
      const Vec2 outwards = HeadingOf(-joint.degrees).Turned({0, length * (0.5f - hidden)});
      Join(*find, (joint.at + outwards) * Vec2{side, 1}, -side * joint.degrees, 0.12f * static_cast<float>(i + 1));
      m_limbs.push_back({&find->object(), -side * joint.degrees, side * 0.25f + 0.5f * static_cast<float>(i % 2)});
    }
}

void ShoreAnimal::Join(PlaceableObject& find, Vec2 at, float degrees, float delay) {
  find.object().SetParent(&object());
  const Vec3 place(at, find.object().LocalPosition().z);
  TheTweens.MoveLocal(find.object(), place, kJoining, {.ease = Ease::OutBack, .delay = delay});
  TheTweens.TurnLocalTo(find.object(), degrees, kJoining, {.ease = Ease::OutBack, .delay = delay});
  if (find.objectSFX) TheTweens.Call(delay + kJoining / 2, {&*find.objectSFX, &ObjectSFX::Collide});
}

void ShoreAnimal::LateUpdate() {
  if (stride <= 0) return;
  constexpr float stepsASecond = 2.2f, swing = 15;
  m_walked += TheClock.frame;
  for (const Limb& limb : m_limbs)
    if (limb.object)
      limb.object->SetLocalRotation(limb.degrees +
                                    stride * swing * std::sin(2 * kPi * (m_walked * stepsASecond + limb.beat)));
}
