#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/DateTime.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/white_sleeves/ColouredHand.h"
#include "game/levels/white_sleeves/Powder.h"
#include "game/levels/white_sleeves/PowderTray.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

constexpr Vec2 kWide{-5.5f, -0.7f}, kChild{-1.6f, 3.6f}, kBangles{5.5f, 0.7f}, kRight{0.85f, -4}, kLeft{-1.15f, -4};

void ColourWith(LevelPlayer& player, const std::string& heap, std::initializer_list<Vec2> guests) {
  for (const Vec2 guest : guests) {
    player.Click(player.At(heap));
    player.Click(guest);
  }
}

// Round the tray, so that nobody looks like who sits beside them.
void ColourAllOf(LevelPlayer& player) {
  ColourWith(player, "Red Heap", {kWide, kBangles});
  ColourWith(player, "Yellow Heap", {kChild, kRight});
  ColourWith(player, "Pink Heap", {kLeft});
}
const DaySolution s_coloured{"daily/levels/white_sleeves", [](LevelPlayer& player) {
                               ColourAllOf(player);
                               player.Wait(1);
                               player.Tap("Tray");
                             }};
const LevelStep s_page{"White Sleeves", 0};

struct WhiteSleeves : testing::Test, DayPlayer {
  WhiteSleeves() : DayPlayer("White Sleeves", 1) {}

  bool IsContent(const std::string& guest) { return Thing(guest).Get<DirtyObject>()->DirtyIndex() == 0; }
  bool IsHandColoured() { return ColouredHand::OfPlayer()->IsColoured(); }
  bool IsOnlyHandClean() { return Thing("Tray").Get<PowderTray>()->IsOnlyHandClean(); }
};

TEST_F(WhiteSleeves, AreDoneOnceTheHandIsColouredToo) {
  See("1 start");
  ColourAllOf(*this);
  for (const char* guest : {"Wide Sleeve", "Sleeve with Bangles", "Child's Sleeve", "Left Paw", "Right Paw"})
    EXPECT_TRUE(IsContent(guest)) << guest;
  EXPECT_EQ(Solution(), "");
  EXPECT_TRUE(IsOnlyHandClean());
  Point({3, -1.5f});
  Wait(1);
  See("2 they point");
  Until("the tray stirs", [&] { return Thing("Tray").Get<Answers>()->IsMoving(); }, 8);
  Tap("Tray");
  Until("it is solved", [&] { return Solution() != ""; }, 2);
  Wait(1);
  See("3 flies");
  Wait(3);
  See("4 solved");

  EXPECT_TRUE(IsHandColoured());
  GoBack();
  EXPECT_TRUE(IsHandColoured()) << "for the rest of the day";
  DateTime::SetNow(DateTime::Now().PlusDays(1));
  Wait(0.1f);
  EXPECT_FALSE(IsHandColoured());
  DateTime::SetNow({});
}

TEST_F(WhiteSleeves, WantNobodyBesideThemToLookTheSame) {
  ColourWith(*this, "Yellow Heap", {kWide, kChild, kBangles, kRight, kLeft});
  Wait(0.5f);
  See("all yellow");
  for (const char* guest : {"Wide Sleeve", "Child's Sleeve", "Sleeve with Bangles", "Right Paw", "Left Paw"})
    EXPECT_FALSE(IsContent(guest)) << guest;
  EXPECT_EQ(Thing("Wide Sleeve").Child("Hand")->Get<SpriteRenderer>()->sprite->name, "hand_kurta_open")
      << "that would be for who is still white";
  Until("it shakes its colour off",
        [&] { return Thing("Wide Sleeve").Child("Powder")->Get<Particles>()->perSecond > 0; });
  EXPECT_FALSE(IsOnlyHandClean());
  Tap("Tray");
  EXPECT_EQ(Solution(), "");

  ColourWith(*this, "Red Heap", {kChild, kRight});
  EXPECT_TRUE(IsContent("Child's Sleeve"));
  EXPECT_TRUE(IsContent("Sleeve with Bangles"));
  EXPECT_FALSE(IsContent("Wide Sleeve")) << "the left paw is yellow, too";
  ColourWith(*this, "Pink Heap", {kLeft});
  EXPECT_TRUE(IsOnlyHandClean());
  EXPECT_EQ(Solution(), "") << "its colour has come off on the last one";
}

TEST_F(WhiteSleeves, ShakeItOffTogetherAtOnce) {
  ColourWith(*this, "Pink Heap", {kLeft});
  Wait(1.5f);
  ColourWith(*this, "Pink Heap", {kRight});
  const auto paw = [&](const char* name) { return Thing(name).Get<Animator>()->CurrentState(); };
  EXPECT_EQ(paw("Left Paw").name, "Shakes");
  EXPECT_EQ(paw("Right Paw").name, "Shakes");
  EXPECT_EQ(paw("Left Paw").normalizedTime, paw("Right Paw").normalizedTime);
  Wait(0.5f);
  See("both shake");
}

TEST_F(WhiteSleeves, ShakeNothingOffAnyMoreOnceTheOtherHasChanged) {
  ColourWith(*this, "Pink Heap", {kLeft, kRight});
  const auto& powder = *Thing("Right Paw").Child("Powder")->Get<Particles>();
  Until("it shakes", [&] { return powder.perSecond > 20; });
  ColourWith(*this, "Yellow Heap", {kLeft});
  Wait(0.5f);
  EXPECT_EQ(powder.perSecond, 0);
}

TEST_F(WhiteSleeves, KeepTheirColourFromAHandThatOnlyPasses) {
  Point(At("Pink Heap"));
  Press();
  for (const Vec2 on : {kLeft, Vec2{-3, -3.5f}, kWide}) Point(on), Wait(0.2f);
  Release();
  EXPECT_FALSE(IsContent("Left Paw"));
  EXPECT_TRUE(IsContent("Wide Sleeve"));

  ColourAllOf(*this);
  Point(At("Red Heap"));
  Press();
  Point(kLeft);
  Release();
  EXPECT_TRUE(IsHandColoured()) << "it was the last";
  Until("it is solved", [&] { return Solution() != ""; }, 2);
}

TEST_F(WhiteSleeves, BloomUnderWhatIsLetGoOnThem) {
  const Vec2 lay = At("Bag");
  Try("Bag", {5.5f, 1});
  EXPECT_TRUE(IsContent("Sleeve with Bangles"));
  EXPECT_FALSE(IsContent("Child's Sleeve"));
  Wait(2);
  EXPECT_LT(Length(At("Bag") - lay), 0.5f) << "and it is put back";
}

TEST_F(WhiteSleeves, HaveNothingLieOnThePowder) {
  const Vec2 lay = At("Squirt");
  Try("Squirt", At("Tray") + Vec2{-1, 0.4f});
  Wait(1);
  EXPECT_LT(Length(At("Squirt") - lay), 0.5f);
}

TEST_F(WhiteSleeves, TakeTheColourOffTheHand) {
  Tap("Tray");
  EXPECT_TRUE(IsHandColoured());
  Tap("Sleeve with Bangles");
  EXPECT_TRUE(IsContent("Sleeve with Bangles"));
  EXPECT_FALSE(IsHandColoured());
  Tap("Sleeve with Bangles");
  EXPECT_TRUE(IsContent("Sleeve with Bangles")) << "a clean hand only tickles";
  Tap("Tray");
  GoBack();
  EXPECT_FALSE(IsHandColoured()) << "there was no feast";
}

TEST_F(WhiteSleeves, TakeEachFurtherColourOverTheLast) {
  const auto ink = [&] { return Thing("Wide Sleeve").Child("First Coat")->Get<SpriteRenderer>()->color; };
  const auto heap = [&](const std::string& name) { return Thing(name).Get<Powder>()->ink; };
  Click(At("Yellow Heap"));
  See("yellow hand");
  Tap("Wide Sleeve");
  EXPECT_TRUE(ink() == heap("Yellow Heap"));
  Point(At("Red Heap"));
  Press();
  Point({-3, 0});
  Point(At("Wide Sleeve"));
  Release();
  Wait(0.5f);
  EXPECT_TRUE(ink() == heap("Red Heap")) << "carried there in one go";
  EXPECT_FALSE(IsHandColoured());
  Try("Squirt", {-4, 0.4f});
  EXPECT_TRUE(ink() == heap("Squirt"));
}

}  // namespace
