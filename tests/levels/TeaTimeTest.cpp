#include "engine/render/BentSprite.h"
#include "engine/render/Sprite.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/tea_time/ClockLevel.h"
#include "game/levels/tea_time/ClockModel.h"
#include "game/levels/tea_time/Clock_LevelRandomizer.h"
#include "game/mechanics/turning/RotateObject.h"
#include "game/objects/ObjectController.h"
#include "tests/levels/DayPlayer.h"

namespace {

constexpr float kHour = ClockModel::SECONDS_PER_HOUR;

float Hours(LevelPlayer& player) { return player.Thing("Clock").Get<ClockModel>()->CurrentTime() / kHour; }

// Takes the hand round, by as many degrees by the clock.
void Turn(LevelPlayer& player, const std::string& hand, float degrees) {
  const Vec2 middle = player.At("Clock"), from = Unit(player.At(hand) - middle) * 1.5f;
  auto after = [=](float turned) { return middle + HeadingOf(-turned).Turned(from); };
  Player::Way past;
  for (float turned = 40; turned < std::abs(degrees); turned += 40)
    past.push_back(after(std::copysign(turned, degrees)));
  for (int rest = 0; rest < 8; ++rest) past.push_back(after(degrees));  // until it has caught up
  player.Try(hand, after(degrees), past);
}

// A hand is heavy: what it has stayed behind by is made up for.
Move SetClock(float to, std::string hand) {
  return [=](LevelPlayer& player) {
    for (int tries = 0; tries < 8; ++tries) {
      const float rest = std::remainder(to - Hours(player), 12.0f);
      if (std::abs(rest) < 0.03f || !player.Solution().empty()) return;
      Turn(player, hand, rest * (hand == "Hour Hand" ? 30 : 360));
    }
  };
}

const LevelSolution s_four{"Tea Time", "Rotateables_0", {SetClock(1.5f, "Hour Hand"), SetClock(4, "Minute Hand")}};

const DaySolution s_anotherHour{"levels/tea_time", [](LevelPlayer& player) {
                                  const float target =
                                      (360 - player.Thing("Hour Hand").Get<RotateObject>()->successAngle) / 30;
                                  SetClock(target, "Minute Hand")(player);
                                }};
const LevelStep s_page{"Another Hour", 1, "day"};

TEST(TeaTime, ComesWhicheverWayTheHandsHaveGone) {
  for (const char* hand : {"Hour Hand", "Minute Hand"}) {
    LevelPlayer player("Tea Time");
    for (const float hours : {0.5f, 10.5f, 8.0f, 5.0f}) {  // back over noon, and once round
      SetClock(hours, hand)(player);
      EXPECT_NEAR(std::remainder(Hours(player) - hours, 12.0f), 0, 0.2f) << hand;
      EXPECT_EQ(player.Solution(), "") << hand << " at " << hours;
    }
    SetClock(4, hand)(player);
    player.Until("the clocks agree", [&] { return Hours(player) == 4; });
    EXPECT_EQ(player.Solution(), "Rotateables_0");
    EXPECT_NEAR(player.At("Church Clock").x, player.At("Clock").x, 0.01f);
  }
}

TEST(TeaTime, AHandLetGoInFullSwingStandsStill) {
  LevelPlayer player("Tea Time");
  const Vec2 middle = player.At("Clock"), from = Unit(player.At("Minute Hand") - middle) * 1.5f;
  player.Point(player.At("Minute Hand"));
  player.Press();
  for (float turned = 0; turned < 270; turned += 12) {
    player.hand.MoveMouse(Player::OnScreen(middle + HeadingOf(turned).Turned(from)));
    player.Frames(1);
  }
  player.Release();
  const float letGo = Hours(player);
  player.Wait(1);
  EXPECT_EQ(Hours(player), letGo);
}

TEST(TeaTime, WantsTheHourToTwoMinutes) {
  LevelPlayer player("Tea Time");
  auto& clock = *player.Thing("Clock").Get<ClockModel>();
  for (const float minutes : {-3.0f, 3.0f}) {
    clock.SetTime(4 * kHour + 60 * minutes);
    player.Wait(1.5f);
    EXPECT_EQ(player.Solution(), "") << minutes;
  }
  clock.SetTime(4 * kHour + 110);
  player.Until("the clocks agree", [&] { return Hours(player) == 4; }, 2);
}

TEST(TeaTime, AQuickRoundIsARoundHoweverFewFramesSeeIt) {
  LevelPlayer player("Tea Time");
  SetClock(7.5f, "Minute Hand")(player);
  const float before = Hours(player);
  const Vec2 middle = player.At("Clock"), from = Unit(player.At("Minute Hand") - middle) * 1.5f;
  player.Point(player.At("Minute Hand"));
  player.Press();
  player.Frames(2);
  for (const float turned : {120, 320, 360}) {
    player.hand.MoveMouse(Player::OnScreen(middle + HeadingOf(-turned).Turned(from)));
    player.Frames(1);
  }
  player.Wait(2);
  player.Release();
  EXPECT_NEAR(Hours(player), before + 1, 0.1f);
}

TEST(TeaTime, TheEmptyChairTellsWhyNothingIsPouredYet) {
  for (const char* touched : {"Teapot", "Milk Jug", "Minute Hand"}) {
    LevelPlayer player("Tea Time");
    auto isThoughtOf = [&] { return player.Thing("Bubble").LocalScale().x > 0.5f; };
    if (touched == std::string("Minute Hand")) SetClock(5.25f, touched)(player);
    else
      for (int times = 0; times < 2; ++times, player.Wait(1)) player.Click(player.At(touched));
    player.Until(touched, isThoughtOf);
  }
}

TEST(TeaTime, TheShadowOfTheClockStandsOutUntilBothAgree) {
  LevelPlayer player("Tea Time");
  const auto& face = *player.Thing("Church Face").Get<SpriteRenderer>();
  const auto& branch = *player.Thing("Top Branches").GetInChildren<BentSprite>();
  EXPECT_GT(face.color.a, 1.5f * branch.color.a);
  SetClock(4, "Minute Hand")(player);
  player.Until("the clocks agree", [&] { return Hours(player) == 4; });
  player.Frames(2);
  EXPECT_LT(face.color.a, branch.color.a);
}

TEST(TeaTime, IsLaidOutAnewForAnyOtherTime) {
  LevelPlayer player("Tea Time");
  auto& level = dynamic_cast<ClockLevel&>(*player.Level()->Level());
  const auto branch = player.Level()->Picture("shadow_twigs");
  level.Init(2 * kHour, 9.5f * kHour,
             {.snapToScreenEdges = true,
              .topBranchesWorldYOffset = -1,
              .topShadows = {{.name = "Over Noon", .xPos = -9, .placeAtTop = true, .texture = branch},
                             {.name = "Over Three", .xPos = -5, .placeAtTop = true, .texture = branch}}},
             true);
  player.Frames(2);
  EXPECT_NEAR(player.At("Top Branches").y, 4, 0.01f);
  EXPECT_FALSE(player.Thing("Bottom Branches").IsActive());
  EXPECT_NEAR(player.At("Over Three").x - player.At("Over Noon").x, 4 - 20, 0.01f) << "one has come in again";
  SetClock(4, "Minute Hand")(player);
  EXPECT_EQ(player.Solution(), "") << "which was right before";
  SetClock(9.5f, "Minute Hand")(player);
  EXPECT_EQ(player.Solution(), "Rotateables_0");
}

TEST(TeaTime, EachHandCanBeTakenWhereOneLiesOverTheOther) {
  LevelPlayer player("Tea Time");
  player.Thing("Clock").Get<ClockModel>()->SetTime(0);
  player.Frames(2);
  const Vec2 middle = player.At("Clock");
  for (const auto& [hand, from] : {std::pair("Hour Hand", 0.8f), {"Minute Hand", 2}}) {
    player.Point(middle + Vec2{0, from});
    player.Press();
    EXPECT_TRUE(player.Thing(hand).Get<RotateObject>()->isBeingInteractedWith) << hand;
    player.Release();
    player.Thing("Clock").Get<ClockModel>()->SetTime(0);
    player.Frames(2);
  }
}

TEST(TeaTime, IsReadAsItIsWritten) {
  EXPECT_EQ(ClockModel::ParseTimeToHoursMins("12:00"), std::pair(0, 0));
  EXPECT_EQ(ClockModel::ParseTimeToHoursMins("13:75"), std::pair(1, 15));
  EXPECT_EQ(ClockModel::SerializeTime(ClockModel::ParseTimeToSeconds("02:50")), "02:50");
  for (const char* noTime : {"", "four", "04"}) EXPECT_THROW(ClockModel::ParseTimeToSeconds(noTime), std::exception);
  const Vec2 hands = ClockModel::GetHandRotationsForTime(10200);
  EXPECT_NEAR(hands.x, 275, 0.01f);
  EXPECT_NEAR(hands.y, 60, 0.01f);
}

TEST(TeaTime, TheHandsAreJudgedAgainUntilAllElseIsSolved) {
  LevelPlayer player("Tea Time");
  auto& other = *NewObject("Other", &player.Level()->Level()->object())->Add<ObjectController>();
  other.RegisterObjectController();
  auto solveOther = [&] {
    other.SetSolved(true);
    GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = &other});
    player.Wait(1);
  };
  SetClock(4, "Minute Hand")(player);
  player.Until("the clocks agree", [&] { return Hours(player) == 4; });
  SetClock(7, "Minute Hand")(player);
  player.Click(player.At("Minute Hand"));
  solveOther();
  EXPECT_EQ(player.Solution(), "") << "at " << Hours(player);
  SetClock(4, "Hour Hand")(player);
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Rotateables_0");
}

// ---- Other days

TEST(AnotherHour, HasItsOwnCrockery) {
  auto pot = [](LevelPlayer& player) { return player.Thing("Pot").Get<SpriteRenderer>()->sprite; };
  DayPlayer player("Another Hour", 4);
  const Asset<Sprite> first = pot(player);
  player.GoBack();
  player.Begin(5);
  EXPECT_NE(pot(player), first);
  player.GoBack();
  player.Begin(4);
  EXPECT_EQ(pot(player), first) << "the same on the same day";
}

TEST(AnotherHour, ANoticeAsksForWhatTheCatHasAtThatHour) {
  DayPlayer player("Another Hour", 3);
  auto picture = [&](const char* thing) { return player.Thing(thing).Get<SpriteRenderer>()->sprite->name; };
  const std::string missing = picture("Missing Thing");
  EXPECT_EQ(missing, picture("Loot"));
  EXPECT_EQ(missing, picture("Wish"));
  const float target = (360 - player.Thing("Hour Hand").Get<RotateObject>()->successAngle) / 30;
  SetClock(target, "Hour Hand")(player);
  player.Until("it is found out", [&] { return !player.Solution().empty(); });
  EXPECT_EQ(picture("Cat Outside").substr(0, 7), missing.substr(0, 7));
  player.Until("nobody asks any more", [&] { return player.At("Who Has Seen It").y < -5; }, 8);
}

TEST(AnotherHour, TheCatDucksWithItsLootUnlessTheMinuteIsRight) {
  DayPlayer player("Another Hour", 3);
  const float target = (360 - player.Thing("Hour Hand").Get<RotateObject>()->successAngle) / 30;
  const float sill = player.At("Cat Outside").y;
  SetClock(target + 0.3f, "Minute Hand")(player);
  EXPECT_EQ(player.Solution(), "");
  player.Until("it has ducked", [&] { return player.At("Cat Outside").y < sill - 2.5f; }, 1);
  player.Until("it peeps up again", [&] { return player.At("Cat Outside").y > sill - 0.1f; }, 5);
  SetClock(target + 2, "Minute Hand")(player);
  player.Wait(0.3f);
  EXPECT_GT(player.At("Cat Outside").y, sill - 0.1f) << "it has nothing to hide";
}

TEST(AnotherHour, BeginsFarFromWhatIsToBeFoundAmongBranchesFromEdgeToEdge) {
  LevelPlayer player("");
  auto& days = DaysOf<Clock_LevelRandomizer>("levels/tea_time");
  int before = 0, onTop = 0;
  for (int seed = 0; seed < 1000; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const HourToFind hour = days.Draw(random);
    const float target = ClockModel::ParseTimeToSeconds(hour.TargetTime);
    const float way = std::remainder(ClockModel::ParseTimeToSeconds(hour.StartTime) - target, 12 * kHour) / 60;
    ASSERT_GE(std::abs(way), 100);
    ASSERT_LE(std::abs(way), 170) << "the other clock is in sight";
    before += way < 0;
    const int minute = ClockModel::ParseTimeToHoursMins(hour.TargetTime).second;
    ASSERT_EQ(hour.PlaceTargetInTopBranches, minute > 15 && minute < 45);
    onTop += hour.PlaceTargetInTopBranches;
    for (const auto* row : {&hour.shadows.topShadows, &hour.shadows.bottomShadows}) {
      ASSERT_EQ(row->front().xPos, -7.5f);
      ASSERT_GT(row->back().xPos, 0);
      ASSERT_LT(row->back().xPos, 7.5f);
    }
  }
  EXPECT_NEAR(before, 500, 60);
  EXPECT_NEAR(onTop, 483, 60);
}

}  // namespace
