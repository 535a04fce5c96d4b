#include <map>
#include <set>

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/LastGesture.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"
#include "game/objects/Draggables.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kLeft{-5.9f, 1.2f}, kMiddle{-1.2f, 1.2f}, kRight{3.5f, 1.2f};
Vec2 Bench(float x) { return {x, -2.4f}; }

// Opens or shuts it, wherever it stands now.
Move Door(const char* which) {
  return [=](LevelPlayer& player) {
    player.Tap(std::string(which) + " Door");
    player.Wait(0.6f);
  };
}

void Honour(LevelPlayer& player) {
  player.Until("it is the cat's turn", [&] { return player.Thing("Cat").Get<LastGesture>()->IsDue(); }, 4);
  player.Put("Last Rosette", player.At("Cat"));
}

// From wherever it stands by now. An open door lies across another one, and is shut first.
Move Bring(const char* cup, const char* to) {
  return [=](LevelPlayer& player) {
    const std::map<std::string, Vec2> places{{"Left", kLeft}, {"Middle", kMiddle}, {"Right", kRight}};
    const auto compartment = [&](const std::string& which) {
      return player.Thing(which + " Doorway").Get<CupboardCompartment>();
    };
    const auto holdsIt = [&](const std::string& which) {
      return compartment(which)->ContainsObject(*player.Thing(cup).Get<DragObject>());
    };
    if (holdsIt(to)) return;
    for (const auto& [from, place] : places) {
      if (!holdsIt(from) || compartment(from)->Open()) continue;
      for (const auto& [other, itsPlace] : places)
        if (compartment(other)->Open()) Door(other.c_str())(player);
      Door(from.c_str())(player);
    }
    player.Put(cup, places.at(to));
    player.Wait(0.6f);
  };
}

// Where it stands before the hand.
Move Polish(const char* cup) {
  return [=](LevelPlayer& player) {
    const Vec2 at = player.At(cup), aside{0, 0.6f};
    player.Try("Rag", Bench(2.6f), {at - aside, at + aside, at - aside, at + aside});
  };
}

const LevelSolution s_byPrize{
    "Prize Cabinet",
    "Distributables_0",
    {Bring("Silver Jam Cup", "Middle"), Bring("Gold Jam Cup", "Middle"), Polish("Silver Jam Cup"),
     Polish("Gold Jam Cup"), Bring("Silver Marrow Cup", "Right"), Bring("Gold Marrow Cup", "Right"),
     Polish("Silver Marrow Cup"), Polish("Gold Marrow Cup"), Bring("Gold Nap Cup", "Left"),
     Bring("Silver Nap Cup", "Left"), Honour}};
// There is room for three in each.
const LevelSolution s_byMetal{
    "Prize Cabinet",
    "Distributables_1",
    {Bring("Gold Nap Cup", "Right"), Bring("Silver Nap Cup", "Left"), Bring("Gold Jam Cup", "Right"),
     Polish("Gold Jam Cup"), Polish("Gold Marrow Cup"), Bring("Silver Marrow Cup", "Left"), Polish("Silver Marrow Cup"),
     Polish("Silver Jam Cup"), Honour},
    true};

TEST(PrizeCabinet, HasOneDoorOpenAtATime) {
  LevelPlayer player("Prize Cabinet");
  const auto isOpen = [&](const char* which) {
    return player.Thing(std::string(which) + " Doorway").Get<CupboardCompartment>()->Open();
  };
  EXPECT_TRUE(isOpen("Left"));
  player.Try("Gold Nap Cup", kRight);
  EXPECT_GT(player.At("Gold Nap Cup").y, 0) << "it opens for what is put there";
  EXPECT_TRUE(isOpen("Right") && !isOpen("Left")) << "it pushes the other one shut";
}

TEST(PrizeCabinet, WhereNobodyMakesRoomTheDoorInTheWayRattlesToo) {
  LevelPlayer player("Prize Cabinet");
  for (auto* each : player.Level()->LevelTransform()->AllInChildren<CupboardCompartmentNested>())
    each->MakesRoom = false;
  const auto* shut = player.Thing("Right Doorway").Get<CupboardCompartment>();
  const auto* open = player.Thing("Left Doorway").Get<CupboardCompartment>();
  const float stood = player.At("Left Door").x;
  player.Click(player.At("Right Door"));
  player.Until("it rattles", [&] { return std::abs(player.At("Left Door").x - stood) > 0.3f; }, 1);
  player.Wait(1);
  EXPECT_TRUE(shut->Closed() && open->Open());
  Door("Left")(player);
  Door("Right")(player);
  EXPECT_TRUE(shut->Open() && open->Closed());
}

TEST(PrizeCabinet, TheCatDoesntAgreeWhenAllIsAwayInAMuddle) {
  LevelPlayer player("Prize Cabinet");
  const auto shakes = [&] {
    float most = 0;
    for (int frame = 0; frame < 180; ++frame, player.Frames())
      most = std::max(most, std::abs(ShorterTurn(0, player.Thing("Cat").Rotation())));
    return most;
  };
  EXPECT_LT(shakes(), 0.1f);
  Door("Left")(player);
  EXPECT_GT(shakes(), 3);
  EXPECT_EQ(player.Solution(), "");
}

TEST(PrizeCabinet, TwoThatStillStandApartKnock) {
  struct Case {
    std::vector<Move> moves;
    std::vector<std::string> apart;
  };
  const Case cases[] = {
      {{Door("Left")}, {"Gold Jam Cup", "Silver Jam Cup"}},
      {{Put("Gold Nap Cup", Bench(-5)), Door("Left"), Door("Middle"), Put("Gold Jam Cup", Bench(-3)), Door("Middle"),
        Door("Right"), Put("Silver Nap Cup", Bench(-1)), Put("Gold Nap Cup", kRight), Put("Gold Jam Cup", kRight),
        Door("Right"), Door("Middle"), Put("Silver Nap Cup", kMiddle), Door("Middle")},
       {"Silver Marrow Cup", "Silver Jam Cup"}},
  };
  for (const Case& one : cases) {
    LevelPlayer player("Prize Cabinet");
    for (const Move& move : one.moves) move(player);
    std::set<std::string> knocking;
    for (int frame = 0; frame < 240; ++frame, player.Frames())
      for (const Ref<DragObject>& cup : *player.Level()->LevelTransform()->GetInChildren<Draggables>()->dragObjects)
        if (std::abs(ShorterTurn(0, cup->object().Rotation())) > 5) knocking.insert(cup->object().name);
    EXPECT_EQ(knocking, std::set(one.apart.begin(), one.apart.end()));
  }
}

TEST(PrizeCabinet, TheLastDoorFallsShut) {
  LevelPlayer player("Prize Cabinet");
  for (std::size_t i = 0; i + 1 < s_byPrize.moves.size(); ++i) s_byPrize.moves[i](player);
  const auto* door = player.Thing("Left Doorway").Get<CupboardCompartment>();
  EXPECT_TRUE(door->Open());
  player.Until("it falls shut", [&] { return door->Closed(); }, 3);
  EXPECT_EQ(player.Solution(), "");
}

TEST(PrizeCabinet, NobodyIsHonouredBeforeAllCupsShine) {
  LevelPlayer player("Prize Cabinet");
  constexpr std::size_t polishesLast = 7;
  for (std::size_t i = 0; i + 1 < s_byPrize.moves.size(); ++i)
    if (i != polishesLast) s_byPrize.moves[i](player);
  const auto* dull = player.Thing("Right Doorway").Get<CupboardCompartment>();
  const auto* cat = player.Thing("Cat").Get<LastGesture>();
  Door("Left")(player);
  player.Until("it springs open", [&] { return dull->Open() && !dull->IsTransitioning(); }, 1);
  player.Wait(6);
  EXPECT_TRUE(dull->Open()) << "until somebody has seen to it";
  EXPECT_FALSE(cat->IsDue());
  Polish("Gold Marrow Cup")(player);
  player.Until("it falls shut", [&] { return dull->Closed() && cat->IsDue(); }, 3);
}

TEST(PrizeCabinet, ADoorOpensForWhatIsHeldBeforeIt) {
  LevelPlayer player("Prize Cabinet");
  player.Point(player.At("Silver Jam Cup"));
  player.Press();
  player.Point(kRight);
  const auto* door = player.Thing("Right Doorway").Get<CupboardCompartment>();
  player.Until("it opens", [&] { return door->Open(); }, 1);
  player.Wait(0.6f);
  player.Release();
  player.Wait(0.6f);
  EXPECT_GT(player.At("Silver Jam Cup").y, 0);
}

TEST(PrizeCabinet, TheCatWantsToBeTheLastToGetAnything) {
  LevelPlayer player("Prize Cabinet");
  const Vec2 wall = player.At("Last Rosette");
  player.Drag(wall, player.At("Cat"));
  player.Until("it is given back", [&] { return Length(player.At("Last Rosette") - wall) < 0.1f; }, 4);
}

TEST(PrizeCabinet, TheFirstPrizeLeapsIntoTheEmptyOneAndShutsIt) {
  LevelPlayer player("Prize Cabinet");
  for (const Move& move : s_byMetal.moves) move(player);
  const auto* door = player.Thing("Middle Doorway").Get<CupboardCompartment>();
  player.Until("it opens", [&] { return door->Open(); }, 3);
  player.Until("it shuts", [&] { return door->Closed(); }, 2);
  EXPECT_NEAR(player.At("First Prize").x, kMiddle.x, 0.1f);
}

TEST(PrizeCabinet, AnEmptyOneRattles) {
  LevelPlayer player("Prize Cabinet");
  for (const Move& move : {Put("Silver Jam Cup", Bench(-5)), Put("Gold Nap Cup", Bench(-3.5f)), Door("Left"),
                           Door("Middle"), Put("Gold Jam Cup", Bench(-2)), Put("Silver Marrow Cup", Bench(-0.5f)),
                           Door("Middle"), Door("Right"), Put("Gold Marrow Cup", Bench(1))})
    move(player);
  const float shut = player.At("Middle Door").x;
  const auto rattles = [&] { return std::abs(player.At("Middle Door").x - shut) > 0.3f; };
  for (int frame = 0; frame < 120; ++frame, player.Frames()) ASSERT_FALSE(rattles()) << "there is one left";
  for (const Move& move : {Put("Silver Nap Cup", Bench(2.5f)), Door("Right")}) move(player);
  player.Until("it rattles", rattles, 3);
}

TEST(PrizeCabinet, ADoorRattlesBehindTheOneThatStandsOpenAcrossIt) {
  LevelPlayer player("Prize Cabinet");
  const SceneObject& shut = player.Thing("Middle Doorway");
  shut.Get<CupboardCompartmentNested>()->Rattle();
  player.Wait(1);
  EXPECT_LT(DrawnAt(*shut.Child("Front")), DrawnAt(*player.Thing("Left Doorway").Child("Back")));
}

TEST(PrizeCabinet, CupsShineOnceTheyAreRubbed) {
  LevelPlayer player("Prize Cabinet");
  const auto looks = [&](const char* cup) { return player.Thing(cup).Get<SpriteRenderer>()->sprite->name; };
  const Vec2 open = player.At("Silver Jam Cup"), shut = player.At("Gold Marrow Cup");
  const Vec2 aside{0, 0.5f};
  player.Try("Rag", Bench(0), {open, open + aside});
  EXPECT_EQ(looks("Silver Jam Cup"), "cup_jam_silver_wiped") << "after a single stroke";
  const float door = player.At("Right Door").x;
  for (Vec2 cup : {open, shut})
    player.Try("Rag", Bench(0), {cup - aside, cup + aside, cup - aside, cup + aside, cup - aside});
  EXPECT_EQ(looks("Silver Jam Cup"), "cup_jam_silver_bright");
  EXPECT_EQ(looks("Gold Marrow Cup"), "cup_marrow_gold") << "there is glass before it";
  Door("Left")(player);
  player.Point(player.At("Rag"));
  player.Press();
  float most = 0;
  for (int frame = 0; frame < 60; ++frame, player.Frames()) {
    player.Point(shut + aside * (frame / 5 % 2 ? 1.0f : -1.0f));
    most = std::max(most, std::abs(player.At("Right Door").x - door));
  }
  EXPECT_GT(most, 0.3f) << "which rattles";
  EXPECT_FALSE(player.Thing("Right Doorway").Get<CupboardCompartment>()->Open());
}

}  // namespace
