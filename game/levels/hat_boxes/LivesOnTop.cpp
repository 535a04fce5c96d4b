#include "game/levels/hat_boxes/LivesOnTop.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/grids/GridObject.h"

REGISTER_COMPONENT(LivesOnTop)

void LivesOnTop::Started() {
  RegisterObjectController();
  m_home = Highest();
}

bool LivesOnTop::AreOn(const LevelObject* box) const { return box != own && box == m_home; }

// Of several equally high ones their own, or where they are.
GridObject* LivesOnTop::Highest() const {
  constexpr float level = 0.5f;  // units
  const auto rank = [&](const Ref<GridObject>& box) {
    return box->object().Position().y + (box == own ? 2 * level : box == m_home ? level : 0);
  };
  return *std::ranges::max_element(boxes, {}, rank);
}

Vec2 LivesOnTop::PlaceOn(const GridObject& box) const {
  constexpr float lid = 1.05f;  // units above its middle
  return box.object().Position().xy() + Vec2{0, &box == own ? 0 : lid};
}

void LivesOnTop::LeapTo(GridObject& box) {
  m_from = PlaceOn(*m_home);
  m_home = &box;
  m_leapt = 0;
  guest->SetActive(true);
  guest->Need<Animator>().SetTrigger("Leaps");
}

void LivesOnTop::Update() {
  constexpr float patience = 0.5f, leap = 0.45f;  // seconds
  constexpr float height = 1.1f;                  // units
  const GameCursor* hand = GameCursor::Input();
  const bool isQuiet = !(hand && hand->isHoldingDragObject) &&
                       std::ranges::none_of(boxes, [](const GridObject* box) { return box->isBeingMoved(); });
  GridObject* highest = Highest();
  m_longs = isQuiet && highest != m_home ? m_longs + TheClock.frame : 0;
  if (m_longs > patience) LeapTo(*highest);

  m_leapt = std::min(m_leapt + TheClock.frame / leap, 1.0f);
  const Vec2 arc{0, height * std::sin(std::numbers::pi_v<float> * m_leapt)};
  guest->SetPosition(Vec3(Lerp(m_from, PlaceOn(*m_home), m_leapt) + arc, guest->Position().z));
  const bool areHome = m_home == own && m_leapt == 1;
  guest->SetActive(!areHome);
  own->object().Need<Animator>().SetBool("Home", areHome);
  if (areHome != IsSolved) Report(areHome);
}
