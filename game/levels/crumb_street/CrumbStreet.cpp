#include "game/levels/crumb_street/CrumbStreet.h"

#include <ranges>

#include "engine/animation/Animator.h"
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
  for (std::size_t i = 0; i < dragObjects->size(); ++i)
    if (DragObject* house = (*dragObjects)[i]; !house || house->ActiveTarget() != allTargets[i]) return false;
  return true;
}

void CrumbStreet::Update() {
  Draggables::Update();
  std::vector<const DragObject*> settled;
  for (const Collider* place : allTargets) settled.push_back(SettledOn(*place));
  if (settled == m_settled) return;
  m_settled = settled;
  constexpr int layersOfAHouse = 10;
  int inFront = 0;  // an arm lies on the neighbour's wall, so whoever is further to the left is drawn in front
  for (const DragObject* house : std::views::reverse(settled)) {
    inFront += layersOfAHouse;
    if (house) Helpers::SetRendererSortOrder(*house->renderer, inFront, true);
  }
  HandOver();
}

const DragObject* CrumbStreet::NextTo(const DragObject& house) const {
  const auto place = std::ranges::find(m_settled, &house);
  return m_settled.end() - place > 1 ? *(place + 1) : nullptr;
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
