#include "engine/core/SceneObject.h"
#include "engine/maths/DateTime.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/white_sleeves/ColouredHand.h"
#include "game/levels/white_sleeves/Powder.h"
#include "game/levels/white_sleeves/PowderTray.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

void ColourAllOf(LevelPlayer& player) {
  constexpr Vec2 places[] = {{-5.5f, 0.6f}, {-4.5f, -2.8f}, {2.8f, -3.2f}, {4.5f, -1.6f},
                             {5.5f, 3},     {1, 3.4f},      {-4, 3.6f},    {4.2f, -2.9f}};
  for (const Vec2 place : places) player.Try("Bag", place);
}
const DaySolution s_coloured{"daily/levels/white_sleeves", [](LevelPlayer& player) {
                               ColourAllOf(player);
                               player.Wait(1);
                               player.Tap("Tray");
                             }};
const LevelStep s_page{"White Sleeves", 0};

struct WhiteSleeves : testing::Test, DayPlayer {
  WhiteSleeves() : DayPlayer("White Sleeves", 1) {}

  int Whiteness(const std::string& guest) { return Thing(guest).Get<DirtyObject>()->DirtyIndex(); }
  bool IsHandColoured() { return ColouredHand::OfPlayer()->IsColoured(); }
  bool IsOnlyHandClean() { return Thing("Tray").Get<PowderTray>()->IsOnlyHandClean(); }
};

TEST_F(WhiteSleeves, AreDoneOnceTheHandIsColouredToo) {
  See("1 start");
  ColourAllOf(*this);
  for (const char* guest : {"Wide Sleeve", "Sleeve with Bangles", "Child's Sleeve", "Left Paw", "Right Paw"})
    EXPECT_EQ(Whiteness(guest), 0) << guest;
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

TEST_F(WhiteSleeves, BloomUnderWhatIsLetGoOnThem) {
  const Vec2 lay = At("Bag");
  Try("Bag", {5.5f, 1});
  EXPECT_EQ(Whiteness("Sleeve with Bangles"), 0);
  EXPECT_EQ(Whiteness("Child's Sleeve"), 1);
  Wait(2);
  EXPECT_LT(Length(At("Bag") - lay), 0.5f) << "and it is put back";
}

TEST_F(WhiteSleeves, TakeTheColourOffTheHand) {
  Tap("Tray");
  EXPECT_TRUE(IsHandColoured());
  Tap("Sleeve with Bangles");
  EXPECT_EQ(Whiteness("Sleeve with Bangles"), 0);
  EXPECT_FALSE(IsHandColoured());
  Tap("Sleeve with Bangles");
  EXPECT_EQ(Whiteness("Sleeve with Bangles"), 0) << "a clean hand only tickles";
  Tap("Tray");
  GoBack();
  EXPECT_FALSE(IsHandColoured()) << "there was no feast";
}

TEST_F(WhiteSleeves, MixEachFurtherColourIn) {
  const auto ink = [&](const std::string& coat) {
    return Thing("Wide Sleeve").Child(coat)->Get<SpriteRenderer>()->color;
  };
  const auto heap = [&](const std::string& name) { return Thing(name).Get<Powder>()->ink; };
  Click(At("Yellow Heap"));
  See("yellow hand");
  Tap("Wide Sleeve");
  for (const char* coat : {"First Coat", "Second Coat"}) EXPECT_TRUE(ink(coat) == heap("Yellow Heap")) << coat;
  Point(At("Red Heap"));
  Press();
  Point({-3, 0});
  Point(At("Wide Sleeve"));
  Release();
  Wait(0.5f);
  See("yellow and red");
  EXPECT_TRUE(ink("First Coat") == heap("Yellow Heap"));
  EXPECT_TRUE(ink("Second Coat") == heap("Red Heap")) << "carried there in one go";
  EXPECT_FALSE(IsHandColoured());
  Try("Squirt", {-4, 0.4f});
  EXPECT_FALSE(ink("First Coat") == heap("Yellow Heap")) << "and a third one";
}

}  // namespace
