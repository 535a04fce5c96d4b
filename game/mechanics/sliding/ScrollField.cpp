#include "game/mechanics/sliding/ScrollField.h"

#include <cmath>
#include <numeric>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(ScrollField)

// As seen from the middle of what repeats itself.
static Vec2 Within(Vec2 place, Vec2 round) {
  auto within = [](float place, float round) { return place - round * std::floor(place / round + 0.5f); };
  return {within(place.x, round.x), within(place.y, round.y)};
}

Vec2 ScrollField::ClampFieldPositionToArea(Vec2 fieldPos, Vec2 areaDimensions) {
  const Helpers::Edges view = Helpers::WorldScreenEdges();
  auto within = [](float place, float area, float seen) {
    const float most = std::max(area - seen, 0.0f) / 2;
    return Clamp(place, -most, most);
  };
  return {within(fieldPos.x, areaDimensions.x, view.right - view.left),
          within(fieldPos.y, areaDimensions.y, view.top - view.bottom)};
}

void ScrollField::Init(int layer, Vec2 fieldDimensions, Vec2 zoomScaleRange) {
  fieldStartPos = object().LocalPosition().xy();
  object().SetLocalPosition({0, 0, object().LocalPosition().z});
  const auto [smallest, largest] = std::minmax(1 / zoomScaleRange.x, 1 / zoomScaleRange.y);
  m_startScale = Clamp(Scale(), smallest, largest);
  if (m_startScale != Scale())
    LogWarning("Scroll field scale " + std::to_string(Scale()) +
               " is out of range of Zoom, capping to: " + std::to_string(m_startScale));
  object().SetLocalScale({1, 1, 1});
  if (!(fieldDimensions == Vec2())) dimensions = fieldDimensions;
  auto* box = object().Get<BoxCollider>();
  if (!box) box = object().Add<BoxCollider>();
  box->SetEnabled(true);
  box->SetSize(dimensions);
  collider = box;

  FieldObjects.assign(object().Children().begin(), object().Children().end());
  m_homes.clear();
  for (SceneObject* thing : FieldObjects) {
    m_homes.push_back(thing->LocalPosition().xy() + fieldStartPos);
    for (auto* picture : thing->AllInChildren<SpriteRenderer>(Inactive::Included)) {
      Helpers::SetRendererSortOrder(*picture, layer);
      picture->object().SetLocalScale({m_startScale, m_startScale, m_startScale});
    }
  }
  SetFieldPosition({});
  solution = Vec3(-fieldStartPos, 1 / m_startScale);
}

float ScrollField::Scale() const { return object().LocalScale().x; }
float ScrollField::UnitsScale() const { return growth == Growth::InPlace ? 1 : Scale(); }

void ScrollField::SetZoomScale(float zoomScale) {
  if (Placed() || growth == Growth::None) return;
  object().SetLocalScale({zoomScale, zoomScale, zoomScale});
  SetFieldPosition(fieldPosition);
}

void ScrollField::SetInteractive(bool interactive) {
  if (collider) collider->SetEnabled(interactive);
}

bool ScrollField::IsInteractive() const { return collider && collider->IsEnabled(); }

// ---- Sliding

Vec2 ScrollField::Reachable(Vec2 fieldPos) const {
  if (wrapPositions) return Within(fieldPos, dimensions);
  if (mostWay == Vec2()) return ClampFieldPositionToArea(fieldPos, dimensions);
  return {Clamp(fieldPos.x, -mostWay.x, mostWay.x), Clamp(fieldPos.y, -mostWay.y, mostWay.y)};
}

void ScrollField::SetFieldPosition(Vec2 fieldPos) {
  fieldPosition = Reachable(fieldPos);
  PositionObjectsWithField();
}

// The nearer, the further. The last part is a jump, and heard: so what wouldn't stay there is never seen to fit.
Vec2 ScrollField::Slip() const {
  constexpr float most = 0.6f;
  const Vec2 way = WayHome();
  if (slipsFrom <= maxSuccessDist) return {};
  if (Length(way) <= maxSuccessDist) return way;
  return way * most * Clamp01((slipsFrom - Length(way)) / (slipsFrom - maxSuccessDist));
}

void ScrollField::PositionObjectsWithField() {
  const Vec2 slip = Slip();
  const bool hasSlipped = !(slip == Vec2()) && Same(slip, WayHome());
  if (!std::exchange(m_hasSlipped, hasSlipped) && hasSlipped && SoundFX::Instance())
    SoundFX::Instance()->SnapSound(true, nullptr, 0);
  for (std::size_t i = 0; i < FieldObjects.size(); ++i) {
    if (!FieldObjects[i]) continue;
    Vec2 place = (m_homes[i] + fieldPosition + slip) * (UnitsScale() / Scale());
    if (wrapPositions) place = Within(place, dimensions);
    FieldObjects[i]->SetLocalPosition(Vec3(place));
  }
}

void ScrollField::OnPositioned(const ScrollField* scrollField, Vec2 position) {
  if (Placed() || scrollField == this) return;
  SetFieldPosition(position);
  m_isMoving = true;
}

void ScrollField::OnScrollFieldClicked(const ScrollField& scrollField) {
  const GameCursor* cursor = GameCursor::Input();
  if (&scrollField != this || !cursor) return;
  m_isHeld = true;
  m_ways = {};
  m_wayCount = 0;
  Velocity = {};
  m_mousePos = cursor->cursorWorldPos;
}

void ScrollField::OnScrollFieldReleased(const ScrollField& scrollField) {
  if (&scrollField == this) m_isHeld = false;
  CheckPlaced();
}

void ScrollField::Update() {
  const GameCursor* cursor = GameCursor::Input();
  if (Placed() || !cursor || TheClock.frame == 0) return;
  if (m_isHeld) FollowHand(cursor->cursorWorldPos);
  else Coast();
  const bool rests = Length(fieldPosition - m_prevFieldPosition) < 1e-5f;
  m_prevFieldPosition = fieldPosition;
  if (!m_isMoving || m_isHeld || !rests) return;
  m_isMoving = false;
  GameEventManager::AddGameEvent<GameEvent_ObjectPositionedComplete>({.LevelObject = this});
}

void ScrollField::FollowHand(Vec2 hand) {
  const Vec2 way = (hand - m_mousePos) * (1 / UnitsScale());
  m_mousePos = hand;
  m_ways[m_wayCount++ % INPUT_SAMPLE_COUNT] = way;
  if (!Same(way, {})) MoveBy(way);
}

// As fast as the hand was on average, which has none to give once it has rested for a moment.
void ScrollField::Coast() {
  if (m_wayCount > 0) {
    const int count = std::min(std::exchange(m_wayCount, 0), INPUT_SAMPLE_COUNT);
    const Vec2 average = std::accumulate(m_ways.begin(), m_ways.end(), Vec2()) * (1 / static_cast<float>(count));
    Velocity = scrollDecelerateTime > 0 ? average : Vec2();
  }
  if (Same(Velocity, {})) return;
  constexpr float kSlowest = 1e-3f;  // a tenth of a pixel, which nobody sees
  const Vec2 before = fieldPosition;
  MoveBy(Velocity);
  Velocity = MoveTowards(Velocity, {}, Length(Velocity) * TheClock.frame / scrollDecelerateTime);
  if (Length(Velocity) < kSlowest || Same(fieldPosition, before)) Velocity = {};
}

void ScrollField::MoveBy(Vec2 way) {
  SetFieldPosition(fieldPosition + way);
  m_isMoving = true;
  GameEventManager::AddGameEvent<GameEvent_ObjectPositioned>({.LevelObject = this});
}

// ---- In its place

Vec2 ScrollField::WayHome() const {
  const Vec2 way = solution.xy() - fieldPosition;
  return wrapPositions ? Within(way, dimensions) : way;
}

void ScrollField::CheckPlaced() {
  if (Placed() || Length(WayHome()) > maxSuccessDist || std::abs(Scale() - solution.z) > maxSuccessScaleDelta) return;
  SetPlaced(true, nullptr, true);
  SetInteractive(false);
  GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = this});
  if (SoundFX* sounds = SoundFX::Instance(); sounds && doPlacedSound) sounds->Placed(-1);
}

void ScrollField::AlignSolution(Callback<> onAligned) {
  if (TheTweens.IsRunning(m_align)) return;
  const Vec3 from(fieldPosition, Scale()), to(fieldPosition + WayHome(), solution.z);
  auto step = [=, this](float part, float) {
    const Vec3 now = Lerp(from, to, part);
    object().SetLocalScale({now.z, now.z, now.z});
    SetFieldPosition(now.xy());
  };
  m_align = TheTweens.Value(
      0, 1, alignSpeed,
      {.ease = Ease::InOutQuad, .onStep = {this, step}, .onComplete = std::move(onAligned), .on = &object()});
}
