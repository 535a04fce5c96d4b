#include "game/levels/hat_boxes/LivesOnTop.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <tuple>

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
  const auto rank = [&](const Ref<GridObject>& box) {
    return std::tuple(box->InsideCell() ? box->occupiedCell->yPos : -1, box == own, box == m_home);
  };
  return *std::ranges::max_element(boxes, {}, rank);
}

Vec2 LivesOnTop::PlaceOn(const GridObject& box) const {
  constexpr float lid = 1.05f;  // units above its middle
  return box.object().Position().xy() + Vec2{0, &box == own ? 0 : lid};
}

bool LivesOnTop::ComesDownOnThem(const GridObject& box) const {
  return &box != m_home && box.InsideCell() && m_home->InsideCell() &&
         box.occupiedCell->xPos == m_home->occupiedCell->xPos;
}

Vec2 LivesOnTop::Leap::GoOn(Vec2 to, float height) {
  constexpr float seconds = 0.45f;
  done = std::min(done + TheClock.frame / seconds, 1.0f);
  const float part = std::max(done, 0.0f);
  return Lerp(from, to, part) + Vec2{0, height * std::sin(std::numbers::pi_v<float> * part)};
}

void LivesOnTop::LeapTo(GridObject& box) {
  m_leap = {PlaceOn(*m_home), 0};
  m_home = &box;
  guest->SetActive(true);
  guest->Need<Animator>().SetTrigger("Leaps");
}

// Onto the tower that is one box short of it.
void LivesOnTop::TakeOwnUpTo(const GridObject& highest) {
  constexpr float untilTheLidIsShut = -0.45f;
  Grid& grid = *own->grid;
  for (Grid::Cell* cell : grid.GetAvailableRowCells(highest.occupiedCell)) {
    if (!grid.CellGroupIsStackable({cell})) continue;
    m_leapOfOwn = {own->object().Position().xy(), untilTheLidIsShut};
    own->ReleaseFromCells();
    own->PositionObjectInCell(*cell, true);
    own->sendToSort = DragObjectBase::SortingLayer::Foreground;  // before the bows
    if (GameCursor* hand = GameCursor::Input()) own->SetSortOrderAndZDepth(hand->NextLayerIndex());
    return;
  }
}

void LivesOnTop::Update() {
  constexpr float patience = 0.5f, leavesItToTheHand = 1.5f;  // seconds
  const GameCursor* hand = GameCursor::Input();
  const bool isQuiet = !(hand && hand->isHoldingDragObject) &&
                       std::ranges::none_of(boxes, [](const GridObject* box) { return box->isBeingMoved(); });
  GridObject *highest = Highest(), *wanted = highest;
  if (LevelObject::AreAllPlaced(boxes)) wanted = own;
  m_longs = isQuiet && wanted != m_home ? m_longs + TheClock.frame : 0;
  if (ComesDownOnThem(*highest)) LeapTo(*highest);
  else if (m_longs > (wanted == highest ? patience : leavesItToTheHand)) LeapTo(*wanted);

  guest->SetPosition(Vec3(m_leap.GoOn(PlaceOn(*m_home), 1.1f), guest->Position().z));
  const bool areHome = m_home == own && m_leap.done == 1;
  guest->SetActive(!areHome);
  own->object().Need<Animator>().SetBool("Home", areHome);
  const bool areContent = areHome && wanted == own;
  if (areContent != IsSolved) Report(areContent);
  if (areContent && highest != own) TakeOwnUpTo(*highest);
  if (m_leapOfOwn.done == 1) return;
  const Vec2 top = own->GetPositionInCell(*own->occupiedCell);
  own->object().SetPosition(Vec3(m_leapOfOwn.GoOn(top, 2.2f), own->object().Position().z));
}
