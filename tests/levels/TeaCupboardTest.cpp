#include <random>

#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/behaviours/motion/Shake.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/storage/CrockeryCupboard.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Shut() { return Put("Door", {-6, 1.7f}); }

const std::vector<Move> kAllButOneCup = {Put("Sugar Bowl", {-1, 2.7f}), Put("Teapot", {-1, 0.3f}),
                                         Put("Milk Jug", {1, 2.7f})};

std::vector<Move> WithCup(Vec2 to) {
  std::vector<Move> moves = kAllButOneCup;
  moves.insert(moves.end(), {Put("Denim Cup", to), Shut()});
  return moves;
}

const LevelSolution s_allAway{"Tea Cupboard", "Draggables_0", WithCup({-3.4f, 0.7f}), true};  // in the plum one
const LevelSolution s_teaForOne{"Tea Cupboard", "Draggables_1", WithCup({1.8f, -3.3f}), true};

const char* const kThings[] = {"Teapot", "Sugar Bowl", "Milk Jug", "Honey", "Plum Cup", "Rose Cup", "Denim Cup"};

CupboardCompartment& Inside(LevelPlayer& player) {
  return *player.Level()->LevelTransform()->GetInChildren<CupboardCompartment>();
}

TEST(TeaCupboard, TheDoorKnocksAtWhatFindsNoRoom) {
  LevelPlayer player("Tea Cupboard");
  player.Put("Teapot", {-1, 0.3f});  // between the cup and the sugar
  EXPECT_NE(player.Thing("Plum Cup").Rotation(), 0) << "it looks out, and stands badly";
  EXPECT_FALSE(player.Loose("Plum Cup").Placed());
  EXPECT_FALSE(player.Thing("Note").IsActive()) << "it first has to be missed";
  for (const Move& move : {Tap("Door"), Shut()}) {
    move(player);
    player.Until(
        "the pot that it stands in front of budges", [&] { return player.Thing("Teapot").Rotation() != 0; }, 2);
    player.Wait(2);
    EXPECT_TRUE(Inside(player).Open());
    EXPECT_NEAR(player.At("Door").x, 5.02f, 0.01f);
  }
  EXPECT_TRUE(player.Thing("Note").IsActive());
  player.Put("Sugar Bowl", {-1, 2.7f});
  EXPECT_NEAR(player.Thing("Plum Cup").Rotation(), 0, 0.01f) << "now there is room for it";
  EXPECT_TRUE(player.Loose("Plum Cup").Placed());
  player.Tap("Door");
  player.Until("what still stands outside shows itself", [&] { return player.Thing("Milk Jug").Rotation() != 0; }, 2);
  EXPECT_TRUE(Inside(player).Closed());
  player.Until("the door opens for it", [&] { return Inside(player).Open() && !Inside(player).IsTransitioning(); }, 2);
  EXPECT_EQ(player.Solution(), "");
}

// However they are put down, nothing stands in something else, and the door closes exactly when nothing sticks out.
TEST(TeaCupboard, ThingsMakeWay) {
  LevelPlayer player("Tea Cupboard");
  const auto& cupboard = *player.Thing("Cupboard").Get<CrockeryCupboard>();
  auto box = [&](const char* thing) { return player.Loose(thing).collider->WorldBounds(); };
  std::minstd_rand random(1);
  for (int i = 0; i < 20; ++i) {
    const char* thing = kThings[random() % std::size(kThings)];
    player.Try(thing, {static_cast<float>(random() % 130) * 0.1f - 8, static_cast<float>(random() % 75) * 0.1f - 4});
    player.Wait(0.6f);
    for (const char* a : kThings)
      for (const char* b : kThings) {
        auto isInFront = [&](const char* thing) {
          return cupboard.CupBelow(player.Loose(thing)) || cupboard.SticksOut(player.Loose(thing), Inside(player));
        };
        const bool mayOverlap = a == b || isInFront(a) || isInFront(b);
        const Vec3 apart = box(a).centre - box(b).centre, sizes = box(a).extents + box(b).extents;
        constexpr float leaning = 0.2f;
        EXPECT_TRUE(mayOverlap || std::abs(apart.x) > sizes.x - leaning || std::abs(apart.y) > sizes.y - leaning)
            << i << ": after " << thing << ", " << a << " stands in " << b;
      }
    if (i % 3 > 0) continue;
    const bool isFree = !Inside(player).GetObstruction();
    player.Tap("Door");
    ASSERT_EQ(Inside(player).Closed(), isFree) << i;
    player.Wait(3);  // then it opens for what is left
    if (!player.Solution().empty()) break;
  }
}

TEST(TeaCupboard, ACupIsTakenFromUnderAnother) {
  LevelPlayer player("Tea Cupboard");
  player.Put("Denim Cup", {-3.4f, 0.7f});
  EXPECT_NEAR(player.At("Denim Cup").x, player.At("Plum Cup").x, 0.01f);
  player.Put("Plum Cup", {-6, -3});
  EXPECT_NEAR(player.At("Denim Cup").y, -0.36f, 0.02f);

  player.Put("Sugar Bowl", {-1, 2.7f});
  player.Put("Milk Jug", {1, 2.7f});
  player.Put("Denim Cup", player.At("Rose Cup") + Vec2{0, 0.8f});
  player.Tap("Rose Cup");  // the other one has taken its place, and there is no more
  player.Wait(0.5f);
  const auto& cupboard = *player.Thing("Cupboard").Get<CrockeryCupboard>();
  EXPECT_EQ(cupboard.CupBelow(player.Loose("Rose Cup")), &player.Loose("Denim Cup"));
  EXPECT_GT(player.At("Rose Cup").x, -4.5f);
}

TEST(TeaCupboard, APileIsNotPushedOut) {
  LevelPlayer player("Tea Cupboard");
  player.Put("Denim Cup", {-3.4f, 0.7f});
  const Vec2 itStood = player.At("Teapot");
  player.Try("Teapot", {-1, 0.3f});
  player.Until("the pile is seen to refuse", [&] { return player.Thing("Plum Cup").Rotation() != 0; }, 1);
  player.Wait(1);
  EXPECT_NEAR(player.At("Teapot").x, itStood.x, 0.05f) << "it finds no room";
  EXPECT_NEAR(player.At("Teapot").y, itStood.y, 0.05f);
  for (const char* cup : {"Plum Cup", "Denim Cup"}) EXPECT_EQ(player.Thing(cup).Rotation(), 0) << cup;
}

// The saucer is there for a cup; whatever else stays out is asked for.
TEST(TeaCupboard, OnlyACupMayStayOut) {
  LevelPlayer player("Tea Cupboard");
  for (const Move& move : {Put("Milk Jug", {1, 2.7f}), Put("Denim Cup", {1.8f, -3.3f}), Shut()}) move(player);
  player.Until("the pot is asked for", [&] { return player.Thing("Teapot").Rotation() != 0; }, 2);
  player.Until("the door opens for it", [&] { return Inside(player).Open() && !Inside(player).IsTransitioning(); }, 2);
  EXPECT_EQ(player.Solution(), "");
  for (const Move& move : {Put("Sugar Bowl", {-1, 2.7f}), Put("Teapot", {-1, 0.3f}), Shut()}) move(player);
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Draggables_1");
}

TEST(TeaCupboard, TheLastOneLeftOverAsksToCome) {
  LevelPlayer player("Tea Cupboard");
  for (const Move& move : {Put("Denim Cup", {-3.4f, 0.7f}), Put("Milk Jug", {1, 0})}) move(player);
  const auto& pot = *player.Thing("Teapot").Get<Answers>();
  player.Until("the pot hops", [&] { return pot.IsMoving(); }, 3);
  EXPECT_FALSE(player.Thing("Milk Jug").Get<Answers>()->IsMoving());
}

// From one shelf straight to the other: whoever pushes there has found room.
TEST(TeaCupboard, ThePotMayTryBothShelves) {
  LevelPlayer player("Tea Cupboard");
  player.Put("Denim Cup", {1.8f, -3.3f});
  player.Put("Teapot", {1, 0.3f});
  for (const Move& move : {Put("Teapot", {-2.5f, 2.6f}), Put("Milk Jug", {-1.3f, -0.3f}), Tap("Door")}) move(player);
  player.Wait(2);
  EXPECT_TRUE(Inside(player).Open()) << "the rose cup stands in its way";
  for (const Move& move : {Put("Rose Cup", {-4.1f, 0.4f}), Tap("Door")}) move(player);
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Draggables_1");
}

TEST(TeaCupboard, TheKettleBoilsOnceAllIsAway) {
  LevelPlayer player("Tea Cupboard");
  for (const char* thing : {"Kettle", "Saucer"}) {
    player.Click(player.At(thing));
    player.Wait(0.05f);
    EXPECT_TRUE(player.Thing(thing).Rotation() != 0 || player.Thing(thing).Get<Answers>()->IsMoving())
        << thing << " answers the hand";
  }
  for (const Move& move : WithCup({-3.4f, 0.7f})) move(player);
  player.Until("the water boils", [&] { return player.Thing("Kettle").Get<Shake>()->IsShaking(); }, 2);
}

TEST(TeaCupboard, ATouchedNoteUnfoldsAndLeavesTheDoorOpen) {
  LevelPlayer player("Tea Cupboard");
  for (int i = 0; i < 2; ++i) {
    player.Click(player.At("Pinned Note"));
    player.Wait(1.5f);
    EXPECT_TRUE(player.Thing("Note").IsActive());
    EXPECT_TRUE(Inside(player).Open());
  }
  player.Tap("Door");
  player.Wait(0.8f);
  EXPECT_TRUE(Inside(player).Closed()) << "beside it the door still answers";
  player.Wait(2.5f);  // it opens for what is left
  EXPECT_TRUE(player.Thing("Note").IsActive()) << "it stays unfolded";
}

TEST(TeaCupboard, EachWayEndsInItsOwnManner) {
  for (const auto& [solution, seen, unseen] :
       {std::tuple{&s_allAway, "Long", "Stream"}, {&s_teaForOne, "Stream", "Long"}}) {
    LevelPlayer player("Tea Cupboard");
    for (const Move& move : solution->moves) move(player);
    player.Until(seen, [&] { return player.Thing(seen).IsActive(); }, 6);
    EXPECT_FALSE(player.Thing(unseen).IsActive()) << unseen;
    EXPECT_FALSE(player.Thing("Flame").IsActive()) << "nothing burns on";
  }
}

TEST(TeaCupboard, TheDoorStaysShutOnAllThatIsInOrder) {
  for (const Move& shut : {Shut(), Tap("Door")}) {
    LevelPlayer player("Tea Cupboard");
    std::vector<Move> moves = WithCup({-3.4f, 0.7f});
    moves.back() = shut;
    for (const Move& move : moves) move(player);
    player.Wait(3);
    EXPECT_EQ(player.Solution(), "Draggables_0");
    EXPECT_TRUE(Inside(player).Closed());
  }
}

}  // namespace
