#pragma once
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "tests/game/input/Table.h"

// The table with nothing but a floor, whose top y is -3: a test lays out boxes and the balls that go into them, begins,
// and moves them by hand.
struct Pantry : Table {
  SceneObject& level = *LevelInterface::Active()->LevelTransform();
  Ref<SceneObject> room;
  Ref<Collider> floor;

  Pantry() {
    LevelInterface::Active()->SetupLevelObjects({}, true, false);
    for (SceneObject* thing : std::vector(level.Children())) DestroyNow(thing);
    room = NewObject("Room", &level);
    room->SetActive(false);
    floor = &Shape("Floor", {0, -3.5f}, {30, 1}, "Surface");
  }

  BoxCollider& Shape(const char* name, Vec2 at, Vec2 size, LayerName layer, SceneObject* parent = nullptr) {
    SceneObject& object = *NewObject(name, parent ? parent : &*room);
    object.SetLocalPosition(Vec3(at));
    object.SetLayer(layer);
    auto& shape = *object.Add<BoxCollider>();
    shape.SetSize(size);
    return shape;
  }

  // One unit high, with slots on its floor, and a front so low that what stands in it can be taken.
  Container& Box(const char* name, Vec2 at, std::initializer_list<float> slots) {
    BoxCollider& front = Shape(name, at, {slots.size() * 1.0f, 0.2f}, "Object");
    front.SetOffset({0, -0.4f});
    SceneObject& object = front.object();
    object.Add<SpriteRenderer>();
    auto& box = *object.Add<Container>();
    box.pickupTiltRandom = false;
    box.pickupGrowScale = 0;
    auto& mouth = Shape("Mouth", {0, 0.6f}, {slots.size() * 1.0f, 0.4f}, "Surface", &object);
    mouth.SetTrigger(true);
    box.TargetPlacementCollider = &mouth;
    for (float x : slots) {
      SceneObject* slot = NewObject("Slot", &object);
      slot->SetLocalPosition({x, -0.5f});
      box.ContentTargetStates.push_back(slot);
    }
    return box;
  }

  // A picture and a collider of 0.8 units, with its position in the middle.
  ContainableObject& Ball(const char* name, Vec2 at, std::initializer_list<Container*> boxes) {
    SceneObject& object = Shape(name, at, {0.8f, 0.8f}, "Object").object();
    auto& picture = *object.Add<SpriteRenderer>();
    picture.sprite = std::make_shared<Sprite>("ball", Pixels(115, 115));
    picture.sortingLayer = SortingLayer::Foreground;
    object.Add<Rigidbody>()->SetConstraints(FreezeRotation);
    auto& ball = *object.Add<ContainableObject>();
    ball.TargetContainers.assign(boxes.begin(), boxes.end());
    ball.SceneFloorCollider = floor;
    ball.dropType = DragObjectBase::DropType::Physics;
    ball.pickupTiltRandom = false;
    return ball;
  }

  void Begin() {
    room->SetActive(true);
    Frames(3);
  }

  void Take(const LevelObject& thing) {
    PressAt(OnScreen(thing.SelectionPoint()));
    ASSERT_EQ(Held(), thing.object().name);
  }
  void Carry(Vec2 to) {
    hand.MoveMouse(OnScreen(to));
    Frames(2);
  }
  void Put(const LevelObject& thing, Vec2 to) {
    Take(thing);
    Carry(to);
    Release();
    Wait(1);
  }
  static Vec2 At(const Component& thing) { return thing.object().Position().xy(); }
};
