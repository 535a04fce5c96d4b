// How the things of a row are sorted and set side by side: in a box, from left to right or upwards, or along a line.
#include <algorithm>

#include "engine/core/Log.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"

using Objects = Shuffleables::Objects;

// ---- What all have in common

float Shuffleables::LayoutHandler::ShuffleableWidthArea() const {
  return shuffleables.dragBounds ? shuffleables.dragBounds->Size().x - 2 * shuffleables.dragBoundsMargin : 0;
}

float Shuffleables::LayoutHandler::ShuffleableHeightArea() const {
  return shuffleables.dragBounds ? shuffleables.dragBounds->Size().y - 2 * shuffleables.dragBoundsMargin : 0;
}

Vec2 Shuffleables::LayoutHandler::GetObjectCalcSize(const DragObjectBase* shuffleObj) const {
  if (shuffleables.widthCalcType == WidthCalcType::FixedSize) return shuffleables.shuffleObjCalcSize;
  if (!shuffleObj) return {};
  if (shuffleables.widthCalcType == WidthCalcType::OriginSize) return shuffleObj->originSize;
  return shuffleObj->collider ? shuffleObj->collider->WorldBounds().Size().xy() : Vec2();
}

void Shuffleables::LayoutHandler::MoveObjectToPoint(DragObjectBase& shuffleObj, Vec3 to, bool tweenShuffle,
                                                    DragAxis moveAxis) const {
  constexpr float kThere = 0.0001f;
  if (Length(shuffleObj.object().Position().xy() - to.xy()) <= kThere) shuffleObj.CancelMoveToPosition();
  else if (!tweenShuffle) shuffleObj.object().SetPosition(to);
  else shuffleObj.MoveObjectToPosition(to, shuffleables.shuffleSpeed, Ease::OutCubic, false, {}, moveAxis);
}

static int SlotsIn(float length, float slot) { return slot > 0 ? static_cast<int>(Round(length / slot)) : 0; }

// ---- In a box

// Along one of its axes.
class Shuffleables::BoxLayoutHandler : public LayoutHandler {
 public:
  BoxLayoutHandler(Shuffleables& row, float Vec2::* axis) : LayoutHandler(row), m_axis(axis) {}

  void SortObjects(const DragObjectBase* interactedObj) override {
    Objects& row = *shuffleables.m_objectsInShuffle;
    std::erase(row, nullptr);
    if (shuffleables.swapOnDrop && interactedObj) return ChangePlaces(*interactedObj);
    const bool byFirstEdge = ComparesFirstEdges(interactedObj);
    auto edge = [&](const DragObjectBase* object) {
      return At(*object) + (byFirstEdge ? -0.5f : 0.5f) * GetObjectCalcSize(object).*m_axis;
    };
    StableSort(row, [&](const DragObjectBase* a, const DragObjectBase* b) {
      constexpr float kSame = 0.001f;  // in a full row, the hand can't get further than to the first or last place
      const float ahead = edge(b) - edge(a);
      if (std::abs(ahead) < kSame && (a == interactedObj || b == interactedObj))
        return byFirstEdge == (a == interactedObj);
      return ahead > 0;
    });
    const bool areAlike = shuffleables.widthCalcType == WidthCalcType::FixedSize && !shuffleables.allowEmptySpaces;
    if (areAlike && shuffleables.takesNearestPlace) TakeNearestPlace(interactedObj);
  }

  bool CanObjectsAllFit(const Objects& objects) const override {
    constexpr float kTolerance = -0.0001f;
    return GetLayoutSpacing(objects) >= kTolerance;
  }

  int MaxFixedObjectsFit() const override { return SlotsIn(Area(), shuffleables.shuffleObjCalcSize.*m_axis); }

 protected:
  float Area() const { return m_axis == &Vec2::x ? ShuffleableWidthArea() : ShuffleableHeightArea(); }
  float Start() const {
    return shuffleables.dragBounds->WorldBounds().Min().xy().*m_axis + shuffleables.dragBoundsMargin;
  }
  float At(const DragObjectBase& object) const { return object.object().Position().xy().*m_axis; }
  float Middle(const DragObjectBase& object) const {
    return object.collider ? object.collider->WorldBounds().centre.xy().*m_axis : At(object);
  }

  float GetLayoutSpacing(const Objects& objects) const {  // the same before, between and after them
    float free = Area();
    for (const DragObjectBase* object : objects) free -= GetObjectCalcSize(object).*m_axis;
    return free / static_cast<float>(objects.size() + 1);
  }

  // Tells where each of them belongs, except what is held: its place stays free.
  template <class Put> void ForEachPlace(Put put) const {
    if (!shuffleables.dragBounds) return;
    const Objects row = *shuffleables.m_objectsInShuffle;
    const float gap = GetLayoutSpacing(row);
    float edge = Start() + gap;
    for (std::size_t i = 0; i < row.size(); ++i) {
      const float size = GetObjectCalcSize(row[i]).*m_axis;
      if (row[i] && !row[i]->isBeingHeld) {
        const Vec2 offset = row[i]->collider ? row[i]->collider->Offset() : Vec2();
        put(*row[i], i, edge + size / 2 - offset.*m_axis);
      }
      edge += size + gap;
    }
  }

 private:
  // Where all places are alike, what the hand moves gets the one that it is over.
  void TakeNearestPlace(const DragObjectBase* interactedObj) {
    Objects& row = *shuffleables.m_objectsInShuffle;
    auto moved = std::find(row.begin(), row.end(), interactedObj);
    if (!interactedObj || moved == row.end() || !shuffleables.dragBounds) return;
    const Ref<DragObjectBase> object = *moved;
    const int place = PlaceUnder(*object);
    row.erase(moved);
    row.insert(row.begin() + place, object);
  }

  int PlaceUnder(const DragObjectBase& object) const {
    const float last = static_cast<float>(shuffleables.m_objectsInShuffle->size() - 1);
    return static_cast<int>(Clamp(Round(PlacesPast(object)), 0, last));
  }

  // How far it is from the middle of the first place.
  float PlacesPast(const DragObjectBase& object) const {
    const float gap = GetLayoutSpacing(*shuffleables.m_objectsInShuffle), size = GetObjectCalcSize(&object).*m_axis;
    return size + gap > 0 ? (Middle(object) - Start() - gap - size / 2) / (size + gap) : 0;
  }

  // It changes places with what it is over. Far from all of them, each stands where it stood before.
  void ChangePlaces(const DragObjectBase& moved) {
    constexpr float kReach = 0.75f;  // of a place
    Objects& row = *shuffleables.m_objectsInShuffle;
    if (!std::is_permutation(row.begin(), row.end(), m_before.begin(), m_before.end())) m_before = row;
    row = m_before;
    std::erase(row, nullptr);
    const int from = shuffleables.GetObjectShuffleIndex(moved);
    if (from >= 0 && shuffleables.dragBounds) {
      const int to = PlaceUnder(moved);
      float Vec2::* const crosswise = m_axis == &Vec2::x ? &Vec2::y : &Vec2::x;
      const Vec2 away = row[to]->object().Position().xy() - moved.object().Position().xy();
      const float across = away.*crosswise / GetObjectCalcSize(&moved).*m_axis;
      if (Length(Vec2{PlacesPast(moved) - static_cast<float>(to), across}) <= kReach) std::swap(row[from], row[to]);
    }
    if (!moved.isBeingHeld) m_before.clear();
  }

  // Something small passes a larger neighbour only beyond its middle, from either side.
  bool ComparesFirstEdges(const DragObjectBase* interactedObj) const {
    if (!interactedObj) return true;
    auto size = [this](const DragObjectBase& object) {
      return object.collider ? object.collider->WorldBounds().Size().xy().*m_axis : 0;
    };
    const DragObjectBase* overlapped = shuffleables.GetOverlappedObject(*interactedObj);
    if (overlapped && size(*overlapped) > size(*interactedObj)) return At(*overlapped) < At(*interactedObj);
    return !shuffleables.dragBounds || At(*interactedObj) <= shuffleables.dragBounds->WorldBounds().centre.xy().*m_axis;
  }

  float Vec2::* m_axis;
  Objects m_before;  // the row when something was taken out of it, with swapOnDrop
};

class Shuffleables::HorizontalLayoutHandler : public BoxLayoutHandler {
 public:
  explicit HorizontalLayoutHandler(Shuffleables& row) : BoxLayoutHandler(row, &Vec2::x) {}

  void SortObjects(const DragObjectBase* interactedObj) override {
    if (shuffleables.dynamicAlignObjectsInShuffle) UpdateDynamicPositions();
    BoxLayoutHandler::SortObjects(interactedObj);
    if (shuffleables.allowEmptySpaces) AdjustObjectSortingToIncludeSpaces();
  }

  void PositionObjectsInShuffle(bool tweenShuffle) override {
    const std::vector<Ref<SceneObject>>& heights = shuffleables.dynamicPositions;
    const bool followsHeights = shuffleables.dynamicAlignObjectsInShuffle && !heights.empty();
    const bool staysLevel = !shuffleables.dynamicAlignObjectsInShuffle && !shuffleables.verticalAlignObjectsInShuffle;
    shuffleables.m_shufflePositions.assign(shuffleables.m_objectsInShuffle->size(), {});
    ForEachPlace([&](DragObjectBase& object, std::size_t index, float x) {
      Vec3 to = object.object().Position();
      to.x = x;
      if (followsHeights && index < heights.size() && heights[index]) to.y = heights[index]->Position().y;
      else if (!followsHeights && shuffleables.verticalAlignObjectsInShuffle)
        to.y = shuffleables.dragBounds->WorldBounds().centre.y;
      shuffleables.m_shufflePositions[index] = to.xy();
      MoveObjectToPoint(object, to, tweenShuffle, staysLevel ? DragAxis::X : DragAxis::None);
    });
  }

 private:
  void UpdateDynamicPositions() {
    std::vector<Ref<SceneObject>>& heights = shuffleables.dynamicPositions;
    std::erase(heights, nullptr);
    StableSort(heights, [](SceneObject* a, SceneObject* b) { return a->Position().x < b->Position().x; });
  }

  // Each takes the slot that it is over, or the next free one, but leaves enough of them to those that follow.
  void AdjustObjectSortingToIncludeSpaces() {
    Objects& row = *shuffleables.m_objectsInShuffle;
    const int slots = MaxFixedObjectsFit(), count = static_cast<int>(row.size());
    if (count > slots || !shuffleables.dragBounds) return;
    const float width = Area() / static_cast<float>(slots);
    Objects withSpaces(slots);
    for (int i = 0, next = 0; i < count; ++i) {
      const float over = Clamp(std::floor((Middle(*row[i]) - Start()) / width), static_cast<float>(next),
                               static_cast<float>(slots - count + i));
      next = static_cast<int>(over) + 1;
      withSpaces[next - 1] = row[i];
    }
    row = withSpaces;
  }
};

class Shuffleables::VerticalLayoutHandler : public BoxLayoutHandler {
 public:
  explicit VerticalLayoutHandler(Shuffleables& row) : BoxLayoutHandler(row, &Vec2::y) {}

  void PositionObjectsInShuffle(bool tweenShuffle) override {
    ForEachPlace([&](DragObjectBase& object, std::size_t, float y) {
      const Vec3 now = object.object().Position();
      MoveObjectToPoint(object, {now.x, y, now.z}, tweenShuffle, DragAxis::Y);
    });
  }
};

// ---- Along a line, from its start up to, but not onto, its end

class Shuffleables::LineLayoutHandler : public LayoutHandler {
 public:
  explicit LineLayoutHandler(Shuffleables& row) : LayoutHandler(row) {
    if (!HasLine())
      LogError(
          "The Line Layout Handler requires the start and endpoints for the line that objects are intended to live "
          "on.");
  }

  void SortObjects(const DragObjectBase* interactedObj) override {
    std::erase(*shuffleables.m_objectsInShuffle, nullptr);
    if (!HasLine()) return;
    const Vec2 start = shuffleables.startPoint->Position().xy(), end = shuffleables.endPoint->Position().xy();
    auto distance = [&](const DragObjectBase* object) {
      return Length(Helpers::NearestPointOnLineSegment(start, end, object->object().Position().xy()) - start);
    };
    constexpr float kSame = 0.001f;
    StableSort(*shuffleables.m_objectsInShuffle, [&](const DragObjectBase* a, const DragObjectBase* b) {
      const float ahead = distance(b) - distance(a);
      return std::abs(ahead) < kSame ? a == interactedObj : ahead > 0;
    });
  }

  void PositionObjectsInShuffle(bool tweenShuffle) override {
    if (!HasLine()) return;
    const Objects row = *shuffleables.m_objectsInShuffle;
    const int count = static_cast<int>(row.size());
    int lowest = std::numeric_limits<int>::min();  // above all that was drawn below them, and no higher each time
    for (int i = 0; i < count; ++i)
      if (row[i]->renderer) lowest = std::max(lowest, row[i]->renderer->sortingOrder - i);
    for (int i = 0; i < count; ++i) {
      const float part = static_cast<float>(i) / static_cast<float>(count);
      const Vec2 to = Lerp(shuffleables.startPoint->Position().xy(), shuffleables.endPoint->Position().xy(), part);
      if (!row[i]->isBeingHeld) MoveObjectToPoint(*row[i], Vec3(to), tweenShuffle, DragAxis::None);
      if (row[i]->renderer) Helpers::SetRendererSortOrder(*row[i]->renderer, lowest + i);
    }
  }

  bool CanObjectsAllFit(const Objects&) const override { return true; }

  int MaxFixedObjectsFit() const override {
    if (!HasLine()) return 0;
    return SlotsIn(Length(shuffleables.endPoint->Position() - shuffleables.startPoint->Position()),
                   Length(shuffleables.shuffleObjCalcSize));
  }

 private:
  bool HasLine() const { return shuffleables.startPoint && shuffleables.endPoint; }
};

void Shuffleables::InitLayoutHandler() {
  switch (layoutDirection) {
    case LayoutDirection::Linear: m_layoutHandler = std::make_unique<LineLayoutHandler>(*this); return;
    case LayoutDirection::Vertical: m_layoutHandler = std::make_unique<VerticalLayoutHandler>(*this); return;
    case LayoutDirection::LayoutController:
      if (!LayoutController)  // which lays out the row in this handler's place
        LogWarning(
            "Shuffleables Layout Handler is using LayoutController for a layout direction, which is currently "
            "unsupported.");
      [[fallthrough]];
    case LayoutDirection::Horizontal: m_layoutHandler = std::make_unique<HorizontalLayoutHandler>(*this);
  }
}

// ---- What the hand moves, beside the others

bool Shuffleables::AreOverlapping(const DragObjectBase& interactedObj, const DragObjectBase& shuffleObj) {
  if (!shuffleObj.collider) return false;
  const float x = interactedObj.object().Position().x;
  const Bounds bounds = shuffleObj.collider->WorldBounds();
  return x >= bounds.Min().x && x <= bounds.Max().x;
}

const DragObjectBase* Shuffleables::GetOverlappedObject(const DragObjectBase& interactedObj) const {
  auto found = std::find_if(shuffleObjects.begin(), shuffleObjects.end(), [&](const DragObjectBase* object) {
    return object && object != &interactedObj && AreOverlapping(interactedObj, *object);
  });
  return found == shuffleObjects.end() ? nullptr : static_cast<const DragObjectBase*>(*found);
}
