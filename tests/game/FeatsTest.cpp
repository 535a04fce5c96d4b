// Achievements for a feat in one level, done by hand. Unless it is what the level asks for anyway, solving it plainly
// doesn't bring them.
#include "game/audio/SongClock.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/levels/armchair/CatInterludeLevelObject.h"
#include "game/levels/credits/Credits.h"
#include "game/levels/credits/CreditsScatterObject.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/objects/DragObject.h"
#include "tests/Account.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Feat {
  std::string level, id;
  Move way;
  Move fallsShort;  // solves the level, but that isn't enough; none: it is what the level asks for
};
void PrintTo(const Feat& feat, std::ostream* out) { *out << feat.id; }

Move Solve(int way = 0) {
  return [=](LevelPlayer& player) { player.Solve(way); };
}
const Move kAsked = nullptr;

// ---- Solved, but not well enough

void MoveAnEggTwice(LevelPlayer& player) {
  player.Put("Boiled Egg 1", {5.2f, -1.4f});
  player.Solve();
}

void LetTheCatPullTwice(LevelPlayer& player) {
  const CatGrab& paw = *player.Thing("Paw").Get<CatGrab>();
  player.Until("the second pull", [&] { return paw.numGrabAttempts == 2 && paw.isGrabbing; });
  player.Until("it is over", [&] { return !paw.isGrabbing; });
  player.Wait(1);
  player.Solve();
}

void StrokeOutOfTime(LevelPlayer& player) {
  for (int i = 0; i < 2; ++i) player.Tap("Lap"), player.Wait(1.2f);  // the first stroke is always welcome
  player.Until("no note", [] { return std::abs(SongClock::Get().PartOfStep(4) - 0.5f) < 0.05f; });
  player.Tap("Lap");
  player.Solve();
}

// ---- Done

void KeepTheMouseMoving(LevelPlayer& player) {
  player.Point(player.At("Mouse"));
  player.Press();
  for (int i = 0; i < 200; ++i) player.Point({i % 2 ? 1.0f : 3.0f, 2});
  player.Release();
}

void TapThePaw(LevelPlayer& player) {
  const CatGrab& paw = *player.Thing("Paw").Get<CatGrab>();
  player.Until("it reaches for something", [&] { return paw.isGrabbing; });
  player.Click(player.At("Arm") + Vec2{0, -1});
}

void ExchangeAllCaps(LevelPlayer& player) {
  const std::pair<const char*, const char*> exchanges[] = {
      {"Tomato Hat", "Honey Pen"}, {"Fern Hat", "Lagoon Pen"}, {"Honey Cap", "Fern Pen"}, {"Lagoon Cap", "Tomato Pen"}};
  for (const auto& [cap, pen] : exchanges) player.Put(cap, player.At(pen) + Vec2{0, 2.6f});
}

void BuildOneTower(LevelPlayer& player) {
  player.Put("Her Key", {1.5f, 0});
  player.Until("we are in", [&] { return player.Loose("Fish 1").TakesInput(); }, 6);
  player.Frames(5);
  for (const char* tin : {"Mouse 2", "Mouse 3", "Fish 1", "Fish 2", "Fish 3", "Bird 1", "Bird 2", "Bird 3"})
    player.Put(tin, {-6.85f, 4.4f});
}

void PutAllOnTheTray(LevelPlayer& player) {
  player.Put("Fork", {-3.1f, -1.6f});  // which nobody has asked for
  player.Put("Fish", {-4.8f, -0.2f});
  player.Put("Biscuit", {-1.4f, 0.05f});
}

void LetTheCatWait(LevelPlayer& player) {
  player.Tap("Fur"), player.Wait(2);
  float x = -2.46f;
  for (const char* cushion : {"Tail End", "Belly", "Head"}) player.Put(cushion, {std::exchange(x, x + 2.46f), -0.75f});
  player.Until("it waits for a hand", [&] { return player.Thing("Cat").Get<CatInterludeLevelObject>()->TakesInput(); });
  for (int i = 0; i < 6; ++i) player.Click({-8, 4.2f}), player.Wait(4.5f);  // whatever else is done meanwhile
}

void ClearTheCabinet(LevelPlayer& player) {
  float x = -5.4f;
  const auto takeOut = [&](const char* cup) { player.Put(cup, {std::exchange(x, x + 1.8f), -2.4f}); };
  const auto door = [&](const char* which) { player.Tap(which), player.Wait(0.6f); };
  takeOut("Silver Jam Cup"), takeOut("Gold Nap Cup"), door("Left Door");
  door("Middle Door"), takeOut("Silver Marrow Cup"), takeOut("Gold Jam Cup"), door("Middle Door");
  door("Right Door"), takeOut("Silver Nap Cup"), takeOut("Gold Marrow Cup");
}

void StickAllToTheLollipop(LevelPlayer& player) {
  const Vec2 lollipop = player.At("Lollipop") + Vec2{0, 4};  // above its stick
  float x = -1;
  for (StickerObject* gum : player.Level()->LevelTransform()->AllInChildren<StickerObject>()) {
    gum->object().name = "This Gum";  // all are called alike
    player.Try("This Gum", lollipop + Vec2{x += 0.35f, 0.3f});
    gum->object().name = "Gum";
    player.Wait(0.5f);
  }
}

void TakeOutTheIce(LevelPlayer& player) {
  for (int i = 1; i <= 5; ++i) {
    player.Wait(3);
    player.Try("Ice " + std::to_string(i), {4.2f + 0.8f * static_cast<float>(i), 1});
  }
}

void GiveOneSliceAll(LevelPlayer& player) {
  const Vec2 slice = player.At("On Slice 1");
  for (const char* topping : {"Sardine ", "Olive "})
    for (int i = 1; i <= 4; ++i) player.Put(topping + std::to_string(i), slice);
}

void TakeItByTheBones(LevelPlayer& player) {
  player.Click(player.Thing("Rose Tail").Child("BladeCollider")->Position().xy());
}

void LookTheSerpentInTheEyes(LevelPlayer& player) {
  const Drawer& drawer = *player.Thing("Main Drawer").Get<Drawer>();
  player.Until("it is open",
               [&] { return player.Level()->interactable() && drawer.Open() && !drawer.IsTransitioning(); });
  player.Frames(5);
  for (int time = 0; time < 2; ++time) {
    player.Put("Magnifying Glass", player.At("Over the Serpent"));
    player.Until("it winks", [&] { return player.Thing("Gleam").IsActive(); }, 3);
    player.Until("it looks", [&] { return !player.Thing("Gleam").IsActive(); }, 3);
    player.Put("Magnifying Glass", {1, 1});
  }
}

const Feat kFeats[] = {
    {"Pencils", "UNIQUE_DRAW_RAINBOW", Solve(1), Solve()},
    {"Eggs", "UNIQUE_EXACTING_EGGS", Solve(), MoveAnEggTwice},
    {"Wool", "UNIQUE_FUN_FOR_HUMANS", KeepTheMouseMoving, Solve()},
    {"Coat Hooks", "UNIQUE_BAD_KITTY", TapThePaw, Solve()},
    {"Coat Hooks", "UNIQUE_KEEP_AWAY", Solve(), LetTheCatPullTwice},
    {"Round Table", "UNIQUE_PERFECT_PET_CAT", Solve(), StrokeOutOfTime},
    {"Leftovers", "UNIQUE_STABLE_STACKER", Solve(), kAsked},  // without a wobble: LeftoversTest
    {"Pen Caps", "DLC1_UNIQUE_PEN_CAPS", ExchangeAllCaps, Solve()},
    {"Tins", "DLC1_UNIQUE_CAN_DO_ALTITUDE", BuildOneTower, Solve()},
    {"Supper Tray", "DLC1_UNIQUE_BALANCED_MEAL", PutAllOnTheTray, Solve()},
    {"Armchair", "DLC1_UNIQUE_NO_RUSH", LetTheCatWait, Solve()},
    {"Television Shelf", "DLC1_UNIQUE_PLAYING_WITH_POWER", Solve(), kAsked},
    {"Prize Cabinet", "DLC1_UNIQUE_SHOW_OFF", ClearTheCabinet, Solve()},
    {"Chewing Gum", "DLC2_UNIQUE_STICKY", StickAllToTheLollipop, Solve()},
    {"Iced Tea", "DLC2_UNIQUE_WATER", TakeOutTheIce, Solve()},
    {"Dust Sheet", "DLC2_UNIQUE_KEEPING_COUNT", Solve(), kAsked},
    {"Travel Desk", "DLC2_UNIQUE_BOSS_GEMS", LookTheSerpentInTheEyes, Solve()},
    {"Pizza for Nine", "DLC2_UNIQUE_TOP_HEAVY", GiveOneSliceAll, Solve()},
    {"Paper Knives", "DLC2_UNIQUE_WRONG_END", TakeItByTheBones, Solve()},
    {"Figurines", "DLC2_UNIQUE_LOOKING_AT", Solve(), kAsked},
    {"Figurines", "DLC2_COMPLETE_BONUS", Solve(), kAsked},
};

struct Feats : testing::TestWithParam<Feat> {};

TEST_P(Feats, AreAchieved) {
  LevelPlayer player(GetParam().level);
  const Account account;
  GetParam().way(player);
  player.Wait(1);
  EXPECT_TRUE(account.Earned().contains(GetParam().id)) << testing::PrintToString(account.Earned());
}

TEST_P(Feats, TakeMoreThanSolvingTheLevel) {
  if (!GetParam().fallsShort) return;
  LevelPlayer player(GetParam().level);
  const Account account;
  GetParam().fallsShort(player);
  player.Wait(1);
  EXPECT_NE(player.Solution(), "");
  EXPECT_FALSE(account.Earned().contains(GetParam().id));
}

TEST(FeatsOfALevel, ArentLookedForOnceItIsLeft) {
  LevelPlayer player("Television Shelf");
  player.Arrive(GameStateType::Game);
  player.Pause();
  player.Arrive(GameStateType::Menu);
  player.Choose("Title Screen");
  player.Arrive(GameStateType::Title);
  player.Click(player.At("Plant") + Vec2{0, 0.8f});  // which is told to whoever listens; none may stumble
}

TEST(FeatsOfALevel, MayTakeSeveralLevelsInOneRun) {
  LevelPlayer player("Breakfast Tray");
  const Account account;
  for (const char* next : {"Basil", "Geranium", ""}) {
    EXPECT_FALSE(account.Earned().contains("UNIQUE_PATH_OF_DESTRUCTION"));
    player.Solve();
    if (!*next) break;
    player.Manager().levelManager->GoToState(GameStateType::Title);
    player.Arrive(GameStateType::Title);
    player.Begin(next);
  }
  EXPECT_TRUE(account.Earned().contains("UNIQUE_PATH_OF_DESTRUCTION"));
}

TEST(FeatsOfALevel, CanBeDoneInTheCredits) {
  LevelPlayer player({.level = "Credits"});
  const Account account;
  const auto& names = dynamic_cast<Credits&>(*player.Level()->Level()).names;
  const auto batAtEach = [&] {
    for (const SceneObject* name : names) {
      const std::vector<CreditsScatterObject*> letters = name->AllInChildren<CreditsScatterObject>();
      if (letters.empty() || std::ranges::any_of(letters, &LevelObject::Placed)) continue;
      EXPECT_FALSE(account.Earned().contains("UNIQUE_CREDITS_CHAOS"));
      player.Click(letters[letters.size() / 2]->object().Position().xy());
    }
    return account.Earned().contains("UNIQUE_CREDITS_CHAOS");
  };
  player.Until("each has lost a letter", batAtEach, 60);
}

INSTANTIATE_TEST_SUITE_P(Each, Feats, testing::ValuesIn(kFeats),
                         [](const auto& feat) { return PlainName(feat.param.id); });

}  // namespace
