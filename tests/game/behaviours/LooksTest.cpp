#include "engine/render/DrawOrder.h"
#include "game/answers/LooksAtMissing.h"
#include "game/answers/TurnsInwards.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Watcher : Tray {
  Vec2 Look() {
    Frames(120);
    Surroundings seen;
    tray->Get<LooksAtMissing>()->Surround(DrawOrder::Get(), seen);
    return seen.place.at;
  }
};

TEST_F(Watcher, LooksAtTheLastThingThatTheHandCanBring) {
  BoxCollider& plate = Slot("Plate", {0, -2}, Group("Places"));
  Piece("Door", {-4, 0}).grabbable = false;
  Piece("Pear", {4, 0}, {&plate});
  Piece("Plum", {4, 2}, {&plate});
  tray->Add<LooksAtMissing>()->patience = 0.1f;
  Begin();
  EXPECT_LT(Length(Look()), 0.001f) << "there are two";
  Put("Plum", At("Plate"));
  EXPECT_GT(Look().x, 0.05f) << "to the pear";
}

TEST_F(Watcher, ABubbleRisesToWhereTheViewHasRoomAndItsPictureStaysUpright) {
  SceneObject &bubble = *NewObject("Bubble", tray), &picture = *NewObject("Picture", &bubble);
  bubble.Add<TurnsInwards>()->picture = &picture;
  Begin();
  for (Vec2 at : {Vec2{0, 0}, {8, 0}, {0, 4}, {8, 4}}) {
    bubble.SetPosition(Vec3(at));
    Frames(1);
    EXPECT_EQ(bubble.LocalScale().x, at.x > 0 ? -1 : 1) << at.x;
    EXPECT_EQ(bubble.LocalScale().y, at.y > 0 ? -1 : 1) << at.y;
    EXPECT_GT(picture.Scale().x * picture.Scale().y, 0) << "not mirrored";
  }
}

}  // namespace
