#include "game/mechanics/storage/DrawerExpandable.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(DrawerExpandable)

void DrawerExpandable::Init() {
  if (m_isInitialized) return;
  Drawer::Init();
  m_startLoc = object().LocalPosition().xy();
  m_originalClosedPosition = FullyClosedPosition->LocalPosition().xy();
  auto remember = [](const std::vector<Ref<BoxCollider>>& walls) {
    std::vector<WallInfo> infos;
    for (BoxCollider* wall : walls) infos.push_back({wall, wall->object().LocalPosition().xy(), wall->Size()});
    return infos;
  };
  m_adjustingWalls = remember(AdjustingWallColliders);
  m_backWalls = remember(BackWallColliders);
  for (BoxCollider* target : object().AllInChildren<BoxCollider>(Inactive::Included))
    if (target->object().tag == "Target") m_targets.push_back(target);
}

void DrawerExpandable::PhysicsStep() {
  Drawer::PhysicsStep();
  SetWallsAndFloorSize();
  FloorCollider->SetEnabled(NormalizedDrawerPosition() > FloorActivationThreshold);
  for (LevelObject* content : ContainedObjects)
    if (content) SetContentEnabled(*content, !Closed());
}

void DrawerExpandable::SetContentEnabled(LevelObject& content, bool enabled) {
  content.SetPreventSelection(!enabled);
  if (auto* dragObj = dynamic_cast<DragObject*>(&content)) dragObj->DisableTargetsDetection(!enabled, false);
}

// From the box, wherever it closes now.
float DrawerExpandable::NormalizedDrawerPosition() const {
  if (!IsSlidingDrawer()) return 0;
  return Helpers::VectorInverseLerp(Vec3(m_originalClosedPosition), FullyOpenPosition->LocalPosition(),
                                    object().LocalPosition());
}

bool DrawerExpandable::CalculateManualIsDrawerOpen() const {
  return Drawer::CalculateManualIsDrawerOpen() ||
         (IsSlidingDrawer() && !Locked() && !Inaccessible() && !m_improperlyContainedObjects.empty());
}

// ---- Its inside

void DrawerExpandable::SetWallsAndFloorSize() {
  constexpr float kLeast = 0.01f;
  const Vec2 way = object().LocalPosition().xy() - m_startLoc;
  const bool alongX = std::abs(way.x) > kLeast, alongY = std::abs(way.y) > kLeast;
  if (alongX && alongY)
    return LogWarning("Logic for expandable drawer not available for a drawer that can move in the X and Y axis. " +
                      object().name + " does.");
  if (!alongX && !alongY) return;
  const Vec2 along = alongY ? Vec2{0, 1} : Vec2{1, 0}, across = Vec2{1, 1} - along;
  const Vec2 reach = (AnchoredWallCollider->object().Position() - ClosestBoxEdgePoint->Position()).xy();
  for (const auto& [wall, position, size] : m_backWalls) wall->object().SetLocalPosition(Vec3(position - way));
  for (const auto& [wall, position, size] : m_adjustingWalls) {
    wall->SetSize(size * across + Vec2{std::abs(reach.x), std::abs(reach.y)} * along);
    wall->object().SetLocalPosition(Vec3(position - way * along * 0.5f));
  }
  AdjustFloor();
}

void DrawerExpandable::AdjustFloor() {
  auto* floor = FloorCollider.As<BoxCollider>();
  if (!floor) return LogWarning("Cannot adjust non-box floor collider for drawer " + object().name);
  const Vec2 edge = ClosestBoxEdgePoint->Position().xy(), end = AnchoredWallCollider->object().Position().xy();
  Rect inside = Joined({edge, edge}, {end, end});
  for (const auto& [wall, position, size] : m_adjustingWalls) {
    const Vec2 side = wall->object().Position().xy();
    inside = Joined(inside, {side, side});
  }
  const Vec2 size = inside.Size();
  const bool isUpright = std::fmod(floor->object().Rotation(), 180.0f) < 1;
  floor->SetSize(isUpright ? size : Vec2{size.y, size.x});
  floor->object().SetPosition(Vec3(inside.Centre()));
  for (BoxCollider* target : m_targets) {
    if (!target) continue;
    target->SetSize(size);
    target->SetOffset(target->object().ToLocal(floor->object().Position()).xy());  // wherever things snap to in there
  }
}

float DrawerExpandable::CurrentOpeningSize() const {
  const auto* floor = FloorCollider.As<BoxCollider>();
  return floor ? std::max(floor->Size().x, floor->Size().y) : 0;
}

bool DrawerExpandable::CanFitObject(const LevelObject& object) const {
  const Vec3 size = object.collider ? object.collider->WorldBounds().Size() : Vec3();
  return size.x < CurrentOpeningSize() && size.y < CurrentOpeningSize();
}

// ---- What lies in it

void DrawerExpandable::AddObject(LevelObject& added) {
  if (!ContainsObject(&added)) ContainedObjects.push_back(&added);
  added.object().SetParent(ObjectsContainer ? &*ObjectsContainer : &object());
  if (auto* dragObj = dynamic_cast<DragObject*>(&added)) dragObj->SetAllowOffscreen(true);
  SetInside(added, true);
  const bool sticksOut = !CanFitObject(added) || Helpers::Contains(Obstacles, &added);
  if (sticksOut && !Helpers::Contains(m_improperlyContainedObjects, &added))
    m_improperlyContainedObjects.push_back(&added);
  LimitClosing();
}

void DrawerExpandable::RemoveObject(LevelObject& removed) {
  Drawer::RemoveObject(removed);
  std::erase(m_improperlyContainedObjects, &removed);
  SetInside(removed, false);
  SetContentEnabled(removed, true);
  LimitClosing();
}

// In there the mask covers it, and the walls hold it: those at the back only when it is too long to go under the box.
void DrawerExpandable::SetInside(const LevelObject& content, bool isInside) {
  auto ignore = [&](Collider* part, bool passes) { Helpers::IgnoreCollision(content.collider, part, passes); };
  ignore(FloorCollider, isInside);
  ignore(AnchoredWallCollider, true);
  for (Collider* wall : BackWallColliders) ignore(wall, !isInside || CanFitObject(content));
  for (Collider* wall : AdjustingWallColliders) ignore(wall, !isInside);
  if (auto* obscured = content.object().Get<ObscureCollider>()) {
    obscured->AddObscurer(isInside ? MaskCollider : FloorCollider);
    obscured->RemoveObscurer(isInside ? FloorCollider : MaskCollider);
  }
}

std::vector<LevelObject*> DrawerExpandable::RemoveExternalObjects() {
  std::vector<LevelObject*> outside;
  for (LevelObject* content : ContainedObjects)
    if (content && boxRenderer && boxRenderer->sprite &&
        !boxRenderer->sprite->Bounds().Contains(content->object().LocalPosition().xy()))
      outside.push_back(content);
  for (LevelObject* content : outside) RemoveObject(*content);
  return outside;
}

// What sticks out moves the closed end of the track outwards, though never past where the drawer is now.
void DrawerExpandable::LimitClosing() {
  const Vec2 way = FullyOpenPosition->LocalPosition().xy() - m_originalClosedPosition, outwards = Unit(way);
  float open = 0;
  if (!m_improperlyContainedObjects.empty()) {
    float lost = MinimimumLostSpaceOnObstruction;
    for (const LevelObject* content : m_improperlyContainedObjects)
      if (content) lost = std::max(lost, Protrusion(*content, outwards));
    const Vec3 box = ClosestBoxEdgePoint->LocalPosition() - FarthestBoxEdgePoint->LocalPosition();
    open = std::max(lost - Vec2::Dot(box.xy(), outwards), MinimimumLostSpaceOnObstruction);
    const float now = Vec2::Dot(object().LocalPosition().xy() - m_originalClosedPosition, outwards);
    open = std::min({open, Length(way), now});
  }
  FullyClosedPosition->SetLocalPosition(Vec3(m_originalClosedPosition + outwards * open));
}

float DrawerExpandable::Protrusion(const LevelObject& content, Vec2 outwards) const {
  const Vec2 size = content.collider ? content.collider->WorldBounds().Size().xy() : Vec2();
  const float along = Vec2::Dot(size, {std::abs(outwards.x), std::abs(outwards.y)});
  return along - std::max(0.0f, Vec2::Dot(content.object().LocalPosition().xy(), outwards));
}
