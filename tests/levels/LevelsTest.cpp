// Plays the levels as a person does.
#include <random>
#include <set>

#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/objects/DragObject.h"
#include "tests/Player.h"

namespace {

struct LevelPlayer : Player {
  explicit LevelPlayer(const char* level) { Begin(level); }
  ~LevelPlayer() {
    for (const std::string& error : log.errors) ADD_FAILURE() << error;
  }

  DragObject& Loose(const char* name) { return *Thing(name).Get<DragObject>(); }
  void Put(const char* thing, Vec2 to) {
    Drag(thing, to);
    Wait(0.5f);
  }
  std::string Solution() { return Level()->Level()->solvedSolutionId; }
  void GoesOnTo(const char* level) {
    Until(level, [&] { return Level() && Level()->LevelId() == level; });
  }
};

TEST(Levels, PencilsLieInTwoOrders) {
  struct Case {
    std::array<float, 4> places;  // of the pencils, from the shortest to the longest
    const char* solution;         // empty when it is no order
  };
  constexpr float a = -3.15f, b = -1.05f, c = 1.05f, d = 3.15f;
  for (const Case& order : {Case{{a, c, b, d}, ""}, {{a, b, c, d}, "Draggables_0"}, {{d, c, b, a}, "Draggables_1"}}) {
    LevelPlayer player("Pencils");
    const char* pencils[] = {"Tomato Pencil", "Honey Pencil", "Lagoon Pencil", "Plum Pencil"};
    for (int i = 0; i < 4; ++i) player.Put(pencils[i], {order.places[i], 0.3f});
    EXPECT_EQ(player.Solution(), order.solution);
    if (!*order.solution) continue;
    player.GoesOnTo("Shelf");
    EXPECT_EQ(SaveSystem::ReadFile()->levelCompletionData.at(1).solutions.at(0).solutionId, order.solution);
  }
}

TEST(Levels, AMixedTrayCanBeSortedAfterAll) {
  LevelPlayer player("Pencils");
  player.Put("Tomato Pencil", {-3.15f, 0.3f});
  player.Put("Plum Pencil", {-1.05f, 0.3f});
  player.Put("Lagoon Pencil", {1.05f, 0.3f});
  player.Put("Plum Pencil", {3.15f, 0.3f});
  player.Put("Honey Pencil", {-1.05f, 0.3f});
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Levels, APencilThatLiesOnAnotherTakesItsPlaceOnceThatHasGone) {
  LevelPlayer player("Pencils");
  player.Put("Tomato Pencil", {3.15f, 0.3f});
  player.Put("Honey Pencil", {-1.05f, 0.3f});
  player.Put("Lagoon Pencil", {1.05f, 0.3f});
  player.Put("Plum Pencil", {-3.15f, 0.3f});
  player.Put("Tomato Pencil", {-3.15f, 0.3f});
  player.Point(player.At("Plum Pencil") - Vec2{0, 1.2f});  // it is the longer one
  player.Press();
  player.Point({3.15f, -0.9f});
  player.Release();
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Levels, ThingsFindTheirWayDownToTheShelves) {
  LevelPlayer player("Shelf");
  const float lowerShelf = player.At("Honey").y;

  player.Drag("Honey", {2.5f, -0.5f});
  player.Frames(6);
  EXPECT_GT(player.At("Honey").y, lowerShelf + 0.5f) << "it falls";
  player.Drag("Honey", {2.5f, -0.5f});  // caught in the air
  player.Wait(2);
  EXPECT_NEAR(player.At("Honey").y, lowerShelf, 0.05f);
  EXPECT_LT(std::abs(ShorterTurn(player.Thing("Honey").Rotation(), 0)), 1);

  player.Thing("Honey").SetPosition({2.5f, 4});
  player.Loose("Honey").ResetRigidbody();  // it may have been held still
  player.Loose("Honey").rigidbody->SetVelocity({0, 90});
  player.Frames(1);
  EXPECT_GT(player.At("Honey").y, 5);
  player.Wait(4);
  Vec2 back = player.At("Honey");
  EXPECT_LT(std::abs(back.x), 9) << "flung away, it comes back";
  EXPECT_NEAR(back.y, lowerShelf, 0.1f);

  player.Thing("Book of the Moon").SetRotation(85);
  float most = 85, least = 85;
  player.Drag("Book of the Moon", {6, 2});
  for (int i = 0; i < 60; ++i) {
    player.Frames(1);
    float angle = player.Thing("Book of the Moon").Rotation();
    most = std::max(most, angle), least = std::min(least, angle);
  }
  EXPECT_LT(most - least, 40) << "it doesn't turn the long way round";
  EXPECT_NEAR(player.Thing("Book of the Moon").Rotation(), 90, 0.1f);

  player.Put("Pepper", {0, 2});
  player.Put("Pepper", {6, -4.9f});
  EXPECT_NEAR(player.At("Pepper").y, -2.95f, 0.1f) << "nothing hangs below the shelves";

  player.Put("Honey", {4.3f, 2.5f});
  player.Put("Pepper", {1.7f, 2.5f});
  player.Put("Book of the Moon", {-4.4f, 2.2f});
  player.Put("Spoon", {-3.8f, -1.5f});
  EXPECT_EQ(player.Loose("Spoon").renderer->maskInteraction, Drawable::MaskInteraction::VisibleInside);
  player.Put("Paper Ball", {-6.5f, -0.8f});
  EXPECT_EQ(player.Solution(), "Draggables_0");
  player.GoesOnTo("Garland");
}

TEST(Levels, AGarlandGrowsFromItsMiddleUnderAFinger) {
  LevelPlayer player("Garland");
  auto hangsAt = [&](const char* flag) { return player.Loose(flag).InsideTarget() ? player.At(flag).x : -100; };
  struct Flag {
    const char* name;
    float to, at;
  };
  for (const Flag& flag : {Flag{"Moon Flag", -4.9f, 0},
                           {"Sun Flag", 4.9f, 2.45f},
                           {"Wave Flag", 4.9f, 4.9f},
                           {"Heart Flag", -4.9f, -2.45f},
                           {"Sprig Flag", -4.9f, -4.9f}}) {
    player.DragByFinger(flag.name, {flag.to, 1.5f});
    player.Wait(0.5f);
    EXPECT_NEAR(hangsAt(flag.name), flag.at, 0.2f) << flag.name;
  }
  player.GoesOnTo("Tin");
}

TEST(Levels, AFlagSinksToTheTableWhereNoPegIsNear) {
  LevelPlayer player("Garland");
  player.Put("Heart Flag", {8, 0.5f});
  player.Wait(2);
  EXPECT_NEAR(player.At("Heart Flag").y, -2.1f, 0.2f);
  player.Put("Heart Flag", {-1, -3.5f});
  player.Wait(2);
  EXPECT_NEAR(player.At("Heart Flag").y, -3.5f, 0.1f) << "there it lies where it was put";
}

TEST(Levels, NothingGoesInOrOutUnderTheLid) {
  LevelPlayer player("Tin");
  const Vec2 tin = player.At("Open Tin");
  player.Point(tin + Vec2{1, 0});
  player.Press();
  EXPECT_EQ(GameCursor::Input()->interactedObj, &player.Thing("Lid"));
  player.Release();
  player.Put("Button", tin);
  EXPECT_FALSE(player.Loose("Button").InsideTarget());
  player.Put("Button", {0.4f, -3.1f});
  EXPECT_FALSE(player.Loose("Coin").Selectable()) << "keys don't find it either";

  player.Point({6.3f, -2.6f});
  EXPECT_TRUE(GameCursor::Input()->isPointing()) << "a bell is to be pressed";

  player.Put("Knob", {0, -1});  // the handle lifts the lid
  EXPECT_NEAR(player.At("Lid").x, 0, 0.2f);
  player.Put("Button", tin + Vec2{0.7f, 0.7f});
  EXPECT_FALSE(player.Loose("Button").Placed()) << "the coin is in its way";
  player.Put("Coin", {3.4f, 1.3f});
  EXPECT_TRUE(player.Loose("Button").Placed()) << "no more";
  EXPECT_EQ(player.Solution(), "");
  player.Put("Lid", tin);
  EXPECT_EQ(player.Solution(), "Draggables_0");
  player.GoesOnTo("Pencil Case");
}

TEST(Levels, BothRowsOfThePencilCaseGrowTheSameWay) {
  LevelPlayer player("Pencil Case");
  player.hand.PlugIn();
  const char* pencils[] = {"Tomato Pencil", "Honey Pencil", "Lagoon Pencil", "Plum Pencil"};
  for (int i = 0; i < 4; ++i) player.DragByStick(pencils[i], {-2.86f + 1.9f * i, -1});
  player.DragByStick("Middle Eraser", {0, 1.9f});
  player.DragByStick("Small Eraser", {2.46f, 1.9f});
  player.DragByStick("Large Eraser", {-2.46f, 1.9f});
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "") << "the erasers grow the other way";
  player.DragByStick("Small Eraser", {0, -4.3f});
  player.DragByStick("Large Eraser", {2.46f, 1.9f});
  player.DragByStick("Small Eraser", {-2.46f, 1.9f});
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "Draggables_0");
  player.Until("the level is over", [&] { return !player.Level() || player.Level()->LevelId() != "Pencil Case"; });
}

TEST(Levels, KeysAreEnough) {
  struct Move {
    const char* thing;
    Vec2 to;
  };
  const std::pair<const char*, std::vector<Move>> levels[] = {
      {"Pencils",
       {{"Tomato Pencil", {3.15f, 0.3f}},
        {"Honey Pencil", {-1.05f, 0.3f}},
        {"Lagoon Pencil", {1.05f, 0.3f}},
        {"Plum Pencil", {-3.15f, 0.3f}},
        {"Honey Pencil", {6, 3}},  // it was the wrong way round
        {"Lagoon Pencil", {-1.05f, 0.3f}},
        {"Honey Pencil", {1.05f, 0.3f}}}},
      {"Shelf",
       {{"Honey", {4.3f, 2.5f}},
        {"Pepper", {1.7f, 2.5f}},
        {"Book of the Moon", {-4.4f, 2.2f}},
        {"Spoon", {-3.8f, -1.5f}},
        {"Paper Ball", {-6.5f, -0.8f}}}},
      {"Garland",
       {{"Moon Flag", {0, 1.5f}},
        {"Sun Flag", {2.45f, 1.5f}},
        {"Wave Flag", {4.9f, 1.5f}},
        {"Heart Flag", {-2.45f, 1.5f}},
        {"Sprig Flag", {-4.9f, 1.5f}}}},
      {"Tin", {{"Lid", {0, -1}}, {"Coin", {3.4f, 1.3f}}, {"Button", {-3.5f, 0.5f}}, {"Lid", {-3.5f, 0.5f}}}},
      {"Pencil Case",
       {{"Tomato Pencil", {2.86f, -1}},
        {"Honey Pencil", {0.95f, -1}},
        {"Lagoon Pencil", {-0.95f, -1}},
        {"Plum Pencil", {-2.86f, -1}},
        {"Small Eraser", {2.46f, 1.9f}},
        {"Middle Eraser", {0, 1.9f}},
        {"Large Eraser", {-2.46f, 1.9f}}}}};
  for (const auto& [level, moves] : levels) {
    LevelPlayer player(level);
    for (const Move& move : moves) {
      player.JumpTo(move.thing);
      player.CarryByKeys(move.to);
    }
    EXPECT_NE(player.Solution(), "") << level;
  }
}

TEST(Levels, EachHasItsOwnPlaceAndName) {
  Player player;
  std::set<std::string> names;
  for (int place = 0; LevelInterface * entry : player.Manager().levelManager->LevelInterfaces) {
    const std::string name = entry->object().name;
    EXPECT_EQ(entry->LevelIndex, place++) << "the LevelIndex of \"" << name << "\" is its place in the list, from 0";
    EXPECT_TRUE(names.insert(name).second) << "two entries are called \"" << name << "\"";
    const SceneObject* level = Content::Get().GetTemplate(entry->ContentKey);
    EXPECT_TRUE(level && level->Get<::Level>()) << "the ContentKey of \"" << name << "\" leads to no level";
  }
}

TEST(Levels, ArriveAllAtOnceHoweverTallTheyAre) {
  Player player;
  LevelManager& levels = *player.Manager().levelManager;
  for (LevelInterface* entry : levels.LevelInterfaces) {
    levels.levelIndex = entry->LevelIndex;
    levels.StartLevel(0, true, false, -1);
    player.Frames(5);
    ASSERT_TRUE(player.Level()) << entry->LevelId();
    for (Renderer* part : player.Level()->LevelTransform()->AllInChildren<Renderer>())
      EXPECT_LT(part->WorldBounds().Max().y, -5) << part->object().name << " shows before " << entry->LevelId();
    levels.StopGame(true);
  }
}

TEST(Levels, WhateverTheHandDoesThingsComeToRestWithinReach) {
  for (const char* level : {"Pencils", "Shelf", "Garland", "Tin", "Pencil Case"})
    for (int round = 1; round <= 5; ++round) {
      LevelPlayer player(level);
      std::minstd_rand random(round);
      auto upTo = [&](int most) { return static_cast<int>(random() % (most + 1)); };
      const std::vector<Ref<LevelObject>> things = player.Level()->allLevelObjects();
      auto isOver = [&] { return !player.Level() || player.Level()->Completed(); };
      for (int i = 0; i < 40 && !isOver(); ++i) {  // often before the last has come to rest
        const LevelObject* thing = things[upTo(things.size() - 1)];
        player.hand.MoveMouse(Player::OnScreen(thing->object().Position().xy()));
        player.hand.PressMouse();
        player.Frames(1 + upTo(5));
        player.hand.MoveMouse(Player::OnScreen({upTo(180) * 0.1f - 9, upTo(110) * 0.1f - 5.5f}));
        player.Frames(1 + upTo(5));
        player.hand.ReleaseMouse();
        player.Frames(1 + upTo(30));
      }
      if (isOver()) continue;
      player.Wait(4);
      for (LevelObject* thing : things) {
        auto& loose = dynamic_cast<DragObject&>(*thing);
        if (!thing->object().IsActive()) continue;  // a leaf has floated away
        SCOPED_TRACE(std::string(level) + ", round " + std::to_string(round) + ": " + thing->object().name);
        Vec2 place = thing->object().Position().xy();
        player.Frames(10);
        EXPECT_EQ(place, thing->object().Position().xy());
        EXPECT_FALSE(Helpers::PointIsOutOfBounds(place)) << place.x << ", " << place.y;
        EXPECT_TRUE(thing->TakesInput() && !loose.isBeingHeld && !loose.isDropping);
        bool falls = loose.dropType == DragObject::DropType::Bounce || loose.dropType == DragObject::DropType::Physics;
        if (!falls || loose.Placed() || !loose.wasInteractedWith) continue;
        const LayerMask surfaces = LayerMask::Of({"Surface"});
        const Bounds bounds = thing->collider->WorldBounds();
        EXPECT_TRUE(!Physics::Get().Sweep(*thing->collider, {0, -1}, 0.1f, surfaces).empty() ||
                    !Physics::Get().Ray(bounds.centre.xy(), {0, -1}, bounds.Size().y / 2 + 0.1f, surfaces).empty());
      }
    }
}

TEST(Levels, TheGameGoesOnWhereThePlayerLeftOff) {
  {
    Player player;
    player.Click(player.At("Play"));
    player.Until("the first level", [&] { return player.Level() && player.Level()->LevelId() == "Pencils"; });
  }  // it has ended without a word
  Player again({.keepsSave = true});
  again.Click(again.At("Play"));
  again.Until("a level", [&] { return again.Level(); });
  EXPECT_EQ(again.Level()->LevelId(), "Pencils");
}

}  // namespace
