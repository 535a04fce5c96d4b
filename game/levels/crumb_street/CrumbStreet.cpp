#include "game/levels/crumb_street/CrumbStreet.h"

#include <algorithm>
#include <ranges>

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(CrumbStreet)

DragObject* CrumbStreet::SettledOn(const Collider& place) const {
  for (DragObject* house : GetObjectsInTarget(place))
    if (house->snapped && !house->isBeingHeld && !house->IsSnapping()) return house;
  return nullptr;
}

bool CrumbStreet::CheckSolved() {
  if (dragObjects->empty() || !LevelObject::AreAllPlaced(dragObjects)) return false;
  const std::size_t last = dragObjects->size() - 1;
  bool isForwards = true, isBackwards = true;
  for (std::size_t i = 0; i <= last; ++i) {
    DragObject* house = (*dragObjects)[i];
    const Collider* place = house ? house->ActiveTarget() : nullptr;
    isForwards = isForwards && place && place == allTargets[i];
    isBackwards = isBackwards && place && place == allTargets[last - i];
  }
  return isForwards || isBackwards;
}

void CrumbStreet::Update() {
  Draggables::Update();
  std::vector<const DragObject*> settled;
  for (const Collider* place : allTargets) settled.push_back(SettledOn(*place));
  if (settled == m_settled) return;
  m_settled = settled;
  if (IsTurned() != m_isTurned) TurnRound(!m_isTurned);
  DrawArmsInFront();
  HandOver();
}

const DragObject* CrumbStreet::Beside(const DragObject& house, bool isToTheRight) const {
  const auto place = std::ranges::find(m_settled, &house);
  if (place == m_settled.end()) return nullptr;
  if (isToTheRight == m_isTurned) return place != m_settled.begin() ? *(place - 1) : nullptr;
  return m_settled.end() - place > 1 ? *(place + 1) : nullptr;
}

// ---- Who is in front

bool CrumbStreet::Reaches(const DragObject* house, bool isToTheRight) const {
  return std::ranges::any_of(
      gifts, [&](const Gift& gift) { return gift.from == house && gift.isToTheRight == (isToTheRight != m_isTurned); });
}

// An arm lies on the neighbour's wall, so whoever reaches out is drawn in front of that.
void CrumbStreet::DrawArmsInFront() {
  constexpr int layersOfAHouse = 10;
  std::vector<int> inFront(m_settled.size(), layersOfAHouse);
  for (std::size_t round = 1; round < m_settled.size(); ++round)
    for (std::size_t right = 1; right < m_settled.size(); ++right) {
      const std::size_t left = right - 1;
      const bool isRightInFront = Reaches(m_settled[right], false) && !Reaches(m_settled[left], true);
      int& above = inFront[isRightInFront ? right : left];
      above = std::max(above, inFront[isRightInFront ? left : right] + layersOfAHouse);
    }
  for (std::size_t i = 0; i < m_settled.size(); ++i)
    if (const DragObject* house = m_settled[i])
      Helpers::SetRendererSortOrder(*house->renderer, inFront[i], SortingLayer::Default, true);
}

// ---- Orders of another kind

bool CrumbStreet::IsTurned() const {
  return std::ranges::equal(std::views::reverse(m_settled), *dragObjects,
                            [](const DragObject* settled, const auto& house) { return settled && house == settled; });
}

void CrumbStreet::TurnRound(bool isTurned) {
  constexpr float seconds = 0.3f, apart = 0.05f;
  m_isTurned = isTurned;
  const Vec3 scale{isTurned ? -1.0f : 1.0f, 1, 1};
  for (std::size_t i = 0; i < dragObjects->size(); ++i)
    TheTweens.Scale((*dragObjects)[i]->object(), scale, seconds,
                    {.ease = Ease::InOutSine, .delay = apart * static_cast<float>(i)});
  if (way) way->SetLocalScale(scale);
}

bool CrumbStreet::IsWhole() const { return std::ranges::find(m_settled, nullptr) == m_settled.end(); }

std::vector<SceneObject*> CrumbStreet::WaitingWindows() const {
  std::vector<SceneObject*> windows;
  for (const Gift& gift : gifts)
    if (!gift.isTaken) windows.push_back(gift.window);
  return windows;
}

static void SetState(const SceneObject& what, const char* state, bool isSo) {
  for (Animator* animator : what.AllInChildren<Animator>()) animator->SetBool(state, isSo);
}

void CrumbStreet::HandOver() {
  for (Gift& gift : gifts) {
    const DragObject* next = Beside(*gift.from, gift.isToTheRight);
    gift.isTaken = next == gift.to;
    SetState(*gift.arm, "Taken", gift.isTaken);
    SetState(*gift.arm, "Refused", next && !gift.isTaken);
    SetState(gift.to->object(), "Supplied", gift.isTaken);
  }
  for (const Gift& gift : gifts) SetState(*gift.window, "Supplied", gift.isTaken);  // a house may have two
  const int supplied = static_cast<int>(std::ranges::count_if(gifts, &Gift::isTaken));
  if (supplied > m_supplied) SoundFX::Instance()->Placed(supplied - 1);
  m_supplied = supplied;
}
