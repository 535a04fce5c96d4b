#pragma once
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/ObjectsOrder.h"
#include "tests/game/objects/Tray.h"

// A row to be filled by the test, in a box around the middle of the table.
struct Shelf : Tray {
  Shuffleables& row = *tray->Add<Shuffleables>();
  BoxCollider& box = Slot("Box", {}, *tray);

  Shelf() {
    box.SetSize({6, 3});
    row.dragBounds = &box;
    row.shuffleSpeed = 0.1f;
  }

  DragObject& Book(const char* name, Vec2 at, Vec2 size = {1, 2}) {
    auto& book = *Box(name, at, size, "Object", *tray).object().Add<DragObject>();
    book.pickupTiltRandom = false;
    book.pickupGrowScale = 0;
    row.shuffleObjects.push_back(&book);
    return book;
  }

  ObjectsOrder& Accept(std::initializer_list<const char*> names) {
    auto& order = *NewObject("Order", tray)->Add<ObjectsOrder>();
    for (const char* name : names) order.objectsOrder.push_back(*name ? tray->Child(name) : nullptr);
    row.solutions.push_back(&order);
    return order;
  }

  std::string Order() {  // by first letters; a dash is an empty space
    std::string order;
    for (const DragObjectBase* member : row.ObjectsInShuffle()) order += member ? member->object().name[0] : '-';
    return order;
  }
};
