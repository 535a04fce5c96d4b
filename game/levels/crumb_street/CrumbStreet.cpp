#include "game/levels/crumb_street/CrumbStreet.h"

#include <algorithm>
#include <functional>
#include <ranges>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(CrumbStreet)

void CrumbStreet::Started() {
  Build();
  Draggables::Started();
}

// The row as it is built tells where the places are. Then the houses change theirs.
void CrumbStreet::Build() {
  std::vector<BreadTag::SetupDetails> details;
  for (const House& house : houses) {
    BreadTag::SetupDetails& tag = details.emplace_back();
    tag.index = static_cast<int>(details.size()) - 1;
    tag.size = house.size;
    if (house.holdsOut.prefab) tag.features.emplace_back().offsetPrefab = house.holdsOut;
  }
  const Bounds view = Helpers::WorldScreenBounds();
  clips->RowPositionScreenNormal = (kerb->Position().y - view.Min().y) / view.Size().y;
  const std::vector<BreadTag*> tags = street->Init(*clips, details);
  const std::vector<SceneObject*>& places = targetGroups.at(0)->Children();
  for (std::size_t i = 0; i < tags.size(); ++i) places.at(i)->SetPosition(tags[i]->object().Position());
  for (std::size_t i = 0; i < tags.size(); ++i) MoveIn(houses[i], *tags[i], *places.at(houses[i].startsAt));
}

void CrumbStreet::MoveIn(const House& house, BreadTag& tag, const SceneObject& place) {
  tag.object().name = house.name;
  tag.object().SetPosition(place.Position());
  tag.Image()->sprite = house.picture;
  if (house.furnishing) Instantiate(*house.furnishing, &tag.object());
  auto* dragObject = tag.object().Get<DragObject>();
  dragObject->snapEvent = DragObject::SnapType::Drop;  // also the largest: it would jump from door to door
  dragObjects->push_back(dragObject);
}

DragObject* CrumbStreet::SettledOn(const Collider& place) const {
  for (DragObject* house : GetObjectsInTarget(place))
    if (house->snapped && !house->isBeingHeld && !house->IsSnapping()) return house;
  return nullptr;
}

bool CrumbStreet::CheckSolved() {
  if (!LevelObject::AreAllPlaced(dragObjects)) return false;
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
  m_rest += TheClock.frame;
  std::vector<const DragObject*> settled;
  for (const Collider* place : allTargets) settled.push_back(SettledOn(*place));
  if (settled == m_settled) return;
  m_settled = settled;
  m_rest = 0;
  if (IsTurned()) TurnRound();
  else std::ranges::reverse(settled);
  constexpr int layersOfAHouse = 10;
  int inFront = 0;  // an arm lies on the neighbour's wall, so whoever reaches out is drawn in front
  for (const DragObject* house : settled) {
    inFront += layersOfAHouse;
    if (house) Helpers::SetRendererSortOrder(*house->renderer, inFront, true);
  }
  HandOver();
}

const DragObject* CrumbStreet::NextTo(const DragObject& house) const {
  const auto place = std::ranges::find(m_settled, &house);
  if (IsTurned()) return place != m_settled.begin() ? *(place - 1) : nullptr;
  return m_settled.end() - place > 1 ? *(place + 1) : nullptr;
}

// ---- Orders of another kind

bool CrumbStreet::IsTurned() const {
  return std::ranges::equal(std::views::reverse(m_settled), *dragObjects,
                            [](const DragObject* settled, const auto& house) { return settled && house == settled; });
}

void CrumbStreet::TurnRound() {
  constexpr float seconds = 0.3f, apart = 0.05f;
  for (std::size_t i = 0; i < dragObjects->size(); ++i) {
    SceneObject& house = (*dragObjects)[i]->object();
    TheTweens.Scale(house, {-1, 1, 1}, seconds, {.ease = Ease::InOutSine, .delay = apart * static_cast<float>(i)});
  }
  if (way) way->SetLocalScale({-1, 1, 1});
}

bool CrumbStreet::StandsBySize() const {
  std::vector<float> sizes;
  for (const DragObject* house : m_settled) sizes.push_back(house->collider->WorldBounds().extents.y);
  return std::ranges::is_sorted(sizes) || std::ranges::is_sorted(sizes, std::greater());
}

bool CrumbStreet::IsLeftToItself() const {
  constexpr float soon = 1, later = 2.5f, whoHasUnderstood = 6;  // seconds
  if (std::ranges::find(m_settled, nullptr) != m_settled.end()) return false;
  if (StandsBySize()) return m_rest > soon;
  return m_rest > (m_supplied > 0 ? whoHasUnderstood : later);
}

std::vector<SceneObject*> CrumbStreet::WaitingWindows() const {
  std::vector<SceneObject*> windows;
  for (std::size_t i = 1; i < dragObjects->size(); ++i)
    if (const DragObject* house = (*dragObjects)[i]; NextTo(*(*dragObjects)[i - 1]) != house)
      windows.push_back(house->object().Get<BreadTag>()->Indents->Children().at(0));
  return windows;
}

static void Show(const DragObject& house, const char* what, bool isSo) {
  for (Animator* animator : house.object().AllInChildren<Animator>()) animator->SetBool(what, isSo);
}

void CrumbStreet::HandOver() {
  int supplied = 0;
  for (std::size_t i = 0; i + 1 < dragObjects->size(); ++i) {
    const DragObject *house = (*dragObjects)[i], *user = (*dragObjects)[i + 1];
    if (!house || !user) continue;
    const DragObject* next = NextTo(*house);
    const bool isTaken = next == user;
    Show(*house, "Taken", isTaken);
    Show(*house, "Refused", next && !isTaken);
    Show(*user, "Supplied", isTaken);
    supplied += isTaken;
  }
  if (supplied > m_supplied) SoundFX::Instance()->Placed(supplied - 1);
  m_supplied = supplied;
}
