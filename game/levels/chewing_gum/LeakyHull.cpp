#include "game/levels/chewing_gum/LeakyHull.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(LeakyHull)

bool LeakyHull::IsShut(const Collider& hole) const {
  return std::ranges::any_of(gums,
                             [&](const StickerObject* gum) { return Helpers::Contains(gum->insideValidAreas, &hole); });
}

void LeakyHull::Update() {
  std::size_t shut = 0;
  for (std::size_t i = 0; i < jets.size(); ++i) {
    const bool isShut = IsShut(*holes[i]);
    jets[i]->SetActive(!isShut);
    shut += isShut;
  }
  constexpr float wider = 0.12f;  // for each that is shut
  for (SceneObject* jet : jets) jet->SetLocalScale({1 + wider * static_cast<float>(shut), 1, 1});

  const bool isLastShut = IsShut(*holes.back());
  holes.back()->object().SetActive(isLastShut || shut == jets.size());
  object().Get<Animator>()->SetInteger("Shut", isLastShut ? 0 : static_cast<int>(shut));
  for (StickerObject* gum : gums) gum->object().Get<SpriteRenderer>()->sprite = gum->Placed() ? flat : wad;
}
