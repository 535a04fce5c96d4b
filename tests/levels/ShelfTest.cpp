#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

static const LevelSolution s_solution{
    "Shelf",
    "Draggables_0",
    {Put("Honey", {4.3f, 2.5f}), Put("Pepper", {1.7f, 2.5f}), Put("Book of the Moon", {-4.4f, 2.2f}),
     Put("Spoon", {-3.8f, -1.5f}), Put("Paper Ball", {-6.5f, -0.8f})}};

TEST(Shelf, ThingsFindTheirWayDownToTheShelves) {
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
