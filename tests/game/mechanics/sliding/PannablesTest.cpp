#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/sliding/PanObject.h"
#include "game/mechanics/sliding/Pannables.h"
#include "tests/game/objects/Tray.h"

namespace {

// Rings of two units, one above the other, whose pictures go round sideways.
struct Rings : Tray {
  Pannables& rings = *tray->Add<Pannables>();

  PanObject& Ring(const char* name, float y, float offset, std::vector<Vec2> solutions) {
    SceneObject& ring = Box(name, {0, y}, {4, 1}, "Object", *tray).object();
    auto& picture = *ring.Add<SpriteRenderer>();
    picture.sprite = GetAsset<Sprite>("moon_full");
    auto& made = *ring.Add<PanObject>();
    made.panAxis = PanObjectBase::Axis::X;
    made.startOffset = {offset, 0};
    made.solutionOffsets = std::move(solutions);
    made.successThreshhold = {0.05f, 0.05f};
    made.alignSpeed = 0.1f;
    rings.panObjects->push_back(&made);
    return made;
  }
  // By a part of its picture.
  void Turn(const char* name, float part) {
    const float round = Thing(name).Get<PanObject>()->PanTileSize().x;
    const Vec2 from = At(name) - Vec2{round * part / 2, 0};
    Point(from);
    Press();
    Point(from + Vec2{round * part, 0});
    Player::Release();
    Wait(0.2f);
  }
};

TEST_F(Rings, AreSolvedWhereTheyShareASolution) {
  PanObject& upper = Ring("Upper", 1, 0.4f, {{0, 0}, {0.25f, 0}, {0.7f, 0}});
  Ring("Lower", -1, 0.4f, {{0.9f, 0}, {0.1f, 0}, {0.7f, 0}});
  Begin();
  struct Case {
    const char* ring;
    float to;
    int solution;  // -1: none
  };
  for (const Case& c : {Case{"Upper", 0.72f, -1},
                        {"Lower", 0.12f, -1},  // each of them fits, but not together
                        {"Lower", 0.67f, 2},
                        {"Upper", 0.97f, -1},
                        {"Lower", 0.9f, 0}}) {
    Turn(c.ring, Thing(c.ring).Get<PanObject>()->panOffset.x - c.to);
    EXPECT_EQ(rings.IsSolved ? rings.SolutionId : -1, c.solution) << c.ring << " at " << c.to;
  }
  EXPECT_NEAR(std::abs(upper.panOffset.x - 0.5f), 0.5f, 0.001f) << "solved, it has gone there by itself";
}

TEST_F(Rings, TakeAlongThoseAboveThem) {
  rings.panRelative = true;
  PanObject& upper = Ring("Upper", 2, 0.5f, {{0.5f, 0}});
  PanObject& middle = Ring("Middle", 0, 0.3f, {{0.5f, 0}});
  PanObject& lower = Ring("Lower", -2, 0.5f, {{0.5f, 0}});
  Begin();
  EXPECT_TRUE(upper.Placed());
  Turn("Middle", -0.2f);
  EXPECT_NEAR(upper.panOffset.x, 0.7f, 0.01f);
  EXPECT_FALSE(upper.Placed()) << "it has been carried away";
  EXPECT_TRUE(middle.Placed() && lower.Placed());
  EXPECT_FALSE(rings.IsSolved);
  Turn("Upper", 0.2f);
  EXPECT_NEAR(middle.panOffset.x, 0.5f, 0.01f) << "it lies below";
  EXPECT_TRUE(rings.IsSolved);
}

TEST_F(Rings, LeaveTheJudgingToThoseWhoseThingsTheyCarry) {
  rings.solutionType = Pannables::SolutionType::Draggables;
  rings.draggablesSolution = {&*puzzle};
  PanObject& ring = Ring("Ring", 0, 0, {});
  const float round = ring.object().Get<SpriteRenderer>()->sprite->Units().x;
  BoxCollider& slot = Slot("Slot", {round / 4, 0.5f}, Group("Slots"));
  slot.SetSize({0.3f, 1});
  Piece("Bird", {0, 0.5f}, {&slot}).object().SetParent(&ring.object());
  Begin();
  Turn("Ring", 0.25f);
  EXPECT_NEAR(At("Bird").x, round / 4, 0.05f);
  EXPECT_TRUE(puzzle->IsSolved);
}

}  // namespace
