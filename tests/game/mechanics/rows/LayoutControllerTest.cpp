#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/rows/LayoutController.h"
#include "tests/game/mechanics/rows/Shelf.h"

namespace {

// Beads on a thread from (-3, 0) to (3, 0).
struct Threads : Shelf {
  LayoutController& thread = *tray->Add<LayoutController>();

  Threads() {
    thread.layoutDetails.start = &Slot("Start", {-3, 0}, *tray).object();
    thread.layoutDetails.end = &Slot("End", {3, 0}, *tray).object();
    row.layoutDirection = LayoutDirection::LayoutController;
    row.LayoutController = &thread;
    row.dragBounds = nullptr;
  }
  DragObject& Bead(const char* name, float x) { return Book(name, {x, 0}, {0.8f, 0.8f}); }
};

TEST_F(Threads, SpreadTheirBeadsAndBend) {
  Begin();
  struct Case {
    int count;
    float bend;
    std::vector<Vec2> points;
  };
  for (const Case& c : {Case{1, 0, {{0, 0}}}, Case{3, 0, {{-3, 0}, {0, 0}, {3, 0}}}, Case{2, 2, {{-3, -2}, {3, -2}}}}) {
    thread.layoutDetails.curve = Curve::Line(1, 1);
    thread.layoutDetails.curveHeightScale = c.bend;
    const auto points = thread.GetLayoutPoints(c.count);
    ASSERT_EQ(points.size(), c.points.size());
    for (std::size_t i = 0; i < points.size(); ++i) EXPECT_EQ(points[i].position, c.points[i]) << c.count << ", " << i;
  }
  EXPECT_NEAR(LayoutController::GetLayoutLineLength(thread.layoutDetails), 6, 1e-3f);
}

TEST_F(Threads, KeepTheirBeadsInOrderAsOneIsPushedAlong) {
  Bead("A", -3), Bead("B", -2), Bead("C", -1), Bead("D", 1), Bead("E", 3);
  Begin();
  EXPECT_EQ(Order(), "EDCBA") << "it reads from the end";
  Take("C");
  for (float x : {-0.5f, -0.8f, -1.4f}) Carry({x, 0.3f});
  EXPECT_EQ(Order(), "EDBCA");
  for (float x : {-2, -3}) Carry({x, 0});
  EXPECT_EQ(Order(), "EDBAC");
  for (float x : {0, 3}) Carry({x, 0});  // and let go at once, while the others still make room
  Release();
  EXPECT_EQ(Order(), "CEDBA");
  Frames(12);
  for (auto [name, x] : {std::pair{"A", -3.0f}, {"B", -1.5f}, {"D", 0.0f}, {"E", 1.5f}, {"C", 3.0f}})
    EXPECT_EQ(At(name), Vec2(x, 0)) << name;
}

TEST_F(Threads, AreJudgedByTheirNewOrderAtOnce) {
  Bead("A", -3), Bead("B", 0), Bead("C", 3);
  Accept({"C", "B", "A"});
  Begin();
  EXPECT_TRUE(row.IsSolved);
  Take("C");
  Carry({0.05f, 0});
  Frames(12);
  Release();  // all others lie on their points
  EXPECT_FALSE(row.IsSolved);
  EXPECT_EQ(Order(), "BCA");
}

TEST_F(Threads, DrawWhatIsHeldInFront) {
  for (DragObject* bead : {&Bead("A", -3), &Bead("B", 0), &Bead("C", 3)})
    bead->renderer = bead->object().Add<SpriteRenderer>();
  auto order = [this](const char* name) { return Thing(name).Get<SpriteRenderer>()->sortingOrder; };
  thread.layoutDetails.ordering = LayoutSortType::Forwards;
  Begin();
  EXPECT_TRUE(order("A") == 0 && order("B") == 1 && order("C") == 2);
  Take("A");
  Carry({-2.5f, 0});
  EXPECT_TRUE(order("A") == 3 && order("B") == 1);
}

}  // namespace
