#include <algorithm>
#include <set>

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/coat_pockets/SortingItem_DragObject.h"
#include "game/levels/coat_pockets/SortingItems_Draggables.h"
#include "game/levels/coat_pockets/SortingItems_LevelRandomizer.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr const char *kKinds[] = {"leaf", "feather", "ticket", "top"}, *kSeasons[] = {"fern", "honey", "tomato"};
constexpr Vec2 kPockets[] = {{-6.2f, 2.2f}, {6.2f, 2.2f}, {-6.2f, -2.2f}};

std::string Find(int kind, int season) { return std::string("find_") + kKinds[kind] + "_" + kSeasons[season]; }

constexpr int kLeaf = 0, kTicket = 2, kTop = 3;

void PutAway(LevelPlayer& player, int kind, int season, int pocket) {
  player.Put(Find(kind, season), kPockets[pocket]);
}

const Move s_sortKinds = [](LevelPlayer& player) {
  PutAway(player, kLeaf, 1, 0);
  for (const int season : {1, 0, 2}) PutAway(player, kTop, season, 1);
  for (const int season : {0, 2}) PutAway(player, kTicket, season, 2);
};
const Move s_sortSeasons = [](LevelPlayer& player) {
  PutAway(player, kLeaf, 1, 2);
  for (const int kind : {kLeaf, kTicket, kTop}) PutAway(player, kind, 2, 1);
  for (const int kind : {kTicket, kTop}) PutAway(player, kind, 0, 0);
};
const Move s_embrace = [](LevelPlayer& player) {
  player.Wait(4);
  player.Put("Cuff", {0.2f, -1.2f});
};
const LevelSolution s_kinds{"Coat Pockets", "SortingItems_Draggables_1", {s_sortKinds, s_embrace}, 1, 2};
const LevelSolution s_seasons{"Coat Pockets", "SortingItems_Draggables_0", {s_sortSeasons, s_embrace}, 1, 2};

struct CoatPockets : testing::Test, LevelPlayer {
  CoatPockets() : LevelPlayer("Coat Pockets") {}
  bool IsPlaced(int kind, int season) { return Loose(Find(kind, season)).Placed(); }
};

TEST(CoatPocketsInOrder, TheFourthNetGetsAKindOfItsOwnOrTheFourthSeason) {
  for (const bool isByKind : {true, false}) {
    LevelPlayer player("Coat Pockets");
    (isByKind ? s_sortKinds : s_sortSeasons)(player);
    EXPECT_EQ(player.Solution(), "") << "the last sleeve is the hand's";
    s_embrace(player);
    player.Until("it comes", [&] { return player.Thing(isByKind ? "Fishbone" : "Snowflake").IsActive(); }, 3);
    EXPECT_FALSE(player.Thing(isByKind ? "Snowflake" : "Fishbone").IsActive());
  }
}

TEST_F(CoatPockets, WhatLiesTogetherHasItsKindOrItsSeasonInCommon) {
  PutAway(*this, kLeaf, 1, 2);
  EXPECT_TRUE(IsPlaced(kLeaf, 1) && IsPlaced(kTicket, 1) && IsPlaced(kTop, 1)) << "all of summer";
  PutAway(*this, kTicket, 0, 0);
  EXPECT_FALSE(IsPlaced(kTicket, 0) || IsPlaced(kLeaf, 0) || IsPlaced(kLeaf, 2));
  EXPECT_TRUE(Loose(Find(kTicket, 0)).isMisfit) << "among leaves";
  PutAway(*this, kTicket, 0, 1);
  EXPECT_TRUE(IsPlaced(kTicket, 0) && IsPlaced(kLeaf, 0) && IsPlaced(kLeaf, 2));
}

TEST_F(CoatPockets, WhoeverSleepsInAPocketGivesBackWhatIsPutThere) {
  const Vec2 lay = At(Find(kLeaf, 1));
  Drag(lay, At("Sleeper"));
  Until("she feels it", [&] { return Thing("Sleeper").Child("Paw")->IsActive(); }, 1);
  Until("it is back", [&] { return Length(At(Find(kLeaf, 1)) - lay) < 0.1f; }, 3);
}

TEST_F(CoatPockets, InAFullNetWhatDoesntFitMakesRoomFirst) {
  PutAway(*this, kTicket, 0, 0);
  const Vec2 lay = At(Find(kLeaf, 1));
  Drag(lay, At(Find(kLeaf, 0)));
  Wait(1);
  EXPECT_LT(Length(At(Find(kTicket, 0)) - lay), 0.1f);
  EXPECT_TRUE(IsPlaced(kLeaf, 0) && IsPlaced(kLeaf, 1) && IsPlaced(kLeaf, 2));
}

TEST_F(CoatPockets, EachDropThatLeavesAMuddleIsAnswered) {
  const auto hop = [&] { return Thing(Find(kLeaf, 0)).Get<Answers>()->IsMoving(); };
  PutAway(*this, kLeaf, 1, 1);
  PutAway(*this, kTicket, 2, 1);
  Until("the other leaves hop", hop, 2);
  Wait(0.6f);
  PutAway(*this, kTop, 0, 1);
  Until("they do so again", hop, 2);
}

TEST_F(CoatPockets, TheLastSleeveReachesOutUntilItIsTaken) {
  s_sortKinds(*this);
  const SceneObject& button = *Thing("Cuff").Child("Button");
  Until("it reaches out", [&] { return button.LocalPosition().x > 1.5f; }, 6);
  Point({-3.8f, 2.5f});
  Press();
  Wait(0.3f);
  EXPECT_NEAR(button.LocalPosition().x, 0, 0.01f);
  Release();
}

TEST_F(CoatPockets, TheLastSleeveCanBeTakenAnywhereAlsoAfterAWrongTry) {
  s_sortSeasons(*this);
  Wait(4);
  Drag(Vec2{-3.8f, 2.5f}, {1, 0.2f});
  Wait(1);
  Drag(Vec2{-3.8f, 3.2f}, {-1.2f, 3.2f});
  Until("it is laid over the cat", [&] { return Solution() == s_seasons.id; }, 3);
}

TEST_F(CoatPockets, WithoutSpotsAllLiesWhereItWasLetGo) {
  Level()->LevelTransform()->GetInChildren<SortingItems_Draggables>()->spots.clear();
  Drag(At(Find(kLeaf, 1)), kPockets[0]);
  EXPECT_LT(Length(At(Find(kLeaf, 1)) - kPockets[0]), 0.3f);
}

TEST_F(CoatPockets, ANetHopsOnceItsKindOrItsSeasonIsWhole) {
  const auto hops = [&](int kind, int season) { return Thing(Find(kind, season)).Get<Answers>()->IsMoving(); };
  Drag(At(Find(kLeaf, 1)), kPockets[0]);
  EXPECT_TRUE(hops(kLeaf, 0));
  Wait(2);
  Drag(At(Find(kLeaf, 1)), kPockets[2]);
  EXPECT_TRUE(hops(kTop, 1));
  EXPECT_FALSE(hops(kLeaf, 0));
}

// ---- Another one each day

constexpr Vec2 kNets[] = {{-6.4f, 1.75f}, {6.4f, 1.75f}, {-6.4f, -2.3f}, {6.4f, -2.3f}, {0, 2.86f}};  // and the hood
constexpr Vec2 kDen{0.95f, -2.82f};

SceneObject& WishOf(LevelPlayer& player) { return *player.Thing("Pockets").Child("Wish"); }
void GiveTheWish(LevelPlayer& player) { player.Drag(WishOf(player).Position().xy(), kDen), player.Wait(1); }

auto FindsOf(LevelPlayer& player) { return player.Thing("Finds").AllInChildren<SortingItem_DragObject>(); }

long KindIn(LevelPlayer& player, Vec2 net, int kind) {
  constexpr float inside = 1.8f;
  return std::ranges::count_if(FindsOf(player), [&](const auto* find) {
    return find->ItemIndex == kind && Length(find->object().Position().xy() - net) < inside;
  });
}

// What lies about comes first. Then each net is full, and its stranger makes room for its last one.
const Move s_byKind = [](LevelPlayer& player) {
  GiveTheWish(player);
  for (const bool areInNets : {false, true})
    for (const auto* find : FindsOf(player)) {
      const Vec2 home = std::ranges::max(kNets, {}, [&](Vec2 net) { return KindIn(player, net, find->ItemIndex); });
      const Vec2 at = find->object().Position().xy();
      if (find->InsideTarget() == areInNets && Length(at - home) > 1.8f) player.Drag(at, home), player.Wait(0.5f);
    }
};

const DaySolution s_anotherCoat{"daily/levels/another_coat", s_byKind};
const LevelStep s_page{"Another Coat", 2};

struct AnotherCoat : testing::Test, DayPlayer {
  AnotherCoat() : DayPlayer("Another Coat") {}
};

TEST_F(AnotherCoat, HasFiveKindsOfThingsInFiveInksInItsPockets) {
  std::set<int> seen;
  for (int seed = 0; seed < 300; ++seed) {
    SCOPED_TRACE(seed);
    const auto finds = Draw<SortingItems_LevelRandomizer>(seed).items;
    std::set<int> kinds, inks;
    std::set<std::string> pictures;
    std::set<std::pair<float, float>> places;
    for (const SortingItems::Item& find : finds) {
      kinds.insert(find.ItemIndex), inks.insert(find.ColorIndex);
      pictures.insert(find.sprite->name), places.insert({find.at.x, find.at.y});
    }
    EXPECT_TRUE(kinds.size() == 5 && inks.size() == 5 && pictures.size() == 25 && places.size() == 25);
    seen.merge(kinds);
  }
  EXPECT_EQ(seen.size(), 20u);
}

TEST_F(AnotherCoat, LaysWhatHasNoPlaceOfItsOwnBetweenTwoOthers) {
  auto& days = DaysOf<SortingItems_LevelRandomizer>("daily/levels/another_coat");
  days.RngData->Places.resize(20);
  Random random(1);
  const auto finds = days.Draw(random).items;
  for (int i = 20; i < 25; ++i) EXPECT_EQ(finds[i].at, (finds[i - 20].at + finds[i - 19].at) * 0.5f);
}

TEST_F(AnotherCoat, StaysAsItIsOnceSomebodyHasBegunIt) {
  const auto finds = Draw<SortingItems_LevelRandomizer>(7).items;
  std::vector<int> kinds;
  for (int i = 0; i < 5; ++i) kinds.push_back(finds.at(i).ItemIndex);
  EXPECT_EQ(kinds, (std::vector{4, 17, 7, 9, 15}));
  EXPECT_NEAR(finds[0].degrees, 234.87f, 0.1f);
  EXPECT_NEAR(finds[24].degrees, 170.17f, 0.1f);
}

TEST_F(AnotherCoat, WhoLivesInTheLiningOnlyLetsGoForSomethingBetter) {
  Begin(3);
  const auto finds = Thing("Finds").AllInChildren<SortingItem_DragObject>();
  const auto isHeld = [](const auto* find) { return Length(find->object().Position().xy() - kDen) < 0.1f; };
  const SceneObject& held = (*std::ranges::find_if(finds, isHeld))->object();
  for (int pull = 0; pull < 2; ++pull) {
    EXPECT_FALSE(SomebodyThinks(*this));
    Drag(kDen, kNets[0]);
    Wait(0.8f);
    EXPECT_LT(Length(held.Position().xy() - kDen), 0.1f);
  }
  Until("they think of what they want", [&] { return SomebodyThinks(*this); }, 1);

  const Vec2 wishLay = WishOf(*this).Position().xy();
  Drag(wishLay, kNets[1]);
  Wait(1);
  EXPECT_LT(Length(WishOf(*this).Position().xy() - wishLay), 0.1f) << "it is no find";
  const SceneObject& another = finds.front()->object();
  const Vec2 anotherLay = another.Position().xy();
  Drag(anotherLay, kDen);
  Wait(1);
  EXPECT_LT(Length(another.Position().xy() - anotherLay), 0.1f) << "nor is that any better";

  GiveTheWish(*this);
  EXPECT_LT(Length(held.Position().xy() - wishLay), 0.1f) << "they have changed places";
  Drag(wishLay, kNets[0]);
  Wait(0.5f);
  EXPECT_TRUE(held.Get<SortingItem_DragObject>()->InsideTarget());
}

TEST_F(AnotherCoat, ANetLongsForWhatGoesWithOneOfTwoThatHaveNothingInCommon) {
  Begin(3);
  const auto finds = Thing("Finds").AllInChildren<SortingItem_DragObject>();
  const SortingItem_DragObject& one = *finds[0];
  const auto hasNothingOfIt = [&](const auto* find) {
    return find->ItemIndex != one.ItemIndex && find->ColorIndex != one.ColorIndex && find->TakesInput();
  };
  const SortingItem_DragObject& other = **std::ranges::find_if(finds, hasNothingOfIt);
  for (const auto* find : {&one, &other}) Drag(find->object().Position().xy(), kNets[0]), Wait(0.5f);
  const auto hops = [](const auto* find) { return find->object().template Get<Answers>()->IsMoving(); };
  Until("those hop that would fit, and the one", [&] { return std::ranges::count_if(finds, hops) == 5; }, 3);
  Until("the net thinks", [&] { return SomebodyThinks(*this); });
  EXPECT_LT(Length(At("Thought") - kNets[0]), 0.1f);
}

TEST_F(AnotherCoat, LongsForNothingYetWhenItIsStartedOver) {
  Begin(3);
  Pause();
  Arrive(GameStateType::Menu);
  DevicePlayer::Choose("Start Over");
  Arrive(GameStateType::Game);
  EXPECT_FALSE(SomebodyThinks(*this));
}

TEST_F(AnotherCoat, IsNearlySortedByKindAndStrangersMakeRoom) {
  Begin(3);
  for (const Vec2 net : kNets) {
    std::vector<long> kinds;
    for (const auto* find : FindsOf(*this)) kinds.push_back(KindIn(*this, net, find->ItemIndex));
    EXPECT_EQ(std::ranges::max(kinds), 3);
  }
  EXPECT_EQ(std::ranges::count_if(FindsOf(*this), [](const auto* find) { return find->InsideTarget(); }), 20);
  See("start");
  s_byKind(*this);
  Until("it is solved", [&] { return Solution() == "SortingItems_Draggables_1"; }, 3);
  See("solved");
}

TEST_F(AnotherCoat, IsAlsoInOrderByInk) {
  Begin(3);
  GiveTheWish(*this);
  const auto finds = FindsOf(*this);
  for (std::size_t i = 0; i < finds.size(); ++i) {
    const Vec2 onTheCoat{-3.4f + 1.13f * static_cast<float>(i % 7), 0.9f - 0.8f * static_cast<float>(i / 7)};
    finds[i]->object().SetPosition(Vec3(onTheCoat, finds[i]->object().Position().z));
  }
  Wait(0.5f);
  for (const auto* find : finds) Drag(find->object().Position().xy(), kNets[find->ColorIndex]), Wait(0.5f);
  Until("it is solved", [&] { return Solution() == "SortingItems_Draggables_0"; }, 3);
}

}  // namespace
