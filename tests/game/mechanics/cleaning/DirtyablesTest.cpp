#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "game/mechanics/cleaning/Dirtyables.h"
#include "game/mechanics/switches/IndexedSolution.h"
#include "game/mechanics/switches/IndexedSprite.h"
#include "tests/game/objects/Tray.h"

namespace {

// Three plates in a row, as dirty as can be, and a sponge.
struct DirtyPlates : Tray {
  Dirtyables& washing = *tray->Add<Dirtyables>();

  void SetUp() override {
    DestroyNow(&*puzzle);
    DragObject& sponge = *Box("Sponge", {-6, -3}, {0.8f, 0.8f}, "Object", *tray).object().Add<DragObject>();
    washing.cleanerObjects = {&sponge};
    for (int i = 0; i < 3; ++i) {
      const std::string name = "Plate " + std::to_string(i + 1);
      SceneObject& plate = Box(name.c_str(), {i * 3.0f - 3, 0}, {1, 1}, "Object", *tray).object();
      plate.Add<SpriteRenderer>();
      auto& look = *plate.Add<IndexedSprite>();
      look.Sprites.resize(3);
      look.CurrentIndex = 2;
      washing.dirtyObjects.push_back(plate.Add<DirtyObject>());
    }
  }

  IndexedSolution& Solution(std::vector<int> indexes, bool inOrder) {
    auto& solution = *NewObject("Solution", tray)->Add<IndexedSolution>();
    solution.matchOrder = inOrder;
    for (std::size_t i = 0; i < indexes.size(); ++i)
      solution.Solutions.push_back({washing.dirtyObjects[i]->object().Get<IndexedSprite>(), indexes[i]});
    washing.solutions.push_back(&solution);
    return solution;
  }
  std::vector<int> Dirt() {
    std::vector<int> all;
    for (DirtyObject* plate : washing.dirtyObjects) all.push_back(plate->DirtyIndex());
    return all;
  }
};

TEST_F(DirtyPlates, GetCleanerByEachStrokeHoweverFastAndDirtierByEachTouch) {
  Solution({0, 0, 0}, false);
  Begin();
  Take("Sponge");
  Carry({-6, 0});
  Carry({-3, 0});
  EXPECT_EQ(Dirt(), (std::vector{2, 2, 2})) << "it has yet to come out on the other side";
  Carry({6, 0});  // past two others at once
  EXPECT_EQ(Dirt(), (std::vector{1, 1, 1}));
  Carry({-6, 0});
  EXPECT_EQ(Dirt(), (std::vector{0, 0, 0}));
  EXPECT_TRUE(washing.IsSolved && washing.dirtyObjects[0]->Placed());
  Carry({6, 0});
  Release();
  PressAt(PixelOf("Plate 2"));
  Release();
  EXPECT_EQ(Dirt(), (std::vector{0, 1, 0}));
  EXPECT_FALSE(washing.IsSolved || washing.dirtyObjects[1]->Placed());
}

TEST_F(DirtyPlates, MayBeWantedInVariousStates) {
  Solution({0, 0, 0}, false);
  Solution({2, 1, 0}, true).acceptReverse = true;
  Begin();
  Take("Sponge");
  for (Vec2 to : {Vec2{-6, 0}, {-1.5f, 0}, {-1.5f, 2}, {-6, 2}, {-6, 0}, {1.5f, 0}}) Carry(to);
  EXPECT_EQ(Dirt(), (std::vector{0, 1, 2}));
  EXPECT_TRUE(washing.IsSolved);
  EXPECT_EQ(washing.SolutionId, 1);
}

TEST_F(DirtyPlates, AreNotCleanedFromAfar) {
  washing.dirtyObjects[1]->object().SetLocalPosition({-2.5f, 0});  // half on the first
  Solution({1, 2, 2}, false);
  Begin();
  Take("Sponge");
  for (Vec2 to : {Vec2{-2.75f, 0}, {-2.25f, 0}, {5, -3}}) Carry(to);
  Release();
  EXPECT_TRUE(washing.IsSolved);
  PressAt(OnScreen({-3.25f, 0}));
  Release();
  Take("Sponge");
  Carry({6, -3});
  EXPECT_EQ(Dirt(), (std::vector{2, 2, 2}));
  washing.cleanerObjects[0]->SetDragBounds(&Box("Sink", {7, 0}, {4, 8}, "Ignore Raycast", *tray));
  for (Vec2 to : {Vec2{-8, 0}, {8, 0}}) Carry(to);
  EXPECT_EQ(Dirt(), (std::vector{2, 2, 2})) << "only the hand goes there";
}

}  // namespace
