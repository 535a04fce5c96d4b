#include "engine/content/Content.h"
#include "engine/maths/StableSort.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/leftovers/TupperwareTower.h"
#include "tests/Account.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using Box = TupperwareTowerObject;

TupperwareTower& Tower(LevelPlayer& player) { return *player.Thing("Tower").Get<TupperwareTower>(); }

Box* Waiting(LevelPlayer& player, Color lid) {
  for (LevelObject* thing : player.Level()->allLevelObjects()) {
    auto* box = dynamic_cast<Box*>(thing);
    if (!box || box->inPlay || !box->waitsAt || box->color != lid) continue;
    const Vec2 away = box->object().Position().xy() - *box->waitsAt * Vec2{1, box->fallsUp ? -1.0f : 1.0f};
    if (Length(away) < 0.3f) return box;
  }
  return nullptr;
}

// Takes the one with that lid, and lets go of it there.
Ref<Box> Carry(LevelPlayer& player, Color lid, Vec2 to) {
  const TupperwareTower& tower = Tower(player);
  player.Until("a box waits", [&] { return tower.gridIsActive() && Waiting(player, lid); });
  Ref<Box> box = Waiting(player, lid);
  box->object().name = "Carried";
  player.Put("Carried", to);
  if (box) box->object().name = "Let Go";
  return box;
}
Ref<Box> Carry(LevelPlayer& player, int lid, Vec2 to) { return Carry(player, Tower(player).blockColors[lid], to); }

// What that row lacks: company for a lid that is alone, or more like the first. The one that is due comes last.
Color Fitting(const TupperwareTower& tower, int row, Color due) {
  std::vector<Color> lids;
  for (const GridObject* box : tower.grid->GetObjectsInRow(row, false))
    lids.push_back(dynamic_cast<const Box&>(*box).color);
  if (lids.empty()) return due;
  StableSort(lids, [&](Color a, Color b) { return a != due && b == due; });
  const auto alone = std::ranges::find_if(lids, [&](Color lid) { return std::ranges::count(lids, lid) == 1; });
  return alone == lids.end() ? lids[0] : *alone;
}

Move BuildUpTo(int rows, bool inTurn = false) {
  return [=](LevelPlayer& player) {
    const TupperwareTower& tower = Tower(player);
    while (!tower.towerComplete && tower.totalRowsCompleted < rows) {
      player.Until("it is at rest", [&] { return tower.gridIsActive(); });
      const Grid::Cell& gap = *TupperwareTower::AvailableCellsForBlock(*tower.grid).at(0);
      const int due = std::max(tower.totalSectionsComplete - 1, 0) + (inTurn ? 0 : 1);
      Carry(player, Fitting(tower, gap.yPos, tower.blockColors[due % 3]), tower.grid->CellPosition(gap));
    }
  };
}

const LevelSolution s_tower{"Leftovers", "Tower_0", {BuildUpTo(2), BuildUpTo(4)}, false, 1.3f};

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
  Carry(player, 2, {kColumns[2], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 1);
  player.Until("the game has put in its own", [&] { return tower.gridIsActive(); });
  player.Wait(1);
  const Grid::Objects begun = tower.grid->GetObjectsInRow(0, false);
  ASSERT_EQ(begun.size(), 2u);
  EXPECT_EQ(dynamic_cast<const Box&>(*begun[0]).color, dynamic_cast<const Box&>(*begun[1]).color);
}

// Without places for them to wait in, boxes fall past; and a tower may stand all the way up.
TEST(Leftovers, CanBeBuiltFromWhatFallsPast) {
  LevelPlayer player("");
  auto& design = *Content::Get().GetTemplate("next_door/levels/leftovers")->GetInChildren<TupperwareTower>();
  design.waitingPlaces.clear();
  design.spawnSpeed = {0.8f, 1.2f};
  design.hangsFrom = design.goalTowerHeight;
  design.rowsOfOneColor = true;
  player.Begin("Leftovers");
  const TupperwareTower& tower = Tower(player);
  for (int i = 0; !tower.towerComplete; ++i) {
    player.Until("it is at rest", [&] { return tower.gridIsActive(); });
    const Grid::Cell& gap = *TupperwareTower::AvailableCellsForBlock(*tower.grid).at(0);
    const Grid::Objects row = tower.grid->GetObjectsInRow(gap.yPos, false);
    const std::string name = "Caught " + std::to_string(i);
    const auto isCaught = [&] {
      for (Box* box : tower.object().AllInChildren<Box>()) {
        const bool fits = row.empty() || box->color == dynamic_cast<const Box&>(*row[0]).color;
        if (box->inPlay || !fits || std::abs(box->object().Position().y) > 3) continue;
        box->object().name = name;
        return true;
      }
      return false;
    };
    player.Until("one that fits falls past", isCaught, 60);
    player.Put(name, tower.grid->CellPosition(gap));
  }
  player.Until("it reaches the moon", [&] { return !player.Solution().empty(); }, 20);
}

TEST(Leftovers, CanBecomeARainbow) {
  for (const bool isInTurn : {true, false}) {
    LevelPlayer player("Leftovers");
    const Account account;
    BuildUpTo(4, isInTurn)(player);
    player.Until("it is high enough", [&] { return !player.Solution().empty(); });
    EXPECT_EQ(account.Earned().contains("UNIQUE_TUPPERWARE_RAINBOW"), isInTurn);
  }
}

TEST(Leftovers, CountAsSoonAsNoLidInARowIsAlone) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = EmptyTower(player);
  for (int i = 0; i < 4; ++i) Carry(player, i / 3, {kColumns[i], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 0) << "they fall onto the tower, and the last one is alone";
  EXPECT_EQ(tower.grid->GetObjectsInRow(0, false).size(), 4u);
  for (int i = 0; i < 4; ++i) Carry(player, i % 2, {kColumns[i], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 2) << "what lies below counts, too";
}

TEST(Leftovers, WobbleWhereTheyMakeAFullRowAMuddle) {
  LevelPlayer player("Leftovers");
  EmptyTower(player);
  for (int i = 0; i < 3; ++i) Carry(player, 1, {kColumns[i], kAbove});
  const Ref<Box> odd = Carry(player, 2, {kColumns[3], kAbove});
  const auto wobbles = [&] { return std::abs(ShorterTurn(odd->object().Rotation(), 0)) > 5; };
  player.Until("it says so", wobbles, 1);
  player.Until("it stands", [&] { return !wobbles(); }, 1);
  player.Wait(2);
  player.Until("it says so again", wobbles, 6);
}

TEST(Leftovers, WaitUntilTheyAreTaken) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  player.Until("it stands", [&] { return tower.ascentDistance > 0 && tower.gridIsActive(); });
  player.Wait(30);
  for (Color lid : tower.blockColors) EXPECT_TRUE(Waiting(player, lid));
  const Ref<Box> box = Carry(player, 0, {5.2f, 3});
  player.Until("it is back", [&] { return Length(box->object().Position().xy() - *box->waitsAt) < 0.1f; });
  Carry(player, 2, {kColumns[2], kAbove});
  player.Until("there is another one", [&] { return Waiting(player, tower.blockColors[2]); }, 3);
}

TEST(Leftovers, CanBeTakenOffAMuddledTower) {
  LevelPlayer player("Leftovers");
  const Account account;
  const TupperwareTower& tower = EmptyTower(player);
  for (int i = 0; i < 20; ++i) Carry(player, (i + i / 4) % 3, {kColumns[i % 4], 2.6f});
  EXPECT_EQ(tower.totalRowsCompleted, 0);
  EXPECT_TRUE(tower.IsShaking());
  for (GridObject* top : tower.grid->GetObjectsInRow(4, false)) {
    top->object().name = "Top";
    player.Put("Top", {5.2f, 0});
    top->object().name = "Let Go";
  }
  for (float column : kColumns) Carry(player, 0, {column, 2.6f});
  EXPECT_EQ(tower.totalRowsCompleted, 3) << "one is left";
  BuildUpTo(4)(player);
  player.Until("it is high enough", [&] { return !player.Solution().empty(); });
  EXPECT_FALSE(account.Earned().contains("UNIQUE_STABLE_STACKER"));
}

TEST(Leftovers, CanBeThrownOutWhereverTheyAreLetGo) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  const Ref<Box> wrong = Carry(player, 0, {kColumns[2], kAbove});
  ASSERT_TRUE(wrong->InsideCell());
  player.Until("it stands askew", [&] { return wrong->blockState->LocalRotation() > 5; }, 0.5f);
  wrong->object().name = "Wrong";
  player.Put("Wrong", {kColumns[2], kAbove});
  EXPECT_FALSE(wrong->inPlay);
  const SceneObject& box = wrong->object();
  player.Until("it has sailed out of the picture", [&] { return box.Position().x > 9.8f && box.Position().y < -1; });
  Carry(player, 2, {kColumns[2], kAbove});
  EXPECT_EQ(tower.totalRowsCompleted, 1);
}

TEST(Leftovers, WaitWhileTheTowerSinks) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = EmptyTower(player);
  for (float column : kColumns) Carry(player, 0, {column, kAbove});
  ASSERT_FALSE(tower.gridIsActive());
  Waiting(player, tower.blockColors[1])->object().name = "Early";
  player.Put("Early", {kColumns[3], kAbove});
  player.Until("the tower is at rest", [&] { return tower.gridIsActive(); });
  player.Wait(0.5f);
  EXPECT_TRUE(player.Thing("Early").Get<Box>()->InsideCell());
}

TEST(Leftovers, FallToTheMoonFromHalfwayOn) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  BuildUpTo(2)(player);
  player.Until("it is near", [&] { return tower.gridIsActive(); });
  EXPECT_NEAR(player.At("Moon").y, 0, 0.01f);

  const Ref<Box> onTheTower = Carry(player, 0, {kColumns[1], 0.4f});
  player.Until("it hangs from the moon", [&] { return onTheTower->InsideCell() && onTheTower->IsAtRest(); }, 2);
  EXPECT_GT(onTheTower->object().Position().y, 1);

  const Ref<Box> below = Carry(player, 0, {kColumns[1], 0.4f});
  const Ref<Box> tooMany = Carry(player, 0, {kColumns[1], 0.4f});
  EXPECT_FALSE(tooMany->InsideCell()) << "there is no room";
  EXPECT_FALSE(tower.towerComplete);

  player.Wait(1);
  player.Click(onTheTower->object().Position().xy());
  const auto rattles = [&] { return std::abs(ShorterTurn(0, below->object().LocalRotation())) > 10; };
  player.Until("what hangs from it says that it is in the way", rattles, 0.5f);
}

TEST(Leftovers, WantCompanyForBothThatHangFromTheMoon) {
  LevelPlayer player("Leftovers");
  const TupperwareTower& tower = Tower(player);
  BuildUpTo(2)(player);
  for (int column : {1, 2}) Carry(player, 1, {kColumns[column], 0.4f});
  player.Wait(1);
  EXPECT_EQ(tower.totalRowsCompleted, 2);
  const std::vector<Box*> lonely = tower.LonelyInRow(0);
  ASSERT_EQ(lonely.size(), 1u);
  EXPECT_TRUE(lonely[0]->isAutoblock);
  EXPECT_GT(std::abs(ShorterTurn(180, lonely[0]->blockState->Rotation())), 5) << "it stands askew";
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
