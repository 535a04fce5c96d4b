#include "engine/physics/Rigidbody.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/SetActiveOnPlaced.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/rows/LayoutController.h"
#include "game/objects/SolutionSets.h"
#include "tests/OnEvent.h"
#include "tests/game/mechanics/rows/Shelf.h"

namespace {

struct ShuffledRows : Shelf {};

TEST_F(ShuffledRows, MakeRoomWhileAThingIsCarriedAndCountOnceItIsLetGo) {
  row.dragBoundsMargin = 0.5f;
  Book("Tall", {-2, 0});
  Book("Small", {0, 0});
  Book("Middle", {1, 0});
  Accept({"Small", "Middle", "Tall"});
  Begin();
  EXPECT_EQ(At("Tall"), Vec2(-1.5f, 0));
  EXPECT_EQ(At("Small"), Vec2(0, 0));
  EXPECT_EQ(At("Middle"), Vec2(1.5f, 0));

  Take("Tall");
  for (float x : {0.1f, 1.0f, 1.6f}) Carry({x, 0.5f});
  Frames(10);
  EXPECT_EQ(Order(), "SMT");
  EXPECT_EQ(At("Small"), Vec2(-1.5f, 0));
  EXPECT_EQ(At("Middle"), Vec2(0, 0));
  EXPECT_FALSE(row.IsSolved) << "it is still in the hand";
  Drop();
  EXPECT_TRUE(row.IsSolved && row.SolutionId == 0);
  EXPECT_EQ(At("Tall"), Vec2(1.5f, 0.5f)) << "its height is its own";

  Put("Small", {0.1f, 0});
  EXPECT_FALSE(row.IsSolved);
  EXPECT_TRUE(row.shuffleObjects[0]->Placed());
  EXPECT_FALSE(row.shuffleObjects[1]->Placed() || row.shuffleObjects[2]->Placed());

  row.solutions[0]->SetEnabled(false);
  Put("Small", {0.1f, 0});
  EXPECT_FALSE(row.shuffleObjects[0]->Placed()) << "nobody wants it there any more";
}

struct Directions : ShuffledRows, testing::WithParamInterface<LayoutDirection> {};

TEST_P(Directions, MakeRoomInAGlideBeforeTheThingIsLetGo) {
  const bool isUpright = GetParam() == LayoutDirection::Vertical;
  row.layoutDirection = GetParam();
  row.shuffleSpeed = 0.3f;
  box.SetSize({9, 9});
  row.startPoint = &Slot("Start", {-4, 0}, *tray).object();
  row.endPoint = &Slot("End", {4, 0}, *tray).object();
  if (GetParam() == LayoutDirection::LayoutController) {
    row.LayoutController = tray->Add<LayoutController>();
    row.LayoutController->layoutDetails.start = row.startPoint;
    row.LayoutController->layoutDetails.end = row.endPoint;
  }
  for (auto [name, place] : {std::pair{"A", -2.0f}, {"B", 0.0f}, {"C", 2.0f}})
    Book(name, isUpright ? Vec2{0, place} : Vec2{place, 0}, {1, 1});
  Begin();
  const Vec2 first = At("A"), second = At("B");
  Take("A");
  const float longest = LongestStepOf("B", Lerp(first, second, 1.3f));
  Frames(20);
  EXPECT_LT(Length(At("B") - first), 0.01f);
  EXPECT_LT(longest, 0.25f * Length(second - first));
}

INSTANTIATE_TEST_SUITE_P(Of, Directions,
                         testing::Values(LayoutDirection::Horizontal, LayoutDirection::Vertical,
                                         LayoutDirection::Linear, LayoutDirection::LayoutController));

TEST_F(ShuffledRows, ChangePlacesWithWhatTheyAreOver) {
  row.widthCalcType = Shuffleables::WidthCalcType::FixedSize;
  row.shuffleObjCalcSize = {2, 2};
  row.swapOnDrop = true;
  box.SetSize({6, 9});
  Book("A", {-2, 0}, {2, 2}), Book("B", {0, 0}, {2, 2}), Book("C", {2, 0}, {2, 2});
  Begin();
  Take("A");
  Carry({0.2f, 0.5f});
  Frames(10);
  EXPECT_EQ(At("B"), Vec2(-2, 0));
  Carry({2, 0.5f});
  Frames(10);
  EXPECT_EQ(At("B"), Vec2(0, 0)) << "the hand has gone on";
  EXPECT_EQ(At("C"), Vec2(-2, 0));
  Drop();
  EXPECT_EQ(Order(), "CBA");
  Take("A");
  Carry({0, 0});
  Carry({0, 4});
  Drop();
  EXPECT_EQ(Order(), "CBA") << "beside the row it goes back";
}

TEST_F(ShuffledRows, LetSomethingSmallPassALargerOneOnlyBeyondItsMiddle) {
  Book("Wide", {-1, 0}, {3, 2});
  Book("Narrow", {2, 0});
  Begin();
  Take("Narrow");
  const float middle = At("Wide").x;
  Carry({middle + 0.2f, 0});
  EXPECT_EQ(Order(), "WN");
  Carry({middle - 0.1f, 0});
  EXPECT_EQ(Order(), "NW");
}

TEST_F(ShuffledRows, MayGiveWhatIsCarriedTheNearestPlaceWhereAllAreAlike) {
  row.widthCalcType = Shuffleables::WidthCalcType::FixedSize;
  row.shuffleObjCalcSize = {2, 2};
  Book("A", {-2, 0}, {2, 2}), Book("B", {0, 0}, {2, 2}), Book("C", {2, 0}, {2, 2});
  Begin();
  Put("C", {0.9f, 0});
  EXPECT_EQ(Order(), "ABC") << "it hasn't passed the middle of the other one";
  row.takesNearestPlace = true;
  Put("C", {0.9f, 0});
  EXPECT_EQ(Order(), "ACB");
  Put("B", {-5, 0});
  EXPECT_EQ(Order(), "BAC") << "the box holds it right over the first one";
}

TEST_F(ShuffledRows, LeadToBothEndsWhenTheyAreFull) {
  Book("A", {-2, 0}, {1, 2}), Book("B", {0, 0}, {2, 2}), Book("C", {2, 0}, {3, 2});
  Begin();
  Put("C", {-5, 0});
  EXPECT_EQ(Order(), "CAB");
  Put("C", {5, 0});
  EXPECT_EQ(Order(), "ABC");
}

TEST_F(ShuffledRows, KeepEmptySpacesWhereNothingStands) {
  row.widthCalcType = Shuffleables::WidthCalcType::FixedSize;
  row.allowEmptySpaces = true;
  struct Case {
    float slot, box;
    std::vector<float> at;
    const char* order;
  };
  for (const Case& c : {Case{1, 4, {-1.5f, 0.5f}, "0-1-"}, Case{1, 4, {1.5f, 1.6f, 1.7f}, "-012"},
                        Case{1, 4, {1.6f, -1.6f, -1.5f, -1.4f}, "1230"}, Case{2, 8, {1}, "--0-"},
                        Case{2, 8, {3}, "---0"}, Case{3, 7.5f, {2}, "-0"}, Case{3, 10.5f, {-4}, "0---"}}) {
    box.SetSize({c.box, 3});
    row.shuffleObjCalcSize = {c.slot, 2};
    for (DragObjectBase* book : row.shuffleObjects) DestroyNow(&book->object());
    row.shuffleObjects.clear();
    const char* const names[] = {"0", "1", "2", "3"};
    for (std::size_t i = 0; i < c.at.size(); ++i) Book(names[i], {c.at[i], 0});
    Begin();
    row.SetupObjects();
    EXPECT_EQ(Order(), c.order) << c.slot << " wide in " << c.box;
  }
  box.SetSize({8, 3});
  row.shuffleObjCalcSize = {2, 2};
  Book("1", {3, 0});
  row.SetupObjects();
  ASSERT_EQ(Order(), "0--1");
  Put("1", {-1.2f, 0});
  EXPECT_EQ(Order(), "01--");
  EXPECT_EQ(At("1").x, -1);
  Put("0", {1.9f, 0});
  EXPECT_EQ(Order(), "-10-");
}

// Something wide, so that only so much fits.
struct OpenRows : ShuffledRows {
  DragObject &first = Book("First", {-1, 0}, {2, 2}), &second = Book("Second", {1, 0}, {2, 2}),
             &third = Book("Third", {0, -3.5f}, {2, 2}), &extra = Book("Extra", {5, -3.5f}, {2, 2});
  OpenRows() {
    row.allowRemoveFromShuffle = row.autoAddToShuffleIfRoom = row.preventShuffleOverflow = true;
    row.widthCalcType = Shuffleables::WidthCalcType::OriginSize;
  }
};

TEST_F(OpenRows, TakeInWhatFitsAndLetItGoAgain) {
  Begin();
  EXPECT_EQ(Order(), "FS");
  Put("Third", {0, 0});
  EXPECT_EQ(Order(), "FTS") << "it just fits";
  Put("Extra", {0.5f, 1.4f});
  EXPECT_EQ(Order(), "FTS") << "no room is left";

  int pickups = 0;
  OnEvent<GameEvent_ObjectPickedUp> onPickup([&](GameEventData&) { ++pickups; });
  third.pickupAngles = {30};
  Take("Third");
  Carry({0, 0.5f});
  EXPECT_EQ(pickups, 1);
  Carry({0, -3.6f});
  EXPECT_EQ(pickups, 2) << "out of the row it is picked up anew";
  EXPECT_EQ(Order(), "FES") << "what waited for the place takes it";
  Carry({5, -3.6f});
  Drop();
  EXPECT_EQ(At("First").x, -2);
  EXPECT_EQ(At("Extra").x, 0);
}

TEST_F(OpenRows, WithSpacesNeverHoldMoreThanTheirSlots) {
  row.widthCalcType = Shuffleables::WidthCalcType::FixedSize;
  row.shuffleObjCalcSize = {2, 2};
  row.allowEmptySpaces = true;
  Book("Last", {0.2f, 0.1f}, {2, 2});
  third.object().SetPosition({0, 0});
  extra.object().SetPosition({0.1f, 0});
  Begin();
  EXPECT_EQ(row.ObjectsInShuffle()->size(), 3u);
  Take("First");
  Carry({-6, -3});  // two were waiting
  EXPECT_EQ(row.ObjectsInShuffle()->size(), 3u);
}

TEST_F(ShuffledRows, StandInALine) {
  row.startPoint = NewObject("Start", tray), row.endPoint = NewObject("End", tray);
  row.startPoint->SetPosition({-4, 0}), row.endPoint->SetPosition({4, 0});
  row.layoutDirection = LayoutDirection::Linear;
  Book("A", {-3, 0}), Book("B", {-1, 0}), Book("C", {1, 0}), Book("D", {3, 0});
  for (DragObjectBase* book : row.shuffleObjects) book->renderer = book->object().Add<SpriteRenderer>();
  Begin();
  for (auto [name, x] : {std::pair{"A", -4}, {"B", -2}, {"C", 0}, {"D", 2}}) EXPECT_EQ(At(name), Vec2(x, 0)) << name;
  Take("A");
  for (int i = 0; i < 100; ++i) Carry({0.02f * i - 1, 0});
  EXPECT_EQ(Order(), "BCAD") << "it comes first where it meets another";
  EXPECT_LT(row.shuffleObjects[3]->renderer->sortingOrder, 20) << "however long it is carried";
  Drop();
}

TEST_F(ShuffledRows, StandOnEachOther) {
  row.layoutDirection = LayoutDirection::Vertical;
  box.SetSize({3, 8});
  Book("A", {0.5f, -3}, {1, 1}), Book("B", {0, 0}, {1, 3});
  Begin();
  EXPECT_EQ(At("A"), Vec2(0.5f, -13.0f / 6));
  EXPECT_EQ(At("B"), Vec2(0, 7.0f / 6));
  Put("A", {0.5f, 3});
  EXPECT_EQ(Order(), "BA");
  EXPECT_EQ(At("B"), Vec2(0, -7.0f / 6));
}

TEST_F(ShuffledRows, AreSolvedByTheFirstOrderThatMatches) {
  Book("A", {-2, 0}), Book("B", {0, 0}), Book("C", {2, 0});
  Accept({"A", "B", "C"}).acceptReverse = true;
  Accept({"B", "A", ""});
  Accept({"C", "", ""});
  Begin();
  int placed = 0;
  OnEvent<GameEvent_ObjectPlaced> onPlaced([&](GameEventData&) { ++placed; });
  Put("A", {-2.1f, 0});
  EXPECT_TRUE(row.IsSolved && row.SolutionId == 0);
  EXPECT_EQ(placed, 3);
  Put("A", {-2.1f, 0});
  EXPECT_EQ(placed, 4) << "only what was taken is placed anew";
  Put("B", {-2.4f, 0});
  EXPECT_TRUE(row.IsSolved && row.SolutionId == 1);
  row.solutionSets = tray->Add<SolutionSets>();
  row.solutionSets->sets = {{}, {}, {{&row.solutions[1]->object()}, false}};
  row.UpdateSolvedCondition();
  EXPECT_EQ(row.SolutionId, 2);
  row.solutionSets->sets.clear();
  row.UpdateSolvedCondition();
  EXPECT_FALSE(row.IsSolved) << "it is in no set";
}

TEST_F(ShuffledRows, StandOnTheGroundOnceTheyAreSolved) {
  row.cleanupPhysicsOnSolve = true;
  Box("Ground", {0, -3}, {12, 1}, "Surface", *tray);
  for (DragObject* book : {&Book("A", {-1, 0}), &Book("B", {1, 0})}) {
    book->renderer = book->object().Add<SpriteRenderer>();
    book->renderer->sprite = std::make_shared<Sprite>("book", Pixels(144, 288));
    book->object().Add<Rigidbody>()->SetGravityScale(0);
  }
  Accept({"B", "A"});
  Begin();
  Put("A", {2, 0.2f});
  EXPECT_TRUE(row.IsSolved);
  for (const char* name : {"A", "B"}) {
    EXPECT_FALSE(Thing(name).Get<Rigidbody>()) << name;
    EXPECT_NEAR(At(name).y, -1.5f, 1e-3f) << name;
  }
  Take("A");
  EXPECT_TRUE(Thing("A").Get<Rigidbody>());
}

TEST_F(ShuffledRows, AreLaidOutAlsoWhenTheyAppearLater) {
  Book("A", {-2, 0}), Book("B", {0, 0});
  auto& key = *NewObject("Key", tray->Parent())->Add<LevelObject>();
  tray->Add<SetActiveOnPlaced>()->levelObjToReference = &key;
  Begin();
  key.SetPlaced(true);
  Frames(3);
  EXPECT_EQ(Order(), "AB");
}

TEST_F(ShuffledRows, CanBeLeft) {
  row.allowRemoveFromShuffle = row.autoAddToShuffleIfRoom = row.swapOnDrop = true;
  row.widthCalcType = Shuffleables::WidthCalcType::FixedSize;
  row.shuffleObjCalcSize = {1, 2};
  for (auto [name, x] : {std::pair{"a", -2.0f}, {"b", 0.0f}, {"c", 2.0f}}) Book(name, {x, 0});
  Begin();
  Take("b");
  Carry({0.1f, 0.2f});
  Carry({0.5f, -4});
  Drop();
  EXPECT_EQ(Order(), "ac");
  EXPECT_EQ(At("b"), Vec2(0.5f, -4));
}

}  // namespace
