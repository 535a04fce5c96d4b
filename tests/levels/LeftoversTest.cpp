#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/leftovers/TupperwareTower.h"
#include "tests/Account.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using Box = TupperwareTowerObject;

TupperwareTower& Tower(LevelPlayer& player) { return *player.Thing("Tower").Get<TupperwareTower>(); }

// Those that the hand still gets to.
std::vector<Box*> Falling(LevelPlayer& player) {
  std::vector<Box*> falling;
  for (LevelObject* thing : player.Level()->allLevelObjects()) {
    auto* box = dynamic_cast<Box*>(thing);
    const float height = thing->object().Position().y;
    if (box && !box->inPlay && !box->isLocked && height < 4 && height > -1) falling.push_back(box);
  }
  return falling;
}

// One that the row goes on with. What is a muddle already may become more of one.
Box* Next(LevelPlayer& player, int row) {
  const Grid::Objects there = Tower(player).grid->GetObjectsInRow(row, false);
  const auto lid = [](const GridObject* box) { return dynamic_cast<const Box&>(*box).color; };
  for (Box* box : Falling(player))
    if (there.empty() || box->color == lid(there[0]) ||
        std::ranges::count(there, lid(there[0]), lid) < std::ssize(there))
      return box;
  return nullptr;
}

Move BuildUpTo(int rows) {
  return [rows](LevelPlayer& player) {
    const TupperwareTower& tower = Tower(player);
    for (int boxes = 0; boxes < 100 && tower.totalRowsCompleted < rows; ++boxes) {
      player.Until("it is at rest", [&] { return tower.gridIsActive(); });
      const Grid::Cell& gap = *TupperwareTower::AvailableCellsForBlock(*tower.grid).at(0);
      player.Until("a box for it", [&] { return Next(player, gap.yPos); }, 60);
      Ref<Box> box = Next(player, gap.yPos);
      box->object().name = "Wanted";
      try {
        player.Put("Wanted", tower.grid->CellPosition(gap));
      } catch (const InVain&) {  // it was too fast
      }
      if (box) box->object().name = "Not Wanted";
    }
  };
}

const LevelSolution s_tower{"Leftovers", "Tower_0", {BuildUpTo(3), BuildUpTo(6)}, false, 1.3f};

// Catches whatever comes next, with that lid, and lets go of it there.
Ref<Box> Catch(LevelPlayer& player, int lid, Vec2 to) {
  const TupperwareTower& tower = Tower(player);
  player.Until("a box", [&] { return tower.gridIsActive() && !Falling(player).empty(); });
  Ref<Box> box = Falling(player)[0];
  box->SetColor(tower.blockColors[lid]);
  box->object().name = "Caught";
  player.Put("Caught", to);
  if (box) box->object().name = "Let Go";
  return box;
}

// The tower is built anew, without what the game has begun it with.
TupperwareTower& EmptyTower(LevelPlayer& player) {
  TupperwareTower& tower = Tower(player);
  player.Until("it stands", [&] { return tower.ascentDistance > 0 && tower.gridIsActive(); });
  for (GridObject* box : std::vector(std::exchange(tower.gridObjects, {}))) {
    box->ReleaseFromCells();
    dynamic_cast<Box&>(*box).Leave();
  }
  return tower;
}

constexpr float kColumns[] = {-2.85f, -0.95f, 0.95f, 2.85f}, kAbove = 2;

TEST(Leftovers, BeginWithARowThatLacksASingleBox) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  Catch(player, 2, {kColumns[2], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 1);
  player.Until("the game has put in its own", [&] { return tower.gridIsActive(); });
  player.Wait(1);
  const Grid::Objects begun = tower.grid->GetObjectsInRow(0, false);
  ASSERT_EQ(begun.size(), 2u);
  EXPECT_EQ(dynamic_cast<const Box&>(*begun[0]).color, dynamic_cast<const Box&>(*begun[1]).color);
}

TEST(Leftovers, LeaveTheLastOneOfARowToTheHand) {
  LevelPlayer player("Leftovers");
  TupperwareTower& tower = Tower(player);
  player.Until("it stands", [&] { return tower.gridIsActive(); });
  const Grid::Cells gap = TupperwareTower::AvailableCellsForBlock(*tower.grid);
  ASSERT_EQ(gap.size(), 1u);
  const Color asked = tower.blockColors[2];
  EXPECT_EQ(tower.GetFittingBlock(gap, *tower.grid, false).lid, asked);
  EXPECT_FALSE(tower.GetFittingBlock(gap, *tower.grid, true).box);
  tower.autoBlocksAlike = false;
  int others = 0;
  for (int i = 0; i < 20; ++i) {
    const TupperwareTower::Choice own = tower.GetFittingBlock(gap, *tower.grid, true);
    EXPECT_FALSE(own.box && own.lid == asked);
    others += own.box != nullptr;
  }
  EXPECT_GT(others, 0);
}

// A row that the game has begun in another colour is filled up with anything, and the next one counts for both.
TEST(Leftovers, CanBecomeARainbow) {
  for (const bool isInOrder : {true, false}) {
    LevelPlayer player("Leftovers");
    const Account account;
    const TupperwareTower& tower = Tower(player);
    Catch(player, 2, {kColumns[2], kAbove});
    for (int boxes = 0; !tower.towerComplete && boxes < 60; ++boxes) {
      player.Until("it can go on", [&] { return tower.gridIsActive() || tower.towerComplete; });
      if (tower.towerComplete) break;
      const int next = (tower.totalSectionsComplete - 1) % 3;
      const Grid::Cells gap = TupperwareTower::AvailableCellsForBlock(*tower.grid);
      Catch(player, isInOrder ? next : 2 - next, {kColumns[gap.at(0)->xPos], kAbove});
    }
    player.Until("it is high enough", [&] { return !player.Solution().empty(); });
    EXPECT_EQ(account.Earned().contains("UNIQUE_TUPPERWARE_RAINBOW"), isInOrder);
  }
}

TEST(Leftovers, CountAsSoonAsAllLidsOfARowAreAlike) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = EmptyTower(player);
  for (int i = 0; i < 4; ++i) Catch(player, i % 2, {kColumns[i], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 0) << "they fall onto the tower, and are a muddle";
  EXPECT_EQ(tower.grid->GetObjectsInRow(0, false).size(), 4u);
  const float before = tower.ascentDistance;
  for (float column : kColumns) Catch(player, 2, {column, kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 2) << "what lies below counts, too";
  player.Until("the game has put in its own", [&] { return tower.gridIsActive(); });
  player.Frames(2);
  EXPECT_NEAR(tower.ascentDistance - before, 2 * 1.25f, 0.01f);
  EXPECT_EQ(tower.grid->GetObjectsInRow(0, false).size(), 2u);
  for (const GridObject* box : tower.grid->GetObjectsInRow(0, false)) EXPECT_FALSE(box->Interactable());
}

TEST(Leftovers, WobbleWhereTheyMakeAFullRowAMuddle) {
  LevelPlayer player("Leftovers");
  EmptyTower(player);
  for (int i = 0; i < 3; ++i) Catch(player, 1, {kColumns[i], kAbove});
  const Ref<Box> odd = Catch(player, 2, {kColumns[3], kAbove});
  const auto wobbles = [&] { return std::abs(ShorterTurn(odd->object().Rotation(), 0)) > 5; };
  player.Until("it says so", wobbles, 1);
  player.Until("it stands", [&] { return !wobbles(); }, 1);
  player.Wait(2);
  player.Until("it says so again", wobbles, 6);
}

TEST(Leftovers, AreNotWaitedForLong) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  for (int row = 0; row < 5; ++row) {
    player.Until("a row is begun",
                 [&] { return tower.gridIsActive() && !tower.grid->GetObjectsInRow(0, false).empty(); });
    player.Until("a box for it can be reached", [&] { return Next(player, 0); }, 5);
    BuildUpTo(row + 1)(player);
    EXPECT_TRUE(player.Thing("Step " + std::to_string(row + 1)).Child("Lit")->IsActive()) << "a moon for each row";
  }
}

TEST(Leftovers, CanBeTakenOffAMuddledTower) {
  LevelPlayer player("Leftovers");
  const Account account;
  const TupperwareTower& tower = EmptyTower(player);
  for (int i = 0; i < 20; ++i) Catch(player, (i + i / 4) % 3, {kColumns[i % 4], 2.6f});
  EXPECT_EQ(tower.totalRowsCompleted, 0);
  EXPECT_TRUE(tower.IsShaking());
  for (GridObject* top : tower.grid->GetObjectsInRow(4, false)) {
    top->object().name = "Top";
    player.Put("Top", {5.2f, 0});
    top->object().name = "Let Go";
  }
  for (float column : kColumns) Catch(player, 0, {column, 2.6f});
  EXPECT_EQ(tower.totalRowsCompleted, 5);
  BuildUpTo(6)(player);
  player.Until("it is high enough", [&] { return !player.Solution().empty(); });
  EXPECT_FALSE(account.Earned().contains("UNIQUE_STABLE_STACKER"));
}

TEST(Leftovers, CanBeThrownOutWhereverTheyAreLetGo) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  const Ref<Box> wrong = Catch(player, 0, {kColumns[2], kAbove});
  ASSERT_TRUE(wrong->InsideCell());
  player.Until("it stands askew", [&] { return wrong->blockState->LocalRotation() > 5; }, 0.5f);
  wrong->object().name = "Wrong";
  player.Put("Wrong", {kColumns[2], kAbove});
  EXPECT_FALSE(wrong->inPlay);
  player.Until("it has gone", [&] { return !wrong; });
  Catch(player, 2, {kColumns[2], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 1);
}

TEST(Leftovers, WobbleWhereTheyBearOthers) {
  LevelPlayer player("Leftovers");
  EmptyTower(player);
  const Ref<Box> below = Catch(player, 0, {kColumns[0], kAbove});
  Catch(player, 1, {kColumns[0], kAbove});
  player.Click(below->object().Position().xy());
  player.Until("it does", [&] { return std::abs(ShorterTurn(below->object().Rotation(), 0)) > 3; }, 0.5f);
}

TEST(Leftovers, CanAlsoBeTakenByWhatCarriesThem) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = EmptyTower(player);
  player.Until("a box", [&] { return tower.gridIsActive() && !Falling(player).empty(); });
  const Ref<Box> box = Falling(player).back();
  box->dropSpeed = 0;
  box->object().SetPosition({0, 1});
  player.Point({0, 2.4f});
  player.Press();
  player.Wait(0.2f);
  EXPECT_TRUE(box->isBeingHeld);
  player.Release();
}

TEST(Leftovers, FallOnWhenTheyAreLetGoBesideTheTower) {
  LevelPlayer player("Leftovers");
  const Ref<Box> box = Catch(player, 0, {5.2f, 1});
  ASSERT_TRUE(box);
  EXPECT_FALSE(box->inPlay);
  player.Until("it has gone", [&] { return !box; });
  EXPECT_EQ(Tower(player).gridObjects.size(), 3u) << "those that the game has begun with";
}

TEST(Leftovers, WaitWhileTheTowerSinks) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = EmptyTower(player);
  for (float column : kColumns) Catch(player, 0, {column, kAbove});
  ASSERT_FALSE(tower.gridIsActive());
  player.Until("a box", [&] { return !Falling(player).empty(); });
  Falling(player)[0]->object().name = "Early";
  player.Put("Early", {kColumns[3], kAbove});
  player.Until("the tower is at rest", [&] { return tower.gridIsActive(); });
  player.Wait(0.5f);
  EXPECT_TRUE(player.Thing("Early").Get<Box>()->InsideCell());
}

TEST(Leftovers, LeadExactlyToTheMoonWithTheHouseAbove) {
  LevelPlayer player("Leftovers");
  TupperwareTower& tower = EmptyTower(player);
  tower.totalRowsCompleted = 9;  // further than it has sunk
  for (float column : kColumns) Catch(player, 1, {column, kAbove});
  EXPECT_TRUE(tower.towerComplete);
  player.Until("the last boxes have fallen", [&] { return player.Thing("Late Cat").IsActive(); }, 10);
  const Box& last = *player.Thing("Last Waves 8-4").Get<Box>();
  EXPECT_NEAR(last.object().Position().y, 1.87f, 0.01f) << "it touches the moon";
  EXPECT_NEAR(player.At("Moon").y, 0, 0.01f);
  EXPECT_NEAR(tower.ascentDistance, tower.MoonHeight(), 0.01f);
  player.Until("it is over", [&] { return player.Level()->Completed(); });
  EXPECT_LT(player.At("Near Moon").y, -2);
  EXPECT_GT(player.At("House as a Lamp").y, 2);
  EXPECT_GT(player.At("Cat").y, player.At("Near Moon").y);
}

}  // namespace
