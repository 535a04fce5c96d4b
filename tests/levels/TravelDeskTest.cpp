#include "engine/content/Content.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/travel_desk/DrawerBossDLC2.h"
#include "tests/levels/DrawnAt.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using State = DrawerBossDLC2::BossPhaseState;

DrawerBossDLC2& Boss(LevelPlayer& player) { return *player.Level()->LevelTransform()->Get<DrawerBossDLC2>(); }

void SeeTheDrawerOpen(LevelPlayer& player) {
  const Drawer& drawer = *Boss(player).MainDrawer;
  player.Until("the drawer is open",
               [&] { return drawer.Open() && !drawer.IsTransitioning() && player.Level()->interactable(); });
  player.Frames(5);
}

Move Leave(const char* onWhat) {  // the glass
  return [=](LevelPlayer& player) {
    SeeTheDrawerOpen(player);
    player.Put("Magnifying Glass", player.At(onWhat));
  };
}
Move SeeInside(State thing) {
  return [=](LevelPlayer& player) {
    player.Until("it fills the drawer", [&] { return Boss(player).ActivePhase()->phaseState == thing; });
    SeeTheDrawerOpen(player);
  };
}

// Once the step before has made way for it.
Move Step(int number, std::vector<Move> moves) {
  return [=](LevelPlayer& player) {
    const auto& phase = *Boss(player).ActivePhase();
    player.Until("the last step is done", [&] { return phase.numPhaseSolutionsFound == number; });
    player.Wait(2);
    for (const Move& move : moves) move(player);
  };
}

Move Swallow(const char* mouth) {
  return [=](LevelPlayer& player) { player.Put("Key", player.At(mouth)); };
}

// By where their middles are, in the world.
constexpr float kFirst = -5.1f, kThird = 1.7f, kRow = 0.7f;

const std::vector<Move> s_compass{Leave("Over the Compass"), SeeInside(State::Compass),
                                  Step(0, {Put("Evening Box", {kThird, kRow})}),  // the hours
                                  Step(1, {Put("Morning Box", {kThird, kRow})}),  // the weather
                                  Step(2, {Put("Night Box", {kThird, kRow})})};
const std::vector<Move> s_knife{Leave("Over the Knife"), SeeInside(State::Knife), Step(0, {Tap("Long Blade")}),
                                Step(1, {Tap("Tin Opener")}), Step(2, {Tap("Corkscrew")})};
const std::vector<Move> s_lock{Leave("Over the Padlock"), SeeInside(State::Lock), Step(0, {Swallow("Keyhole")}),
                               Step(1, {Swallow("Second Keyhole")}), Step(2, {Swallow("Wide Open")})};

std::vector<Move> Each(std::vector<std::vector<Move>> phases) {
  std::vector<Move> all;
  for (const auto& phase : phases) all.insert(all.end(), phase.begin(), phase.end());
  return all;
}

// The notebook shows what one has to do first.
const std::vector<Move> s_compassAtLast = Each({s_knife, s_lock, s_compass});
const std::vector<Move> s_knifeAtLast = Each({s_lock, s_compass, s_knife});
const std::vector<Move> s_lockAtLast = Each({s_compass, s_knife, s_lock});
const int s_afterFirst = static_cast<int>(s_lockAtLast.size()) - 1;
const LevelSolution s_ways[] = {{"Travel Desk", "DLC2Boss_Compass", s_compassAtLast, s_afterFirst},
                                {"Travel Desk", "DLC2Boss_Knife", s_knifeAtLast, s_afterFirst},
                                {"Travel Desk", "DLC2Boss_Lock", s_lockAtLast, s_afterFirst}};

// And then each step, in the moment before it leads to the next one.
std::vector<Move> Until(const std::vector<Move>& phase, int step, std::vector<Move> moves, Move last) {
  std::vector<Move> all(phase.begin(), phase.begin() + 2 + step);
  all.push_back(Step(step, std::move(moves)));
  all.push_back(std::move(last));
  return all;
}
Move Drag(const char* thing, Vec2 to) {
  return [=](LevelPlayer& player) { player.Drag(thing, to); };
}
Move Click(const char* blade) {
  return [=](LevelPlayer& player) { player.Click(player.At(blade)); };
}
Move Feed(const char* mouth) {
  return [=](LevelPlayer& player) { player.Drag("Key", player.At(mouth)); };
}
constexpr float kSoon = 0.3f;
const LevelStep s_steps[] = {
    {"Travel Desk", "hours", Until(s_compass, 0, {}, Drag("Evening Box", {kThird, kRow})), kSoon},
    {"Travel Desk", "weather", Until(s_compass, 1, {}, Drag("Morning Box", {kThird, kRow})), kSoon},
    {"Travel Desk", "north", Until(s_compass, 2, {}, Drag("Night Box", {kThird, kRow})), kSoon},
    {"Travel Desk", "parcel", Until(s_knife, 0, {}, Click("Long Blade")), kSoon},
    {"Travel Desk", "tin", Until(s_knife, 1, {}, Click("Tin Opener")), kSoon},
    {"Travel Desk", "bottle", Until(s_knife, 2, {Put("Reading Glass", {-5.2f, 1.6f})}, Click("Corkscrew")), kSoon},
    {"Travel Desk", "mouth", Until(s_lock, 0, {}, Feed("Keyhole")), kSoon},
    {"Travel Desk", "other_mouth", Until(s_lock, 1, {}, Feed("Second Keyhole")), kSoon},
    {"Travel Desk", "wide_mouth", Until(s_lock, 2, {}, Feed("Wide Open")), kSoon}};

void Play(LevelPlayer& player, const std::vector<Move>& phase) {
  for (const Move& move : phase) move(player);
}

TEST(TravelDesk, TheGlassHopsForWhatIsTouched) {
  LevelPlayer player("Travel Desk");
  SeeTheDrawerOpen(player);
  const Vec2 home = player.At("Magnifying Glass");
  for (const char* touched : {"Knife", "Padlock", "Magnifying Glass"}) {
    player.Click(player.At(touched));
    player.Until("it answers", [&] { return player.Thing("Magnifying Glass").Get<Answers>()->IsMoving(); }, 0.2f);
    player.Wait(1);
    EXPECT_LT(Length(player.At("Magnifying Glass") - home), 0.01f) << "it waits for the hand";
  }
}

TEST(TravelDesk, TheGlassLeapsTowardsWhatSlipsFromTheHandAgain) {
  LevelPlayer player("Travel Desk");
  SeeTheDrawerOpen(player);
  const Vec2 home = player.At("Magnifying Glass"), lock = player.At("Padlock");
  const auto leaps = [&] { return player.At("Magnifying Glass").x > home.x + 2; };
  player.Drag("Padlock", lock + Vec2(-2, 1));
  for (int i = 0; i < 60; ++i, player.Frames(1)) ASSERT_FALSE(leaps()) << "the first time it only flashes";
  player.Drag("Padlock", lock + Vec2(-2, 1));
  player.Until("it leaps", leaps, 1);
  player.Until("it is back", [&] { return Length(player.At("Magnifying Glass") - home) < 0.01f; }, 1);
  player.Drag("Padlock", lock + Vec2(-2, 1));
  player.Until("it leaps again", leaps, 1);
  player.Drag("Magnifying Glass", {0, -1.5f});  // caught on its way
  player.Wait(1);
  EXPECT_LT(Length(player.At("Magnifying Glass") - Vec2(0, -1.5f)), 0.5f);
}

TEST(TravelDesk, TheReadingGlassShowsWhatWantsTheCorkscrew) {
  LevelPlayer player("Travel Desk");
  Play(player, {s_knife.begin(), s_knife.end() - 1});
  player.Until("something tiny is left", [&] { return player.Thing("Speck").IsActive(); });
  EXPECT_GT(DrawnAt(player.Thing("Small Bottle")), DrawnAt(player.Thing("Large Lining")));
}

TEST(TravelDesk, BoxesSlideInBelowTheDesk) {
  LevelPlayer player("Travel Desk");
  Play(player, {s_compass.begin(), s_compass.begin() + 2});
  player.Until("they are there", [&] { return DrawnAt(player.Thing("Evening Box")) > 0; });
  EXPECT_GT(DrawnAt(player.Thing("Desk")), DrawnAt(player.Thing("Evening Box")));
}

TEST(TravelDesk, WhatLiesBelowTheGlassSwellsWhileThatIsHeld) {
  LevelPlayer player("Travel Desk");
  SeeTheDrawerOpen(player);
  player.Point(player.At("Magnifying Glass"));
  player.Press();
  player.Point(player.At("Padlock"));
  player.Until("it swells", [&] { return player.Thing("Padlock").LocalScale().x > 1.3f; }, 1);
  player.Point({1, 1});
  player.Until("it is small again", [&] { return player.Thing("Padlock").LocalScale().x < 1.01f; }, 1);
  player.Release();
}

TEST(TravelDesk, TheGlassStaysWhenTheShipIsPulled) {
  LevelPlayer player("Travel Desk");
  SeeTheDrawerOpen(player);
  const Vec2 home = player.At("Magnifying Glass"), ship = player.At("Boat");
  player.Drag(ship, {4.7f, -1.7f});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Magnifying Glass") - home), 0.1f);
  EXPECT_LT(Length(player.At("Boat") - ship), 0.1f);
}

TEST(TravelDesk, RemembersWhatIsFinishedAfterARestart) {
  {
    LevelPlayer player("Travel Desk");
    Play(player, s_knife);
    SeeTheDrawerOpen(player);
    Leave("Over the Compass")(player);
    SeeInside(State::Compass)(player);
    s_compass[2](player);  // the first of its steps, which is begun anew
  }
  LevelPlayer player({.keepsSave = true});
  player.Click(player.At("Play"));
  player.GoesOnTo("Travel Desk");
  SeeTheDrawerOpen(player);
  EXPECT_TRUE(player.Thing("Knife Shines").IsActive());
  player.Put("Magnifying Glass", player.At("Over the Knife"));
  player.Wait(4);
  EXPECT_EQ(Boss(player).ActivePhase()->phaseState, State::Hub) << "it is finished";
  Play(player, s_lock);
  Play(player, s_compass);
  player.Until("it is solved", [&] { return player.Solution() == "DLC2Boss_Compass"; }, 3);
  EXPECT_EQ(player.Level()->SolutionsFoundCount(), 2) << "the last one is not saved before its end";
}

TEST(TravelDesk, MayBeginInsideAThing) {
  LevelPlayer player("");
  Content::Get().GetTemplate("house_at_sea/levels/travel_desk")->Get<DrawerBossDLC2>()->StartState = State::Knife;
  player.Begin("Travel Desk");
  Play(player, {s_knife.begin() + 1, s_knife.end()});
  Play(player, s_lock);
  Play(player, s_compass);
  player.Until("it is solved", [&] { return player.Solution() == "DLC2Boss_Compass"; }, 3);
}

TEST(TravelDesk, TakesStepsInTheirOrderAndEachOnce) {
  LevelPlayer player("Travel Desk");
  s_knife[0](player);
  s_knife[1](player);
  const auto& knife = *Boss(player).ActivePhase();
  player.Until("the knife is there", [&] { return player.Level()->interactable(); });
  player.Tap("Corkscrew");
  player.Wait(2);
  EXPECT_EQ(knife.numPhaseSolutionsFound, 0) << "nobody opens a parcel with a corkscrew";
  player.Put("Parcel", player.At("Long Blade") + Vec2(0, 1));
  Step(1, {Tap("Tin Opener")})(player);
  Step(2, {Tap("Comb")})(player);
  player.Wait(2);
  EXPECT_EQ(knife.numPhaseSolutionsFound, 2) << "it is no flea";
  player.Tap("Corkscrew");
  for (int again = 0; again < 3; ++again) {
    knife.objectController->SetSolved(true);
    GameEventManager::AddGameEvent<GameEvent_ObjectControllerSolved>({.ObjectController = knife.objectController});
    player.Wait(0.4f);
  }
  player.Until("the chart is back", [&] { return Boss(player).ActivePhase()->phaseState == State::Hub; });
  SeeTheDrawerOpen(player);
}

TEST(TravelDesk, BoxesMayLieByTheirLightInPlaceOfTheHour) {
  LevelPlayer player("Travel Desk");
  for (const Move& move : {Leave("Over the Compass"), SeeInside(State::Compass)}) move(player);
  for (const Move& move : {Put("Noon Box", {kFirst, kRow}), Put("Evening Box", {kThird, kRow})}) move(player);
  player.Until("they turn over", [&] { return Boss(player).ActivePhase()->numPhaseSolutionsFound == 1; });
}

}  // namespace
