#include "game/mechanics/rows/LayoutController.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(LayoutController)

// ---- The line

static Vec2 PointOf(const LayoutController::LayoutDetails& line, float part, Vec2& normal) {
  if (!line.start || !line.end) return {};
  auto unbent = [&, start = line.start->Position().xy(), end = line.end->Position().xy()](float at) {
    return Lerp(start, end, Clamp01(at));
  };
  constexpr float kStep = 0.01f;
  const Vec2 point = unbent(part), way = Unit(part <= 0 ? unbent(part + kStep) - point : point - unbent(part - kStep));
  normal = {way.y, -way.x};
  return point + normal * (line.curve.At(part) * line.curveHeightScale);
}

Vec2 LayoutController::GetLayoutNormalPos(float layoutPosUp, Vec2& layoutNormal) const {
  return PointOf(layoutDetails, layoutPosUp, layoutNormal);
}

Vec2 LayoutController::GetLayoutNormalPos(float layoutPosUp) const {
  Vec2 normal;
  return GetLayoutNormalPos(layoutPosUp, normal);
}

std::vector<LayoutController::LayoutPoint> LayoutController::GetLayoutPoints(int objectCount) const {
  std::vector<LayoutPoint> points(objectCount);
  for (int i = 0; i < objectCount; ++i) {
    const float part = objectCount > 1 ? static_cast<float>(i) / static_cast<float>(objectCount - 1) : 0.5f;
    points[i].index = i;
    points[i].position = GetLayoutNormalPos(part, points[i].up);
  }
  return points;
}

float LayoutController::GetLayoutLineLength(const LayoutDetails& layoutDetails) {
  if (!layoutDetails.start || !layoutDetails.end) return 0;
  if (layoutDetails.curve.IsEmpty())
    return Length(layoutDetails.end->LocalPosition() - layoutDetails.start->LocalPosition());
  constexpr int kSteps = 100;
  Vec2 normal, last = PointOf(layoutDetails, 0, normal);
  float length = 0;
  for (int i = 1; i <= kSteps; ++i) {
    const Vec2 next = PointOf(layoutDetails, static_cast<float>(i) / kSteps, normal);
    length += Length(next - std::exchange(last, next));
  }
  return length;
}

// ---- Its objects

// In the hand, or just let go: it keeps the point that the others have left free for it.
static bool IsAnchored(const DragObjectBase* object) {
  return object->isBeingHeld || object->isDropping || object->isActive;
}

std::vector<DragObjectBase*> LayoutController::FromStartToEnd(std::vector<DragObjectBase*> objects,
                                                              const std::vector<LayoutPoint>& points) const {
  DragObjectBase* anchored = nullptr;
  if (auto last = std::find_if(objects.rbegin(), objects.rend(), IsAnchored); last != objects.rend()) {
    anchored = *last;
    std::erase(objects, anchored);
  }
  auto part = [start = layoutDetails.start->Position().xy(),
               end = layoutDetails.end->Position().xy()](const DragObjectBase* object) {
    return Helpers::VectorInverseLerp(start, end, object->object().Position().xy());
  };
  StableSort(objects, [&](DragObjectBase* a, DragObjectBase* b) { return part(a) < part(b); });
  if (!anchored) return objects;
  auto distance = [at = anchored->object().Position().xy()](const LayoutPoint& p) { return Length(p.position - at); };
  auto nearest = std::min_element(points.begin(), points.end(), [&](const LayoutPoint& a, const LayoutPoint& b) {
    return distance(a) < distance(b);
  });
  objects.insert(objects.begin() + nearest->index, anchored);
  return objects;
}

// The new order is known before anybody moves: whoever arrives at once may ask for it.
void LayoutController::LayoutObjects(Objects layoutObjects, bool tweenToPosition, float tweenSeconds,
                                     Callback<DragObjectBase&> onObjectPositioned) {
  if (!layoutDetails.start || !layoutDetails.end) return;
  std::erase(*layoutObjects, nullptr);
  const std::vector<LayoutPoint> points = GetLayoutPoints(static_cast<int>(layoutObjects->size()));
  const std::vector<DragObjectBase*> inOrder = FromStartToEnd({layoutObjects.begin(), layoutObjects.end()}, points);
  layoutObjects->assign(inOrder.rbegin(), inOrder.rend());
  currentOrder = layoutObjects;
  SetLayoutRenderOrder(currentOrder);

  std::vector<Ref<DragObjectBase>> toMove(inOrder.begin(), inOrder.end());
  for (const LayoutPoint& point : points) {
    DragObjectBase* object = toMove[point.index];
    if (!object || object->isBeingHeld) continue;
    constexpr float kThere = 0.1f;
    if (tweenToPosition && Length(object->object().Position().xy() - point.position) > kThere) {
      object->MoveObjectToPosition(Vec3(point.position), tweenSeconds, Ease::OutCubic, false, onObjectPositioned);
    } else {
      object->CancelMoveToPosition();
      object->object().SetPosition(Vec3(point.position));
      onObjectPositioned(*object);
    }
  }
}

void LayoutController::SetLayoutRenderOrder(const Objects& shuffleObjects) const {
  if (layoutDetails.ordering != LayoutSortType::None)
    DrawAsRow(*shuffleObjects, layoutDetails.ordering == LayoutSortType::Forwards);
}

void LayoutController::DrawAsRow(std::vector<Ref<DragObjectBase>> row, bool firstInFront) {
  if (firstInFront) std::reverse(row.begin(), row.end());
  const int count = static_cast<int>(row.size());
  int order = 0;
  for (const DragObjectBase* object : row) {
    if (!object || !object->renderer) continue;
    Helpers::SetRendererSortOrder(*object->renderer, object->isBeingHeld ? order + count : order);
    ++order;
  }
}
