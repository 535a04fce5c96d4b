#include "game/levels/postcard/HoldTogether.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(HoldTogether)

// How b lies beside a in the whole.
static Vec2 InTheWhole(const DragObject& a, const DragObject& b) {
  return (b.targets[0]->object().Position() - a.targets[0]->object().Position()).xy();
}

// How far b is off that, or nothing where they don't touch in the whole.
static bool Fit(const DragObject& a, const DragObject& b, float tolerance) {
  constexpr float neighbours = 2.2f;  // units from one to the next
  const Vec2 beside = InTheWhole(a, b), asTheyLie = (b.object().Position() - a.object().Position()).xy();
  return Length(beside) < neighbours && Length(asTheyLie - beside) < tolerance;
}

void HoldTogether::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(pieces, this, &HoldTogether::Taken);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(pieces, this, &HoldTogether::LetGo);
}

HoldTogether::Pieces HoldTogether::JoinedTo(DragObject& piece) const {
  constexpr float exactly = 0.02f;
  Pieces joined{&piece};
  for (std::size_t i = 0; i < joined.size(); ++i)
    for (DragObject* other : pieces)
      if (!other->InsideTarget() && !Helpers::Contains(joined, other) && Fit(*joined[i], *other, exactly))
        joined.push_back(other);
  joined.erase(joined.begin());
  return joined;
}

void HoldTogether::Taken(DragObject& piece) {
  if (!std::exchange(m_isHeld, true)) m_first = &piece, m_others = JoinedTo(piece);  // not anew within one grab
  const bool isAlone = m_others.empty();
  piece.pickupTiltRandom = piece.preventObjOverlap = isAlone;
  piece.pickupGrowScale = isAlone ? 0.1f : 0;
  for (DragObject* other : m_others)
    Helpers::SetRendererSortOrder(*other->renderer, piece.renderer->sortingOrder, true);
}

void HoldTogether::LateUpdate() {
  if (!m_first) return;
  for (DragObject* other : m_others) {
    if (other->InsideTarget()) continue;
    const Vec2 place = m_first->object().Position().xy() + InTheWhole(*m_first, *other);
    other->object().SetPosition({place.x, place.y, m_first->object().Position().z});
  }
}

void HoldTogether::LetGo(DragObject& piece) {
  if (m_first != &piece || !std::exchange(m_isHeld, false)) return;
  LateUpdate();
  if (piece.InsideTarget()) {
    for (DragObject* other : std::exchange(m_others, {})) other->DropObject(false);
    return;
  }
  if (piece.IsSliding() || Join(piece) || m_others.empty()) return;
  const auto hasRoom = [this](const DragObject* other) { return HasRoom(*other); };
  if (!HasRoom(piece) || !std::ranges::all_of(m_others, hasRoom)) piece.SlideTo(piece.initialObjectPos);
}

bool HoldTogether::HasRoom(const DragObject& piece) const {
  constexpr float room = 1.4f;
  const Vec2 place = piece.object().Position().xy();
  const auto isCovered = [&](const DragObject* other) {
    const Vec2 way = other->object().Position().xy() - place;
    const bool goesAlong = other == m_first || Helpers::Contains(m_others, other);
    return !goesAlong && std::max(std::abs(way.x), std::abs(way.y)) < room;
  };
  return Helpers::WorldScreenBounds().Flat().Contains(place) && std::ranges::none_of(pieces, isCovered);
}

// With whatever it holds already.
bool HoldTogether::Join(DragObject& piece) {
  constexpr float nearly = 0.5f, seconds = 0.2f;
  Pieces own = m_others;
  own.push_back(&piece);
  for (DragObject* other : pieces) {
    if (other->InsideTarget() || Helpers::Contains(own, other)) continue;
    const bool fits = std::ranges::any_of(own, [&](const DragObject* held) { return Fit(*held, *other, nearly); });
    if (!fits) continue;
    const Vec2 place = other->object().Position().xy() + InTheWhole(*other, piece);
    piece.preventObjOverlap = false;
    piece.MoveObjectToPosition({place.x, place.y, piece.object().Position().z}, seconds, Ease::OutCubic);
    for (DragObject* straight : {&piece, other}) TheTweens.TurnTo(straight->object(), 0, seconds);
    if (piece.objectSFX) piece.objectSFX->SnapSound(true);
    return true;
  }
  return false;
}
