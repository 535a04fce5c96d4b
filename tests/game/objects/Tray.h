#pragma once
#include "engine/physics/BoxCollider.h"
#include "game/objects/Draggables.h"
#include "tests/game/input/Table.h"

// The table with nothing but a tray: a test lays out slots and the pieces that go into them, begins, and moves the
// pieces by hand.
struct Tray : Table {
  Ref<SceneObject> tray;
  Ref<Draggables> puzzle;  // of all the pieces

  Tray() {
    DestroyNow(&Thing("Menu"));  // its buttons would take the press from whatever lies below them
    Clear();
  }
  ~Tray() override { EXPECT_EQ(log.errors, std::vector<std::string>()); }

  void Clear() {
    SceneObject& level = *LevelInterface::Active()->LevelTransform();
    LevelInterface::Active()->SetupLevelObjects({}, true, false);
    for (SceneObject* thing : std::vector(level.Children())) DestroyNow(thing);
    tray = NewObject("Tray", &level);
    tray->SetActive(false);
    puzzle = tray->Add<Draggables>();
  }

  // To be played in place of the plain Draggables.
  template <class Kind> Kind& Use() {
    DestroyNow(puzzle);
    auto& made = *tray->Add<Kind>();
    puzzle = &made;
    return made;
  }

  SceneObject& Group(const char* name) {
    SceneObject& group = *NewObject(name, tray);
    puzzle->targetGroups.push_back(&group);
    return group;
  }

  BoxCollider& Box(const char* name, Vec2 at, Vec2 size, LayerName layer, SceneObject& parent) {
    SceneObject& box = *NewObject(name, &parent);
    box.SetLocalPosition(Vec3(at));
    box.SetLayer(layer);
    auto& shape = *box.Add<BoxCollider>();
    shape.SetSize(size);
    return shape;
  }

  BoxCollider& Slot(const char* name, Vec2 at, SceneObject& group) {
    BoxCollider& slot = Box(name, at, {1, 1}, "Ignore Raycast", group);
    slot.SetTrigger(true);
    return slot;
  }

  // Let go over one of its targets, it snaps there at once.
  template <class Kind = DragObject>
  Kind& Piece(const char* name, Vec2 at, std::initializer_list<Collider*> targets = {}) {
    auto& piece = *Box(name, at, {0.8f, 0.8f}, "Object", *tray).object().Add<Kind>();
    piece.targets = std::vector<Ref<Collider>>(targets.begin(), targets.end());
    piece.snapOnTarget = piece.allowReplacement = true;
    piece.snapEvent = DragObject::SnapType::Drop;
    piece.snapSpeed = 0.05f;
    piece.pickupTiltRandom = false;
    puzzle->dragObjects->push_back(&piece);
    return piece;
  }

  void Begin() {
    tray->SetActive(true);
    Frames(3);
  }

  void Take(const char* name) {
    PressAt(PixelOf(name));
    if (Held() != name) throw std::runtime_error(std::string(name) + " can't be taken: the hand holds " + Held());
  }
  void Carry(Vec2 to) {
    hand.MoveMouse(OnScreen(to));
    Frames(2);
  }
  // On the way there, how far another thing goes in one frame at most.
  float LongestStepOf(const char* other, Vec2 to) {
    constexpr int kFrames = 40;
    const Vec2 from = At(Held());
    float longest = 0;
    for (int i = 1; i <= kFrames; ++i) {
      const Vec2 before = At(other);
      hand.MoveMouse(OnScreen(Lerp(from, to, static_cast<float>(i) / kFrames)));
      Frames(1);
      longest = std::max(longest, Length(At(other) - before));
    }
    return longest;
  }
  void Drop() {
    Release();
    Frames(12);
  }
  void Put(const char* name, Vec2 to) {
    Take(name);
    Carry(to);
    Drop();
  }
};
