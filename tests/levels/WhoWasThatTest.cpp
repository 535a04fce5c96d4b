#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/who_was_that/PawPrintsCatBehaviour.h"
#include "game/levels/who_was_that/PawPrintsCloth.h"
#include "game/levels/who_was_that/PawPrintsLevel.h"
#include "game/levels/who_was_that/PawPrintsPhaseLevel.h"
#include "game/levels/who_was_that/PawPrintsPrintingPaw.h"
#include "game/levels/who_was_that/PawPrintsRug.h"
#include "game/mechanics/cleaning/Clearables.h"
#include "tests/game/objects/Tray.h"
#include "tests/levels/Thoughts.h"

namespace {

PawPrintsLevel& Floor(LevelPlayer& player) { return *player.Level()->LevelTransform()->Get<PawPrintsLevel>(); }

// The cloth may have been stolen.
void WaitForCloth(LevelPlayer& player, const char* cloth) {
  player.Until("the cloth is there", [&] {
    return player.Level()->interactable() && player.Thing(cloth).Get<PawPrintsCloth>()->Interactable();
  });
}

// All prints that are there, and those that come meanwhile.
Move Wipe(const char* cloth, const char* prints, int most) {
  return [=](LevelPlayer& player) {
    const Clearables& all = *player.Thing(prints).Get<Clearables>();
    for (int tries = 0; !all.IsSolved && tries < 60; ++tries) {
      const auto dirty = std::ranges::find_if(all.ClearableObjects, [](auto& print) { return !print->Placed(); });
      if (dirty == all.ClearableObjects.end()) {
        player.Wait(0.5f);
        continue;
      }
      if (static_cast<int>(dirty - all.ClearableObjects.begin()) >= most) return;
      WaitForCloth(player, cloth);
      player.Try(cloth, (*dirty)->object().Position().xy());
    }
  };
}

Move Pull(const char* thing, Vec2 to) {
  return [=](LevelPlayer& player) { player.Try(thing, to); };
}

void SeeTheFloorSlide(LevelPlayer& player) {
  player.Until("the basket is there",
               [&] { return player.Thing("By the Basket").IsActive() && !Floor(player).IsTransitioning(); });
}

const LevelSolution s_bothAreClean{
    "Who Was That?",
    "Floor",
    {Pull("Rug", {-8.6f, -2.4f}), Pull("Leaf", {1, -4.6f}), Wipe("Cloth", "Prints", 99), SeeTheFloorSlide,
     Wipe("Other Cloth", "More Prints", 4), Put("Blanket", {7.5f, -1.7f}), Wipe("Other Cloth", "More Prints", 99),
     Put("Blanket", {0.3f, 0})},
    false,
    1.2f};

struct WhoWasThat : testing::Test, LevelPlayer {
  WhoWasThat() : LevelPlayer("Who Was That?") {}

  PawPrintsCatBehaviour& ginger = *Thing("Ginger").Get<PawPrintsCatBehaviour>();
  const std::vector<Ref<LevelObject>>& prints = Thing("Prints").Get<Clearables>()->ClearableObjects;
  void LeaveItAlone() { ginger.object().SetActive(false); }  // it prints nothing, and steals nothing
  bool IsWiped(const char* print) { return Thing(print).Get<LevelObject>()->Placed(); }
};

TEST_F(WhoWasThat, WhatLiesOnAPrintKeepsItFromBeingWiped) {
  LeaveItAlone();
  Try("Cloth", At("Print under the Rug"));
  EXPECT_FALSE(IsWiped("Print under the Rug"));
  Pull("Cloth", {7, -3})(*this);
  Pull("Rug", {-8.6f, -2.4f})(*this);
  EXPECT_FALSE(Thing("Flat").IsActive());
  EXPECT_TRUE(Thing("Rolled 5").IsActive());
  Try("Cloth", At("Print under the Rug"));
  EXPECT_TRUE(IsWiped("Print under the Rug"));

  Try("Cloth", At("Print under the Leaf"));
  EXPECT_FALSE(IsWiped("Print under the Leaf"));
  Pull("Cloth", {7, -3})(*this);
  Pull("Leaf", {1, -4.6f})(*this);
  Try("Cloth", At("Print under the Leaf"));
  EXPECT_TRUE(IsWiped("Print under the Leaf"));
}

TEST_F(WhoWasThat, TheRugRollsInStepsAndNoFartherThanItCan) {
  auto shown = [&] {
    for (const SceneObject* step : Thing("Rug").Children())
      if (step->IsActive() && step->Get<Collider>()) return step->name;
    return std::string();
  };
  Pull("Rug", {-7, -2.4f})(*this);
  EXPECT_EQ(shown(), "Rolled 2");
  Pull("Rug", {-2, -2.4f})(*this);
  EXPECT_EQ(shown(), "Flat");
  for (bool anyWay : {false, true}) {
    Thing("Rug").Get<PawPrintsRug>()->RollsUpAnyWay = anyWay;
    Pull("Rug", At("Edge 1") + Vec2{0, -1})(*this);
    EXPECT_EQ(shown() != "Flat", anyWay);
  }
}

TEST_F(WhoWasThat, WhatHidesAPrintGivesItAwayUnderTheCloth) {
  LeaveItAlone();
  for (const auto& [cover, print] : {std::pair("Rug", "Print under the Rug"), {"Leaf", "Print under the Leaf"}}) {
    Thing(cover).Get<Beckons>()->SetEnabled(false);  // it only speaks when it is asked
    Wait(8);                                         // there was a draught before
    const auto look = [&] {
      const SceneObject& seen = Thing(cover == std::string("Rug") ? "Flat" : cover);
      return std::pair(seen.Get<SpriteRenderer>()->sprite, seen.LocalRotation());
    };
    const auto atRest = look();
    Point(At("Cloth"));
    Press();
    Point(At(print));
    Until("it stirs", [&] { return look() != atRest; }, 1);
    hand.ReleaseMouse();
    Wait(1);
    EXPECT_EQ(look(), atRest);
    EXPECT_FALSE(IsWiped(print));
    Pull("Cloth", {7, -3})(*this);
  }
}

TEST_F(WhoWasThat, TheDoorCanBeShutButNotForLong) {
  LeaveItAlone();
  Wait(5);  // it has banged
  const float open = Thing("Door").LocalRotation();
  Click({-5.2f, 2});
  Until("it is shut", [&] { return std::abs(ShorterTurn(open, Thing("Door").LocalRotation())) > 85; }, 1);
  Point({7, 3});
  Wait(3);
  EXPECT_NEAR(ShorterTurn(open, Thing("Door").LocalRotation()), 0, 0.1f);
}

TEST_F(WhoWasThat, TheBlanketCoversBothCatsOrNone) {
  LeaveItAlone();
  Floor(*this).MoveToSection(1);
  SeeTheFloorSlide(*this);
  const Vec2 basket = At("Basket"), first = At("Blanket");
  Pull("Blanket", first + Vec2{0.5f, -0.6f})(*this);
  Wait(1);
  EXPECT_LT(Length(At("Blanket") - first), 0.1f) << "it is back";
  Pull("Blanket", first + Vec2{2.5f, -1})(*this);
  Wait(1);
  EXPECT_GT(Length(At("Blanket") - basket), 6);
}

TEST_F(WhoWasThat, TheCatsMissTheirBlanketOnceAllIsClean) {
  LeaveItAlone();
  Floor(*this).MoveToSection(1);
  SeeTheFloorSlide(*this);
  Pull("Blanket", {7.5f, -1.7f})(*this);
  Wait(3);
  EXPECT_FALSE(SomebodyThinks(*this)) << "there is mud left";
  Wipe("Other Cloth", "More Prints", 99)(*this);
  Until("they think of it", [&] { return SomebodyThinks(*this); });
}

TEST_F(WhoWasThat, NewPrintsComeAfterTheDoorHasBangedAndOnlySoMany) {
  ginger.TriggerGrabTimeRange = {99, 99};  // it leaves the cloth alone
  ginger.ResetState();
  Wait(1);
  EXPECT_EQ(ginger.CurrentState(), PawPrintsCatBehaviour::State::None);
  Wait(8);
  EXPECT_EQ(prints.size(), 8u) << "it has no room yet";
  for (const char* print : {"Print 1", "Print 2", "Print 3", "Print 4"}) Try("Cloth", At(print));
  Until("it has left two more", [&] { return prints.size() == 10; }, 30);
  Wait(8);
  EXPECT_EQ(prints.size(), 10u);
}

TEST_F(WhoWasThat, ItSnatchesTheClothAndThrowsItBack) {
  using State = PawPrintsCatBehaviour::State;
  const auto& cloth = *Thing("Cloth").Get<PawPrintsCloth>();
  Point(At("Cloth"));
  Press();
  Point({-3, 4});
  Until("it has the cloth", [&] { return ginger.CurrentState() == State::HoldingCloth; }, 60);
  EXPECT_FALSE(cloth.isBeingHeld);
  EXPECT_TRUE(cloth.object().IsIn(ginger.object()));
  hand.ReleaseMouse();
  Until("it throws the cloth back", [&] { return ginger.CurrentState() == State::None; });
  EXPECT_TRUE(cloth.Interactable());
  EXPECT_EQ(cloth.object().Parent(), &Thing("By the Door"));
  Put("Cloth", {7, 0});
}

TEST_F(WhoWasThat, ItSnatchesTheClothFromTheLastPrintTooAndThenLeavesTimeToFinish) {
  ginger.PrintingPaw = nullptr;
  for (std::size_t i = 1; i < prints.size(); ++i) prints[i]->SetPlaced(true);
  const auto& cloth = *Thing("Cloth").Get<PawPrintsCloth>();
  const auto holdUp = [&] {
    Point(At("Cloth"));
    Press();
    Point({-3, 4});
  };
  holdUp();
  Until("it has the cloth", [&] { return !cloth.isBeingHeld; }, 20);
  hand.ReleaseMouse();
  Until("it throws the cloth back", [&] { return cloth.Interactable(); });
  holdUp();
  Wait(8);
  EXPECT_TRUE(cloth.isBeingHeld);
  hand.ReleaseMouse();
}

TEST_F(WhoWasThat, TheFloorGoesOnOnlyOnceItIsCleanAndStaysClean) {
  LeaveItAlone();
  PawPrintsLevel& floor = Floor(*this);
  Put("Cloth", {7, 0});
  EXPECT_FALSE(floor.IsTransitioning()) << "there is mud left";
  Thing("Prints").Get<Clearables>()->MinNumClearables = 8;
  Pull("Rug", {-8.6f, -2.4f})(*this);
  Pull("Leaf", {1, -4.6f})(*this);
  Wipe("Cloth", "Prints", 99)(*this);
  EXPECT_TRUE(floor.IsTransitioning());
  EXPECT_FALSE(Thing("Other Cloth").Get<PawPrintsCloth>()->Interactable());

  // A paw that was on its way stamps nothing any more.
  ginger.object().SetActive(true);
  auto& paw = *Thing("Printing Paw").Get<PawPrintsPrintingPaw>();
  paw.PrintTimeRange = {0.2f, 0.2f};
  EXPECT_TRUE(paw.TryPrint({0, 5}, {0, 2}, {}));
  Wait(0.5f);
  EXPECT_EQ(prints.size(), 8u);

  SeeTheFloorSlide(*this);
  EXPECT_FALSE(Thing("By the Door").IsActive());
  EXPECT_TRUE(Thing("Other Cloth").Get<PawPrintsCloth>()->Interactable());
  EXPECT_EQ(Solution(), "");
}

// ---- In phases, without an entrance

struct PawPrintPhases : Tray {
  SceneObject& floor = *NewObject("Floor", tray);
  PawPrintsPhaseLevel& phases = *floor.Add<PawPrintsPhaseLevel>();

  ObjectController& AddPhase(const char* cloth) {
    SceneObject& section = *NewObject(std::string("Section of ") + cloth, &floor);
    auto& controller = *section.Add<ObjectController>();
    SceneObject& thing = Box(cloth, {0, 0}, {1, 1}, "Object", section).object();
    thing.Add<CollisionGridObject>();
    thing.Add<PawPrintsCloth>();
    phases.phases.push_back({.PhaseController = &controller, .PhaseComponents = &section});
    return controller;
  }
};

TEST_F(PawPrintPhases, GoOnWhenTheClothOfACleanOneIsLetGo) {
  ObjectController &first = AddPhase("Wet Cloth"), &second = AddPhase("Dry Cloth");
  Begin();
  EXPECT_EQ(phases.ActiveCloth->object().name, "Wet Cloth");
  Put("Wet Cloth", {1, 0});
  EXPECT_EQ(phases.activePhase, 0) << "it isn't clean";
  first.IsSolved = true;
  Put("Wet Cloth", {-1, 0});
  EXPECT_EQ(phases.activePhase, 1);
  EXPECT_EQ(phases.ActiveCloth->object().name, "Dry Cloth");
  second.IsSolved = true;
  Put("Dry Cloth", {3, 0});
  EXPECT_EQ(phases.activePhase, 1) << "it was the last";
}

}  // namespace
