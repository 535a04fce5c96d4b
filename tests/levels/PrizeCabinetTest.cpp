#include <set>

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/objects/Draggables.h"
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

const LevelSolution s_byPrize{
    "Prize Cabinet",
    "Distributables_0",
    {Put("Silver Marrow Cup", Bench(-5)), Door("Right"), Put("Silver Nap Cup", Bench(-3)),
     Put("Silver Marrow Cup", kRight), Door("Left"), Put("Silver Nap Cup", kLeft), Door("Left")}};
const LevelSolution s_byMetal{
    "Prize Cabinet",
    "Distributables_1",
    {Put("Gold Nap Cup", Bench(-5)), Door("Left"), Door("Middle"), Put("Gold Jam Cup", Bench(-3)),
     Put("Silver Jam Cup", Bench(-1)), Door("Middle"), Door("Right"), Put("Silver Nap Cup", Bench(1)),
     Put("Gold Nap Cup", kRight), Put("Gold Jam Cup", kRight), Door("Left"), Put("Silver Jam Cup", kLeft),
     Put("Silver Nap Cup", kLeft), Door("Left")},
    true};

TEST(PrizeCabinet, HasOneDoorOpenAtATime) {
  LevelPlayer player("Prize Cabinet");
  const auto isOpen = [&](const char* which) {
    return player.Thing(std::string(which) + " Doorway").Get<CupboardCompartment>()->Open();
  };
  EXPECT_TRUE(isOpen("Left"));
  player.Try("Gold Nap Cup", kRight);
  EXPECT_LT(player.At("Gold Nap Cup").y, -2) << "it lands on the bench";
  Door("Right")(player);
  EXPECT_TRUE(isOpen("Right") && !isOpen("Left")) << "it pushes the other one shut";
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
      {{Door("Left")}, {"Gold Marrow Cup", "Silver Marrow Cup"}},
      {{Put("Gold Nap Cup", Bench(-5)), Door("Left"), Door("Middle"), Put("Gold Jam Cup", Bench(-3)), Door("Middle"),
        Door("Right"), Put("Silver Nap Cup", Bench(-1)), Put("Gold Nap Cup", kRight), Put("Gold Jam Cup", kRight),
        Door("Right"), Door("Middle"), Put("Silver Nap Cup", kMiddle), Door("Middle")},
       {"Silver Jam Cup", "Silver Marrow Cup"}},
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

TEST(PrizeCabinet, TheLastDoorRattlesUntilItIsShut) {
  LevelPlayer player("Prize Cabinet");
  for (std::size_t i = 0; i + 1 < s_byPrize.moves.size(); ++i) s_byPrize.moves[i](player);
  const float open = player.At("Left Door").x;
  player.Until("it rattles", [&] { return std::abs(player.At("Left Door").x - open) > 0.3f; }, 3);
  EXPECT_EQ(player.Solution(), "");
}

TEST(PrizeCabinet, AnEmptyOneRattles) {
  LevelPlayer player("Prize Cabinet");
  for (const Move& move : {Put("Silver Marrow Cup", Bench(-5)), Put("Gold Nap Cup", Bench(-3.5f)), Door("Left"),
                           Door("Middle"), Put("Gold Jam Cup", Bench(-2)), Put("Silver Jam Cup", Bench(-0.5f)),
                           Door("Middle"), Door("Right"), Put("Gold Marrow Cup", Bench(1))})
    move(player);
  const float shut = player.At("Middle Door").x;
  const auto rattles = [&] { return std::abs(player.At("Middle Door").x - shut) > 0.3f; };
  for (int frame = 0; frame < 120; ++frame, player.Frames()) ASSERT_FALSE(rattles()) << "there is one left";
  for (const Move& move : {Put("Silver Nap Cup", Bench(2.5f)), Door("Right")}) move(player);
  player.Until("it rattles", rattles, 3);
}

TEST(PrizeCabinet, CupsShineOnceTheyAreRubbed) {
  LevelPlayer player("Prize Cabinet");
  const auto looks = [&](const char* cup) { return player.Thing(cup).Get<SpriteRenderer>()->sprite->name; };
  const Vec2 open = player.At("Silver Marrow Cup"), shut = player.At("Gold Marrow Cup");
  const Vec2 aside{0, 0.5f};
  const float door = player.At("Right Door").x;
  for (Vec2 cup : {open, shut})
    player.Try("Rag", Bench(0), {cup - aside, cup + aside, cup - aside, cup + aside, cup - aside});
  EXPECT_EQ(looks("Silver Marrow Cup"), "cup_marrow_silver_bright");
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
