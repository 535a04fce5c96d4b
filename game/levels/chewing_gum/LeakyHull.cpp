#include "game/levels/chewing_gum/LeakyHull.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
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
  SceneObject& last = holes.back()->object();
  const bool wasThere = last.IsActive();
  last.SetActive(isLastShut || shut == jets.size());
  if (last.IsActive() && !wasThere) TakeOver(*holes.back());
  object().Get<Animator>()->SetInteger("Shut", isLastShut ? 0 : static_cast<int>(shut));
  for (StickerObject* gum : gums) gum->object().Get<SpriteRenderer>()->sprite = gum->Placed() ? flat : wad;
  Wink();
}

// It would cover what sticks there already.
void LeakyHull::TakeOver(Collider& hole) {
  for (StickerObject* gum : gums)
    if (gum->IsSticking() && gum->stickToSurfaces->ActiveSurface() == hull &&
        hole.Contains(gum->object().Position().xy()))
      gum->stickToSurfaces->SetStickingToSurface(&hole);
}

// Whoever has eyes wants a nose and a mouth.
void LeakyHull::Wink() {
  const auto isOnFace = [this](const StickerObject* gum) {
    return gum->IsSticking() && gum->InsideStickableArea() == face;
  };
  const float before = m_hasFace;
  m_hasFace = std::ranges::all_of(gums, isOnFace) ? m_hasFace + TheClock.frame : 0;
  constexpr float begins = 0.5f, ends = 1.2f;
  if (m_hasFace < begins || m_hasFace > ends) return;
  if (before < begins) face->object().Get<Answers>()->Answer();
  const auto height = [](const StickerObject* gum) { return gum->object().Position().y; };
  const StickerObject* eye = *std::ranges::max_element(gums, {}, height);
  eye->object().Get<SpriteRenderer>()->sprite = squinting;
}
