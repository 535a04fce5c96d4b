#include "game/answers/Answers.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/Thoughts.h"

namespace {

constexpr Vec2 kMoon{-4.4f, -0.5f}, kWave{0, -0.5f}, kBeside{0.88f, 0}, kBareFoot{7.3f, -3.4f};

const std::vector<Move> kFourInDrawers{Tap("Moon Drawer"),
                                       Tap("Wave Drawer"),
                                       Put("Sun Sock", {1.8f, 3}),
                                       Put("Other Moon Sock", {-2.5f, 3}),
                                       Put("Other Wave Sock", kWave - kBeside),
                                       Put("Wave Sock", kWave + kBeside),
                                       Put("Other Moon Sock", kMoon - kBeside),
                                       Put("Moon Sock", kMoon + kBeside)};

std::vector<Move> AllSix() {
  std::vector<Move> moves = kFourInDrawers;
  moves.push_back(Put("Sun Sock", kBareFoot));
  return moves;
}

const LevelSolution s_pairs{"Odd Socks", "Pairs", AllSix()};

struct OddSocks : testing::Test, LevelPlayer {
  OddSocks() : LevelPlayer("Odd Socks") {}
  Drawer& last = dynamic_cast<Drawer&>(Loose("Sun Drawer"));
};

TEST_F(OddSocks, ASockOpensTheDrawerThatItIsHeldOver) {
  Point(At("Moon Sock"));
  Press();
  Point(At("Moon Drawer") + Vec2{0.8f, 0});
  Wait(0.5f);
  Release();
  Wait(0.5f);
  EXPECT_TRUE(Loose("Moon Sock").Placed());
}

TEST_F(OddSocks, AreGoneWithTheDrawerThatIsShut) {
  for (auto [drawer, sock] : {std::pair{"Moon Drawer", "Other Wave Sock"}, {"Wave Drawer", "Sun Sock"}}) {
    Tap(drawer);
    Wait(1);
    const float out = At(sock).y;
    Tap(drawer);
    Wait(1);
    EXPECT_GT(At(sock).y, out + 2) << sock;
  }
}

TEST_F(OddSocks, WhatIsTakenOutOfADrawerIsNoLongerBehindTheTable) {
  Tap("Moon Drawer");
  Wait(1);
  Put("Other Wave Sock", {2, 2.6f});
  Wait(1);
  EXPECT_FALSE(Thing("Other Wave Sock").IsIn(Thing("Chest")));
}

TEST_F(OddSocks, MakeWayForThoseThatBelongThere) {
  Tap("Moon Drawer");
  Wait(0.5f);
  const Vec2 lay = At("Moon Sock");
  Put("Moon Sock", At("Other Wave Sock"));
  Wait(1);
  EXPECT_TRUE(Loose("Moon Sock").Placed());
  EXPECT_LT(Length(At("Other Wave Sock") - lay), 0.5f) << "they change places";
}

TEST_F(OddSocks, WhatIsLetGoOnItsPartnerLiesDownBesideIt) {
  Tap("Moon Drawer");
  Tap("Wave Drawer");
  Put("Other Wave Sock", {2, 2.6f});
  Put("Moon Sock", kMoon + kBeside);
  Put("Other Moon Sock", At("Moon Sock"));
  Wait(1);
  for (const char* sock : {"Moon Sock", "Other Moon Sock"}) EXPECT_TRUE(Loose(sock).Placed()) << sock;
}

TEST_F(OddSocks, TheChestKeepsTheOneThatItWears) {
  const Vec2 foot = At("Worn Sock");
  for (int times = 0; times < 2; ++times) {
    Try("Worn Sock", {-2, -3});
    Wait(1);
    EXPECT_LT(Length(At("Worn Sock") - foot), 0.1f);
  }
  EXPECT_GT(Thing("Cold").Child("Bubble")->LocalScale().x, 0.5f) << "and tells why";
}

TEST_F(OddSocks, AWrongPairIsNotShutAway) {
  Tap("Moon Drawer");
  Wait(0.5f);
  Put("Wave Sock", kMoon + kBeside);
  Tap("Moon Drawer");
  Wait(1.5f);
  EXPECT_TRUE(dynamic_cast<Drawer&>(Loose("Moon Drawer")).Open());
}

TEST_F(OddSocks, TheChestKicksOffWhatIsNotItsOwn) {
  const Vec2 lay = At("Moon Sock");
  for (Vec2 foot : {kBareFoot, At("Worn Sock")}) {
    Try("Moon Sock", foot);
    Until("it thinks of where that belongs", [&] { return SomebodyThinks(*this); });
    Until("it is off again", [&] { return Length(At("Moon Sock") - lay) < 0.5f; }, 3);
    Wait(0.5f);
  }
  EXPECT_TRUE(Loose("Worn Sock").Placed());
}

TEST_F(OddSocks, AColdFootTellsWhyItWantsWhatWasPutElsewhere) {
  const auto isSeen = [&] { return Thing("Cold").Child("Bubble")->LocalScale().x > 0.5f; };
  Tap("Wave Drawer");
  Wait(4);
  EXPECT_FALSE(isSeen()) << "nobody has touched it yet";
  Try("Sun Sock", At("Sun Drawer"));
  Until("it does", isSeen);
  Put("Sun Sock", kBareFoot);
  Wait(9);
  EXPECT_FALSE(isSeen());
}

TEST_F(OddSocks, NobodyThinksOfTheColdOnceBothFeetAreWarm) {
  Tap("Moon Drawer");
  Tap("Wave Drawer");
  Put("Sun Sock", kBareFoot);
  Put("Other Moon Sock", {-2.5f, 3});
  Put("Other Wave Sock", kMoon - kBeside);
  Put("Wave Sock", kMoon + kBeside);
  Put("Other Moon Sock", kWave - kBeside);
  Put("Moon Sock", kWave + kBeside);
  Until("somebody thinks", [&] { return SomebodyThinks(*this); });
  EXPECT_EQ(Thing("Cold").Child("Bubble")->LocalScale().y, 0) << "each pair is in the other's drawer";
}

TEST_F(OddSocks, NoneGoesBackIntoADrawerThatIsShut) {
  for (const Move& move : kFourInDrawers) move(*this);
  Tap("Wave Drawer");
  Wait(1);
  Try("Other Moon Sock", At("Sun Sock"));  // it began in there
  Wait(2);
  EXPECT_TRUE(Loose("Other Moon Sock").Interactable());
  EXPECT_LT(At("Other Moon Sock").y, At("Wave Drawer").y) << "it is seen before the chest, or on the rug";
}

TEST_F(OddSocks, TheColdFootAlsoSpeaksOnceAllOthersAreAway) {
  for (const Move& move : kFourInDrawers)
    if (&move != &kFourInDrawers[2]) move(*this);
  Until("it thinks of the cold", [&] { return Thing("Cold").Child("Bubble")->LocalScale().x > 0.5f; });
}

TEST_F(OddSocks, ADrawerAndItsOwnAnswerTheWrongPairTogether) {
  Tap("Moon Drawer");
  Wait(0.5f);
  Put("Wave Sock", kMoon + kBeside);
  const auto hops = [&] { return Thing("Moon Sock").Get<Answers>()->IsMoving(); };
  Until("the moon socks hop", hops, 3);
  EXPECT_TRUE(Thing("Moon Drawer").Child("Knob")->Get<Answers>()->IsMoving());
  const SceneObject& bubble = *Thing("Thought of a Drawer").Child("Bubble");
  Until("whoever has missed that is told once more", [&] { return bubble.LocalScale().x > 0.5f; });
}

TEST_F(OddSocks, WarmFeetOpenTheLastDrawer) {
  Tap("Sun Drawer");
  EXPECT_TRUE(last.Locked());
  Tap("Sun Drawer");
  Until("a cold foot tells why", [&] { return Thing("Cold").Child("Bubble")->LocalScale().x > 0.5f; });
  Tap("Wave Drawer");
  Put("Sun Sock", kBareFoot);
  Until("the last drawer", [&] { return last.Open(); });
  EXPECT_EQ(Solution(), "") << "the others aren't away";
}

}  // namespace
