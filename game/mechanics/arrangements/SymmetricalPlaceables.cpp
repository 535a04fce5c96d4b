#include "game/mechanics/arrangements/SymmetricalPlaceables.h"

#include <algorithm>
#include <cmath>

#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "game/mechanics/arrangements/ScatterGrid.h"
#include "game/objects/SelectionGroup.h"

REGISTER_COMPONENT(SymmetricalPlaceables)

void SymmetricalPlaceables::Started() {
  if (!m_initialized) Init(PlaceableObjects, false);
  RegisterObjectController();
}

void SymmetricalPlaceables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(PlaceableObjects, this,
                                                         &SymmetricalPlaceables::CheckObjectsSymmetry);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(PlaceableObjects, this,
                                                          &SymmetricalPlaceables::ObjectIsMoving);
}

// ---- Its objects

void SymmetricalPlaceables::Init(std::vector<Ref<PlaceableObject>> placeableObjects, bool clearPrevious) {
  if (clearPrevious)
    for (PlaceableObject* previous : PlaceableObjects)
      if (previous) DestroyAtFrameEnd(&previous->object());
  PlaceableObjects = std::move(placeableObjects);
  InitializeObjects();
  SetupObjects();
  m_initialized = true;
}

void SymmetricalPlaceables::SetNewObjects(const std::vector<Ref<LevelObject>>& objects) {
  PlaceableObjects.clear();
  for (const Ref<LevelObject>& object : objects)
    if (auto* placeable = object.As<PlaceableObject>()) PlaceableObjects.push_back(placeable);
  if (level) InitializeObjects();
  SetupObjects();
}

void SymmetricalPlaceables::SetupObjects() {
  const std::vector<Ref<LevelObject>> objects(PlaceableObjects.begin(), PlaceableObjects.end());
  SetObjects(objects);
  if (auto* selection = object().Get<SelectionGroup>()) selection->SetGroupObjects(objects);
}

void SymmetricalPlaceables::InitializeObjects() {
  std::erase(PlaceableObjects, nullptr);
  for (PlaceableObject* placeable : std::vector(PlaceableObjects)) {
    if (placeable->Symmetrical) continue;
    SceneObject& partner = *Instantiate(placeable->object(), placeable->object().Parent());
    partner.name = placeable->object().name + " - Partner";
    placeable->SetPartner(partner.Need<PlaceableObject>());
    PlaceableObjects.push_back(placeable->Partner());
  }
  Collider* area = ObjectsContainer ? ObjectsContainer->Get<Collider>() : nullptr;
  for (PlaceableObject* placeable : PlaceableObjects) {
    if (area) placeable->SetConfinementArea(area);
    placeable->object().SetPosition(Helpers::RandomPointInBounds(TheRandom, placeable->GetConfinementAreaBounds()));
  }
  if (area) PositionObjects(area->WorldBounds());
}

// ---- Scattering them

static int CellsOf(float length, float cell) { return static_cast<int>(std::ceil(length / cell)); }

void SymmetricalPlaceables::PositionObjects(const Bounds& area) {
  std::vector<ScatterGrid> shapes;
  for (PlaceableObject* placeable : PlaceableObjects) {
    placeable->object().SetLocalPosition({});
    shapes.push_back(GetObjectGridPoints(*placeable));
  }
  const Vec2Int cells{CellsOf(area.Size().x, AREA_TEST_STEP), CellsOf(area.Size().y, AREA_TEST_STEP)};
  const auto places = ScatterShapes(TheRandom, cells, shapes);
  for (std::size_t i = 0; i < places.size(); ++i)
    if (places[i])
      PlaceableObjects[i]->object().SetLocalPosition(
          {(places[i]->x + shapes[i].Width() * 0.5f) * AREA_TEST_STEP - area.extents.x,
           (places[i]->y + shapes[i].Height() * 0.5f) * AREA_TEST_STEP - area.extents.y});
}

ScatterGrid SymmetricalPlaceables::GetObjectGridPoints(const PlaceableObject& placeable) {
  if (!placeable.collider) return {0, 0};
  const Rect box = placeable.collider->WorldBounds().Flat();
  const int width = CellsOf(box.Size().x, AREA_TEST_STEP), height = CellsOf(box.Size().y, AREA_TEST_STEP);
  ScatterGrid points(width, height);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < width; ++x)
      if (placeable.collider->ShapeContains(box.min + box.Size() * Vec2{float(x) / width, float(y) / height}))
        points.Take(x, y);
  return points;
}

// ---- Whether they lie well

// From 0 to 1, of the smaller one.
static float OverlappingPart(const Collider& a, const Collider& b) {
  const Rect boxA = a.WorldBounds().Flat(), boxB = b.WorldBounds().Flat();
  const Rect all{{std::min(boxA.min.x, boxB.min.x), std::min(boxA.min.y, boxB.min.y)},
                 {std::max(boxA.max.x, boxB.max.x), std::max(boxA.max.y, boxB.max.y)}};
  int inA = 0, inB = 0, inBoth = 0;
  constexpr int cells = 40;
  for (int i = 0; i < cells * cells; ++i) {
    const Vec2 cell{(i % cells + 0.5f) / cells, (i / cells + 0.5f) / cells};
    const Vec2 point = all.min + all.Size() * cell;
    const bool isInA = boxA.Contains(point) && a.ShapeContains(point);
    const bool isInB = boxB.Contains(point) && b.ShapeContains(point);
    inA += isInA, inB += isInB, inBoth += isInA && isInB;
  }
  return static_cast<float>(inBoth) / std::max(std::min(inA, inB), 1);
}

int SymmetricalPlaceables::GetObjectOverlapCount(const PlaceableObject& placeable, bool includeHeld) const {
  if (AllowOverlap || !placeable.collider) return 0;
  const LayerMask others = includeHeld ? LayerMask::Of({"Object", "IsBeingHeld"}) : LayerMask::Of({"Object"});
  std::vector<Collider*> over = Physics::Get().Overlapping(*placeable.collider, others);
  if (OverlapTolerance > 0)
    std::erase_if(over,
                  [&](Collider* other) { return OverlappingPart(*placeable.collider, *other) <= OverlapTolerance; });
  return static_cast<int>(over.size());
}

void SymmetricalPlaceables::MarkOverlaps() {
  for (PlaceableObject* placeable : PlaceableObjects)
    if (placeable) placeable->IsCrossed = !placeable->isBeingHeld && GetObjectOverlapCount(*placeable) > 0;
}

bool SymmetricalPlaceables::MayPlace(const PlaceableObject& placeable) const {
  auto liesWell = [this](const PlaceableObject& one) {
    const bool isInside =
        !RequirePlacementInBounds || (boundsCollider && boundsCollider->Contains(one.object().Position().xy()));
    return !one.isBeingHeld && isInside && GetObjectOverlapCount(one) == 0;
  };
  const PlaceableObject* partner = placeable.Partner();
  return placeable.IsSymmetricallyPositioned(MaxPositionDist) && liesWell(placeable) &&
         (!partner || liesWell(*partner));
}

static void SetPairPlaced(PlaceableObject& placeable, bool placed) {
  Ref<PlaceableObject> partner = placeable.Partner();
  placeable.SetPlaced(placed);
  if (partner) partner->SetPlaced(placed);
}

void SymmetricalPlaceables::CheckObjectsSymmetry(PlaceableObject&) {
  for (const Ref<PlaceableObject>& placeable : std::vector(PlaceableObjects)) {
    if (!placeable || placeable->IsMirrorImage() || placeable->IsSnapping()) continue;
    PlaceableObject* partner = placeable->Partner();
    if (!MayPlace(*placeable)) {
      placeable->UnSnap();
      SetPairPlaced(*placeable, false);
    } else if (!placeable->SnapOnDrop || placeable->Snapped) {
      SetPairPlaced(*placeable, true);
    } else {
      const Vec2 opposite = (partner ? *partner : *placeable).object().Position().xy();
      placeable->Snap({partner ? -opposite.x : 0, opposite.y}, {this, &SymmetricalPlaceables::CheckObjectsPlacement});
    }
    const bool matches = placeable->Placed() || placeable->IsSnapping();
    if (AllowOverlap && matches && partner && placeable->renderer && partner->renderer)
      Helpers::DrawWith(*partner->renderer, *placeable->renderer, -1);
  }
  MarkOverlaps();
  UpdateSolvedCondition();
}

void SymmetricalPlaceables::CheckObjectsPlacement(PlaceableObject& snappedObj) {
  SetPairPlaced(snappedObj, MayPlace(snappedObj));
  UpdateSolvedCondition();
}

void SymmetricalPlaceables::ObjectIsMoving(PlaceableObject&) {
  if (AllowOverlap || IsSolved) return;
  MarkOverlaps();
  if (OverlapTintAmount <= 0) return;
  for (PlaceableObject* placeable : PlaceableObjects) {
    if (!placeable || !placeable->renderer) continue;
    const float darkness = GetObjectOverlapCount(*placeable, true) > 0 ? Clamp01(OverlapTintAmount) : 0;
    placeable->renderer->color = Lerp(placeable->originRendererColor, {0, 0, 0, 1}, darkness);
  }
}

// ---- Solved

void SymmetricalPlaceables::UpdateSolvedCondition() {
  if (IsSolved || !LevelObject::AreAllPlaced(PlaceableObjects)) return;
  if (SeamSprite) {
    SceneObject& seam = SeamSprite->object();
    TheTweens.Scale(seam, {0, 0, seam.LocalScale().z}, 1);
  }
  Report(true);
}
