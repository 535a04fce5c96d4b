#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/rows/ShuffleablesRelative.h"
#include "game/mechanics/rows/ShuffleablesRelativeSortingManager.h"
#include "game/objects/DragObjectRelative.h"
#include "game/objects/ObjectsOrder.h"
#include "tests/game/objects/Tray.h"

namespace {

using Mode = ShuffleablesRelative::RelativeMode;

struct PairedRow : ShuffleablesRelative {
  SETTINGS(ShuffleablesRelative)
  void DependOn(PairedRow& partner) {
    dependencies = {&partner};
    matchDependencySolutions = true;
  }
  void Accept(std::initializer_list<int> order, bool acceptReverse = false) {
    auto& accepted = *NewObject("Order", &object())->Add<ObjectsOrder>();
    for (int i : order) accepted.objectsOrder.push_back(&shuffleObjects[i]->object());
    accepted.acceptReverse = acceptReverse;
    solutions.push_back(&accepted);
  }
};
REGISTER_COMPONENT(PairedRow)

// Three cups above three saucers.
struct Pairs : Tray {
  PairedRow &cups = Row("Cups", 1, {"Red Cup", "Blue Cup", "Green Cup"}),
            &saucers = Row("Saucers", -1, {"Red Saucer", "Blue Saucer", "Green Saucer"});

  PairedRow& Row(const char* name, float y, std::initializer_list<const char*> things) {
    BoxCollider& box = Slot(name, {0, y}, *tray);
    box.SetSize({6, 7});
    auto& row = *box.object().Add<PairedRow>();
    row.dragBounds = &box;
    row.shuffleSpeed = 0.1f;
    row.widthCalcType = Shuffleables::WidthCalcType::FixedSize;
    row.shuffleObjCalcSize = {2, 1};
    row.verticalAlignObjectsInShuffle = true;
    for (const char* thing : things) {
      const float x = 2 * static_cast<float>(row.shuffleObjects.size()) - 2;
      auto& object = *Box(thing, {x, y}, {1, 1}, "Object", *tray).object().Add<DragObjectRelative>();
      object.renderer = object.object().Add<SpriteRenderer>();
      object.pickupTiltSpeed = object.pickupGrowScale = 0;
      row.shuffleObjects.push_back(&object);
    }
    return row;
  }
};

TEST_F(Pairs, AreCarriedTogetherByEitherHalf) {
  cups.DependOn(saucers), saucers.DependOn(cups);
  for (PairedRow* row : {&cups, &saucers}) row->Accept({1, 0, 2}), row->Accept({1, 2, 0});
  Begin();
  Take("Red Cup");
  EXPECT_TRUE(saucers.shuffleObjects[0]->isBeingHeld);
  Carry({0.3f, 1});
  EXPECT_FALSE(cups.IsSolved || saucers.IsSolved);
  Drop();
  EXPECT_FALSE(saucers.shuffleObjects[0]->isBeingHeld);
  EXPECT_NEAR(At("Red Saucer").x, At("Red Cup").x, 1e-3f);
  EXPECT_TRUE(cups.IsSolved && saucers.IsSolved && cups.SolutionId == 0 && saucers.SolutionId == 0);
  Put("Red Saucer", {2.3f, -1});
  EXPECT_TRUE(cups.IsSolved && saucers.IsSolved && cups.SolutionId == 1 && saucers.SolutionId == 1);
}

TEST_F(Pairs, HaveToReadInTheSameDirection) {
  saucers.DependOn(cups);
  saucers.relativeMode = Mode::NestInside;
  for (PairedRow* row : {&cups, &saucers}) {
    row->Accept({0, 1, 2}, true);
    row->Accept({2, 1, 0});
  }
  Begin();
  EXPECT_EQ(saucers.GetSolutionId(), 0);
  saucers.solutions[0]->SetEnabled(false);
  EXPECT_EQ(saucers.GetSolutionId(), -1);
  saucers.solutions[0]->SetEnabled(true);
  Put("Red Cup", {2.3f, 1});
  Put("Blue Cup", {2.1f, 1});
  Put("Green Cup", {-2.3f, 1});
  Put("Blue Cup", {-0.1f, 1});
  EXPECT_EQ(cups.GetSolutionId(), 0) << "they are turned round";
  EXPECT_EQ(saucers.GetSolutionId(), -1) << "but not these";
}

TEST_F(Pairs, StandOnEachOtherUntilOneIsTaken) {
  saucers.DependOn(cups);
  saucers.relativeMode = Mode::NestInside;
  tray->Add<ShuffleablesRelativeSortingManager>()->relativeShuffleables = {&cups, &saucers};
  Begin();
  Take("Red Saucer");
  EXPECT_TRUE(cups.shuffleIsOverriden);
  EXPECT_LT(Thing("Red Cup").Get<SpriteRenderer>()->sortingOrder,
            Thing("Red Saucer").Get<SpriteRenderer>()->sortingOrder);
  Carry({2.3f, 0});
  EXPECT_EQ(At("Red Cup"), At("Red Saucer") + Vec2(0, 2));
  Thing("Red Saucer").Get<DragObjectBase>()->SetInteractable(false);  // out of the hand
  EXPECT_FALSE(cups.shuffleIsOverriden);
  Drop();
  EXPECT_EQ(At("Red Cup"), Vec2(2, 1));
  EXPECT_EQ(At("Blue Cup"), Vec2(-2, 1));

  Put("Red Cup", {-2.3f, 1});
  EXPECT_EQ(At("Red Saucer"), Vec2(2, -1));
  EXPECT_EQ(At("Red Cup"), Vec2(-2, 1));
  EXPECT_EQ(Thing("Red Cup").Parent()->name, "Blue Saucer");
}

}  // namespace
