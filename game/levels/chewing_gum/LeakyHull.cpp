#include "game/levels/chewing_gum/LeakyHull.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/peeling/StickerObject.h"

REGISTER_COMPONENT(LeakyHull)

StickerObject* LeakyHull::GumOn(const Collider& hole) const {
  const auto isThere = [&](const StickerObject* gum) { return Helpers::Contains(gum->insideValidAreas, &hole); };
  const auto found = std::ranges::find_if(gums, isThere);
  return found == gums.end() ? nullptr : &**found;
}

void LeakyHull::Update() {
  std::size_t shut = 0;
  for (std::size_t i = 0; i < jets.size(); ++i) {
    const bool isShut = GumOn(*holes[i]);
    jets[i]->SetActive(!isShut);
    shut += isShut;
  }
  constexpr float wider = 0.12f;  // for each that is shut
  for (SceneObject* jet : jets) jet->SetLocalScale({1 + wider * static_cast<float>(shut), 1, 1});

  const StickerObject* onPane = GumOn(*pane);
  const bool isDry = shut == jets.size();
  const bool hasFullHand = std::ranges::any_of(gums, [](const auto& gum) { return gum->pluckObj->isBeingHeld; });
  m_aims = isDry && !onPane && !hasFullHand ? m_aims + TheClock.frame : 0;
  constexpr float waits = 1;
  const bool aims = m_aims > waits;
  auto& scene = object().Need<Animator>();
  scene.SetBool("Dry", isDry);
  scene.SetBool("Aims", aims);
  const Vec2 eye = pupil->Parent()->Position().xy();
  LookAt(aims ? holes[m_next]->object().Position().xy() : eye + Vec2{0, 1});  // or innocently up
  for (StickerObject* gum : gums)
    gum->object().Need<SpriteRenderer>().sprite = gum->insideValidAreas.empty()                    ? wad
                                                  : Helpers::Contains(gum->insideValidAreas, pane) ? wide
                                                                                                   : flat;
  Wink();
}

void LeakyHull::LookAt(Vec2 place) {
  constexpr float far = 0.13f, speed = 8;
  const Vec2 way = Unit(place - pupil->Parent()->Position().xy()) * far;
  pupil->SetLocalPosition(Vec3(Approach(pupil->LocalPosition().xy(), way, TheClock.frame, speed)));
}

void LeakyHull::Stab() {
  const Collider& hole = *holes[m_next];
  m_next = (m_next + 1) % holes.size();
  const Vec2 at = hole.object().Position().xy();
  sword->SetPosition({at.x, at.y, sword->Position().z});
  sword->SetLocalRotation(AngleOf(at - aimedAt));
  StickerObject* gum = GumOn(hole);
  if (!gum || gum->pluckObj->isBeingHeld) return;
  const auto isFree = [this](Vec2 place) {
    constexpr float wide = 1.4f;
    return std::ranges::none_of(
        gums, [&](const StickerObject* other) { return Length(other->object().Position().xy() - place) < wide; });
  };
  const auto away = [&](Vec2 place) { return Length(place - at) + (isFree(place) ? 0 : 100); };
  gum->insideValidAreas.clear();
  gum->SetPlaced(false);
  gum->stickToSurfaces->RemoveFromSurface();
  gum->pluckObj->SlideTo(Vec3(std::ranges::min(bareWall, {}, away), gum->object().Position().z));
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
  if (before < begins) face->object().Need<Answers>().Answer();
  const auto height = [](const StickerObject* gum) { return gum->object().Position().y; };
  const StickerObject* eye = *std::ranges::max_element(gums, {}, height);
  eye->object().Need<SpriteRenderer>().sprite = squinting;
}
