#include <map>
#include <set>

#include "engine/ui/Image.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/class_photo/ClassPhotoLevel.h"
#include "game/levels/class_photo/Pencils_LevelRandomizer.h"
#include "game/levels/class_photo/PhotoOrder.h"
#include "game/menus/MenuManager.h"
#include "game/menus/daily/RuzirEdozLevelIcon.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "tests/LongPlay.h"
#include "tests/levels/DayPlayer.h"

namespace {

void LineUp(LevelPlayer& player, const std::vector<std::string>& pencils) {
  int place = 0;
  for (const std::string& pencil : pencils) {
    player.Drag(pencil, player.At("Place " + std::to_string(++place)));
    player.Wait(0.5f);
  }
}

const DaySolution s_inOrder{"daily/levels/class_photo", [](LevelPlayer& player) {
                              const auto& level = *player.Level()->LevelTransform()->Get<ClassPhotoLevel>();
                              std::vector<std::string> names;
                              for (const SceneObject* pencil : level.FirstOrder->objectsOrder)
                                names.push_back(pencil->name);
                              LineUp(player, names);
                            }};
const LevelStep s_orders[] = {{"Class Photo", 4, "length"},
                              {"Class Photo", 7, "lead"},
                              {"Class Photo", 90, "eraser"},
                              {"Class Photo", 0, "colour"},
                              {"Class Photo", 25, "hardness"}};

struct ClassPhoto : testing::Test, DayPlayer {
  ClassPhoto() : DayPlayer("Class Photo") {}

  void LineUp(const PencilRow::Order& order) {
    std::vector<std::string> names;
    for (const int number : order) names.push_back("Pencil " + std::to_string(number));
    ::LineUp(*this, names);
  }
};

TEST_F(ClassPhoto, HasTwoOrdersThatCanBeSeen) {
  std::map<RandomizedPencilSuccessType, int> times;
  for (int seed = 0; seed < 1500; ++seed) {
    const PencilRow row = Draw<Pencils_LevelRandomizer>(seed);
    auto look = [&](RandomizedPencilSuccessType type, int pencil) {
      const PencilRow::Look& of = row.pencils[pencil];
      switch (type) {
        case RandomizedPencilSuccessType::LENGTH: return of.length;
        case RandomizedPencilSuccessType::LEAD_SIZE: return -static_cast<float>(of.top.pencilLead->name.back());
        case RandomizedPencilSuccessType::ERASER_SIZE: return of.eraser->Units().y;
        case RandomizedPencilSuccessType::BODY_COLOUR: return of.body.r + of.body.g + of.body.b;
        case RandomizedPencilSuccessType::LEAD_HARDNESS: return static_cast<float>(of.hardness->name.back());
      }
      return 0.0f;
    };
    for (const auto& [type, order] :
         {std::pair(row.firstSolution, row.firstOrder), {row.secondSolution, row.secondOrder}}) {
      ++times[type];
      for (std::size_t i = 1; i < order.size(); ++i)
        EXPECT_GT(look(type, order[i]), look(type, order[i - 1])) << seed << ": " << static_cast<int>(type);
    }
  }
  EXPECT_EQ(times.size(), 5);
}

// Saved days hold a seed.
TEST_F(ClassPhoto, IsTheSameForeverForASeed) {
  auto describe = [&](int seed) {
    const PencilRow row = Draw<Pencils_LevelRandomizer>(seed);
    return std::to_string(static_cast<int>(row.firstSolution)) + std::to_string(static_cast<int>(row.secondSolution)) +
           testing::PrintToString(row.secondOrder);
  };
  EXPECT_EQ(describe(1), "20{ 5, 3, 0, 4, 1, 2, 6 }");
  EXPECT_EQ(describe(20261225), "04{ 6, 3, 1, 2, 4, 0, 5 }");
}

TEST_F(ClassPhoto, WhatIsLetGoAtAnEndOfTheFullBenchChangesPlacesWithTheOutermost) {
  Begin(42);
  LineUp({3, 0, 5, 1, 6, 2, 4});
  const Vec2 left = At("Pencil 3"), right = At("Pencil 4");
  Drag("Pencil 2", {5.3f, right.y});
  Wait(0.5f);
  EXPECT_NEAR(At("Pencil 2").x, right.x, 0.01f);
  Drag("Pencil 0", {-7.9f, left.y});
  Wait(0.5f);
  EXPECT_NEAR(At("Pencil 0").x, left.x, 0.01f);
}

TEST_F(ClassPhoto, WhoeverIsNotOnTheBenchLiesBeforeIt) {
  Begin(42);
  const auto lies = [&](const char* pencil) {
    return std::abs(std::abs(ShorterTurn(0, Thing(pencil).Rotation())) - 90) < 1 && At(pencil).y < -1.8f;
  };
  LineUp({3});
  EXPECT_FALSE(lies("Pencil 3"));
  Drag("Pencil 0", At("Place 1"));
  Wait(1);
  EXPECT_TRUE(lies("Pencil 3")) << "pushed off";
  EXPECT_FALSE(lies("Pencil 0"));
  for (const float height : {-2.0f, -3.5f}) {
    Drag("Pencil 0", {0, height});
    Wait(1);
    EXPECT_TRUE(lies("Pencil 0")) << "put down at " << height;
  }
}

TEST_F(ClassPhoto, MayHaveTheTallestInTheMiddle) {
  constexpr int seed = 42;
  const PencilRow row = Draw<Pencils_LevelRandomizer>(seed);
  const bool isFirst = row.firstSolution == RandomizedPencilSuccessType::LENGTH;
  const PencilRow::Order& bySize = isFirst ? row.firstOrder : row.secondOrder;
  Begin(seed);
  const auto height = [&](int pencil) {  // they lie
    return Thing("Pencil " + std::to_string(pencil)).Get<Collider>()->WorldBounds().Size().x;
  };
  for (std::size_t i = 1; i < bySize.size(); ++i)
    EXPECT_GT(height(bySize[i]), height(bySize[i - 1]) + 0.15f) << "whatever rubbers they have";
  PencilRow::Order group;
  for (const int place : {0, 2, 4, 5, 6, 3, 1}) group.push_back(bySize[place]);
  LineUp(group);
  EXPECT_EQ(Solution(), "") << "the tallest stands beside the middle";
  group.clear();
  for (const int place : {0, 2, 5, 6, 4, 3, 1}) group.push_back(bySize[place]);
  LineUp(group);
  Until("it is solved", [&] { return Solution() == (isFirst ? "Shuffleables_0" : "Shuffleables_1"); }, 3);
}

TEST_F(ClassPhoto, LeadsToTheStreetWithHalfAStarAfterOneOrder) {
  const PencilRow row = Draw<Pencils_LevelRandomizer>(42);
  Begin(42);
  Today().opened = true;
  LineUp(row.firstOrder);
  Until("it is solved", [&] { return Solution() != ""; }, 3);
  Until("the street", [&] { return Manager().GameState->GameStateType() == GameStateType::RuzirEdoz; });
  EXPECT_FALSE(Level());
  EXPECT_FALSE(Today().IsComplete());
  const RuzirEdozLevelIcon& day = *MenuManager::Instance()->GetMenu<RuzirEdozMenu>()->LevelIcon;
  Until("its star", [&] { return day.StarImage->object().IsActive(); });
  EXPECT_EQ(day.StarFill->fillAmount, 0.5f);
}

// Saved days hold the names of what was found.
TEST_F(ClassPhoto, GoesOnWithADayFromAnEarlierVersion) {
  const PencilRow row = Draw<Pencils_LevelRandomizer>(42);
  Begin(42);
  GoBack();
  Today().solutionIds = {"Shuffleables_0"};
  Begin(42);
  EXPECT_TRUE(Thing("First Photo").IsActive());
  LineUp(row.firstOrder);
  Until("it is solved", [&] { return Solution() != ""; }, 3);
  GoBack();
  EXPECT_FALSE(Today().IsComplete()) << "that one was known";
  Begin(42);
  LineUp(row.secondOrder);
  Until("it is solved", [&] { return Solution() != ""; }, 3);
  GoBack();
  EXPECT_TRUE(Today().IsComplete());
}

// The first day on which each pair of orders comes.
TEST_F(ClassPhoto, IsTakenInEitherOrderAndDoneOnceItWasInBoth) {
  std::set<std::pair<int, int>> seen;
  const std::size_t kinds = HasTimeForLongPlays() && !std::getenv("SHOTS") ? 5 : 2;
  for (int seed = 0; seen.size() < kinds; ++seed) {
    ASSERT_LT(seed, 200);
    PencilRow row = Draw<Pencils_LevelRandomizer>(seed);
    const int first = static_cast<int>(row.firstSolution), second = static_cast<int>(row.secondSolution);
    if (!seen.insert(std::minmax(first, second)).second) continue;
    SCOPED_TRACE(std::to_string(seed) + ": " + std::to_string(first) + " and " + std::to_string(second));
    if (seed % 2) std::swap(row.firstOrder, row.secondOrder);
    Begin(seed);
    See("start");
    LineUp(row.firstOrder);
    Until("it is solved", [&] { return Solution() != ""; }, 3);
    Wait(3);
    See("ear");
    GoBack();
    EXPECT_EQ(Today().SolvedIds().size(), 1);

    Begin(seed);
    EXPECT_TRUE(Thing("First Photo").IsActive());
    LineUp(row.firstOrder);
    Until("it is solved", [&] { return Solution() != ""; }, 3);
    Wait(3);
    See("once more");
    GoBack();
    EXPECT_EQ(Today().SolvedIds().size(), 1);

    Begin(seed);
    LineUp({row.secondOrder.rbegin(), row.secondOrder.rend()});
    Until("it is solved", [&] { return Solution() != ""; }, 3);
    Wait(7);
    See("number eight");
    GoBack();
    EXPECT_TRUE(Today().IsComplete());
  }
}

}  // namespace
