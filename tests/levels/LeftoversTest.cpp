#include "engine/render/SpriteRenderer.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/leftovers/TupperwareTower.h"
#include "tests/Account.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using Box = TupperwareTowerObject;

TupperwareTower& Tower(LevelPlayer& player) { return *player.Thing("Tower").Get<TupperwareTower>(); }

std::vector<Box*> Falling(LevelPlayer& player) {
  std::vector<Box*> falling;
  for (LevelObject* thing : player.Level()->allLevelObjects()) {
    auto* box = dynamic_cast<Box*>(thing);
    if (!box || box->inPlay || box->isLocked) continue;
    const float height = box->object().Position().y * (box->fallsUp ? -1 : 1);
    if (height < 4 && height > -1) falling.push_back(box);
  }
  return falling;
}

// One that would do there.
Box* Next(LevelPlayer& player, const Grid::Cell& gap) {
  TupperwareTower& tower = Tower(player);
  std::vector<Color> lids;
  for (const GridObject* there : tower.grid->GetObjectsInRow(gap.yPos, false)) {
    const Color lid = dynamic_cast<const Box&>(*there).color;
    if (std::ranges::find(lids, lid) == lids.end()) lids.push_back(lid);
  }
  for (Box* box : Falling(player))  // what is mixed already may become more so
    if (lids.size() != 1 || lids[0] == box->color) return box;
  return nullptr;
}

Move BuildUpTo(int rows) {
  return [rows](LevelPlayer& player) {
    TupperwareTower& tower = Tower(player);
    for (int boxes = 0; boxes < 150 && !tower.towerComplete && tower.totalRowsCompleted < rows; ++boxes) {
      Ref<Box> box;
      Grid::Cells gap;
      player.Until(
          "a box for the tower",
          [&] {
            gap = TupperwareTower::AvailableCellsForBlock(*tower.grid);
            if (tower.gridIsActive() && !gap.empty()) box = Next(player, *gap[0]);
            return bool(box);
          },
          60);
      if (!box) return;
      box->object().name = "Wanted";
      try {
        player.Put("Wanted", tower.grid->CellPosition(*gap[0]));
      } catch (const InVain&) {  // it was too fast
      }
      if (box) box->object().name = "Not Wanted";
    }
  };
}

const LevelSolution s_tower{"Leftovers", "Tower_0", {BuildUpTo(4), BuildUpTo(10)}, false, 1.3f};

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

// A row that the game has begun in another colour is filled up with anything,
// and the next one counts for both.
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
      Catch(player, isInOrder ? next : 2 - next, tower.grid->CellPosition(*gap.at(0)));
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
  player.Until(
      "it stands", [&] { return !wobbles(); }, 1);
  player.Wait(2);
  player.Until("it says so again", wobbles, 6);
}

TEST(Leftovers, AreNotWaitedForLong) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  for (int row = 0; row < 3; ++row) {
    player.Until("a row is begun", [&] { return tower.gridIsActive() && tower.Asks(0); });
    const Color asked = tower.Asks(0)->color;
    const auto isAsked = [&](const Box* box) { return box->color == asked; };
    player.Until(
        "such a box can be reached", [&] { return std::ranges::any_of(Falling(player), isAsked); }, 5);
    BuildUpTo(row + 1)(player);
    EXPECT_TRUE(player.Thing("Step " + std::to_string(row + 1)).IsActive()) << "a moon for each row";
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
  BuildUpTo(10)(player);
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
  const SceneObject& box = wrong->object();
  player.Until("it has sailed out of the picture", [&] { return box.Position().x > 9.8f && box.Position().y < -1; });
  Catch(player, 2, {kColumns[2], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 1);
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

TEST(Leftovers, FallToTheMoonFromHalfwayOn) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  BuildUpTo(3)(player);
  player.Until("it is near", [&] { return tower.gridIsActive(); });
  EXPECT_NEAR(player.At("Moon").y, 0, 0.01f);

  const Ref<Box> onTheTower = Catch(player, 0, {kColumns[1], -0.6f});
  player.Until(
      "it hangs from the moon", [&] { return onTheTower->InsideCell() && onTheTower->IsAtRest(); }, 2);
  EXPECT_GT(onTheTower->object().Position().y, 1);

  for (int i = 0; i < 2; ++i) Catch(player, 0, {kColumns[1], 0});
  const Ref<Box> tooMany = Catch(player, 0, {kColumns[1], 0});
  player.Until("there is no room", [&] { return !tooMany; });
  EXPECT_FALSE(tower.towerComplete);
}

TEST(Leftovers, EndOnTheMoonWithTheHouseAbove) {
  LevelPlayer player("Leftovers");
  s_tower.moves[0](player);
  s_tower.moves[1](player);
  player.Until("it is over", [&] { return player.Level()->Completed(); });
  EXPECT_LT(player.At("Near Moon").y, -2);
  EXPECT_GT(player.At("House as a Lamp").y, 2);
  EXPECT_GT(player.At("Cat").y, player.At("Near Moon").y);
}

}  // namespace
