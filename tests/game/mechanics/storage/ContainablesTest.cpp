// Which contents solve a puzzle.
#include "game/events/GameEventManager.h"
#include "game/mechanics/storage/Containables.h"
#include "game/mechanics/storage/ContainablesSolution.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/ObjectsOrder.h"
#include "tests/game/mechanics/storage/Pantry.h"

namespace {

class Bolt : public LevelObject, public IContainerLid {
 public:
  bool isOpen = false;
  SETTINGS(LevelObject, isOpen)
  bool IsOpen() const override { return isOpen; }
  void Close(Callback<>) override { Set(false); }
  const LevelObject* AnnouncedBy() const override { return this; }
  void Set(bool open) {
    isOpen = open;
    GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
  }
};
REGISTER_COMPONENT(Bolt)

// A shelf for three and a cup for one. Red, green and blue stand on the shelf in that order, or red sits in the cup.
struct SortingPuzzle : Pantry {
  Container &shelf = Box("Shelf", {2, -2}, {-1, 0, 1}), &cup = Box("Cup", {6, -2}, {0});
  ContainableObject &red = Ball("Red", {-3, -2.6f}, {&shelf, &cup}),
                    &green = Ball("Green", {-5, -2.6f}, {&shelf, &cup}),
                    &blue = Ball("Blue", {-7, -2.6f}, {&shelf, &cup}), &grey = Ball("Grey", {-1, -2.6f}, {&shelf});
  Containables& puzzle = *room->Add<Containables>();

  SortingPuzzle() {
    shelf.OccupySlots = true;
    shelf.MaxItems = 3;
    puzzle.ContainableObjects = {&red, &green, &blue};
    auto& inOrder = *room->Add<ContainablesSolution>();
    auto& order = *room->Add<ObjectsOrder>();
    order.objectsOrder = {&red.object(), &green.object(), &blue.object()};
    inOrder.solutions = {{&shelf, {&red, &green, &blue}, &order}};
    auto& apart = *room->Add<ContainablesSolution>();
    apart.solutions = {{&shelf, {&green, &blue}}, {&cup, {&red}}};
    puzzle.Solutions = {&inOrder, &apart};
  }
  void Fill(ContainableObject& ball, Container& box, int slot) {
    ball.PriorityTargetStates = {box.ContentTargetStates[slot]};
    ball.SetContained(&box, true, true);
  }
};

TEST_F(SortingPuzzle, IsSolvedInEitherWay) {
  struct Place {
    Container* box;
    int slot;
  };
  struct Case {
    const char* what;
    Place red, green, blue, grey;
    int solution;  // -1: none
  };
  Begin();
  for (const Case& c : {Case{"in order", {&shelf, 0}, {&shelf, 1}, {&shelf, 2}, {}, 0},
                        {"the wrong way round", {&shelf, 2}, {&shelf, 1}, {&shelf, 0}, {}, -1},
                        {"apart, in any order", {&cup, 0}, {&shelf, 2}, {&shelf, 0}, {}, 1},
                        {"the wrong one in the cup", {&shelf, 0}, {&cup, 0}, {&shelf, 2}, {}, -1},
                        {"one is missing", {&shelf, 0}, {&shelf, 1}, {}, {}, -1},
                        {"a stranger stands among them", {&cup, 0}, {&shelf, 2}, {&shelf, 0}, {&shelf, 1}, 1}}) {
    for (ContainableObject* ball : {&red, &green, &blue, &grey}) ball->SetUncontained();
    for (auto [ball, place] : {std::pair(&red, c.red), {&green, c.green}, {&blue, c.blue}, {&grey, c.grey}})
      if (place.box) Fill(*ball, *place.box, place.slot);
    EXPECT_EQ(puzzle.IsSolved ? puzzle.SolutionId : -1, c.solution) << c.what;
  }
  red.SetUncontained();
  EXPECT_FALSE(puzzle.IsSolved);
  EXPECT_FALSE(red.Placed());
  EXPECT_TRUE(green.Placed());
}

TEST_F(SortingPuzzle, WaitsForTheLid) {
  Bolt& bolt = *NewObject("Bolt", room)->Add<Bolt>();
  bolt.isOpen = true;
  shelf.Lid = &bolt;
  shelf.RequireLidClosed = cup.RequireLidClosed = true;  // a cup without a lid has none to close
  Begin();
  Fill(red, cup, 0);
  Fill(green, shelf, 0);
  Fill(blue, shelf, 1);
  EXPECT_TRUE(red.Placed() && green.Placed() && blue.Placed());
  EXPECT_FALSE(puzzle.IsSolved);
  bolt.Set(false);
  EXPECT_TRUE(puzzle.IsSolved);
  bolt.Set(true);
  EXPECT_FALSE(puzzle.IsSolved);
}

}  // namespace
