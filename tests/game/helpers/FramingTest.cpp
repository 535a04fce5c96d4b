#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "game/helpers/Boxes.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/input/HitOrder.h"
#include "game/input/ZoomManager.h"

namespace {

using namespace Helpers;

struct Framing : testing::Test {
  World world;
  Physics physics;
  Camera& camera = *NewObject("Camera")->Add<Camera>();
  ~Framing() { Camera::screen = Camera::kFixedPixels; }
};

TEST_F(Framing, ThePlayAreaStaysWhileThePlayerLooksCloser) {
  NewObject("Zoom")->Add<ZoomManager>();
  camera.halfHeight = 3;
  camera.object().SetPosition({2, 1, -1000});
  Edges area = WorldScreenEdges(), seen = WorldScreenEdges(true);
  EXPECT_NEAR(area.right, 8.889f, 1e-3);
  EXPECT_FLOAT_EQ(area.bottom, -5);
  EXPECT_FLOAT_EQ(seen.top, 4);
  EXPECT_NEAR(seen.left, 2 - 5.333f, 1e-3);
  EXPECT_EQ(camera.halfHeight, 3);
  EXPECT_EQ(GetWorldCorners()[0], Vec2({area.left, area.top}));
  EXPECT_EQ(GetWorldEdges()[2][0], Vec2({area.right, area.bottom}));
  EXPECT_TRUE(PointIsOutOfBounds({-6, 0}, false, true));
  EXPECT_FALSE(PointIsOutOfBounds({-6, 0}));
}

TEST_F(Framing, EdgesBelongToTheView) {
  EXPECT_FALSE(PointIsOutOfBounds({0, 5}));
  EXPECT_TRUE(PointIsOutOfBounds({0, 5.01f}));
  EXPECT_TRUE(PointIsTooCloseToEdge({0, 4.5f}, 1));
  EXPECT_FALSE(PointIsTooCloseToEdge({0, 4}, 1));
  EXPECT_FALSE(PointIsTooCloseToEdge({0, 5}, -1));
  EXPECT_TRUE(PointIsOutOfBounds({960, 1081}, true));
  EXPECT_FALSE(PointIsWithinWindow({0, 5}));
  EXPECT_TRUE(PointIsWithinWindow({1919, 5}));
}

TEST_F(Framing, ALongerScreenShowsMoreAtTheSides) {
  Camera::screen = {2400, 1080};
  EXPECT_FLOAT_EQ(WorldScreenEdges().right, 100 / 9.0f);
  EXPECT_FLOAT_EQ(CanvasScreenEdges().left, -1200);
  Camera::screen = {960, 960};
  EXPECT_FLOAT_EQ(ResolutionAspectRatio(), 0.5f);
  EXPECT_FLOAT_EQ(CanvasScreenEdges().top, 960);
  EXPECT_EQ(GetScaledCanvasVector({100, 50}), Vec2({50, 25}));
  EXPECT_FLOAT_EQ(PixelsToUnits(108), 1);
  Bounds box = WorldToScreenBounds({{0, 0}, {1, 1}});
  EXPECT_EQ(box.centre, Vec3(480, 480));
  EXPECT_NEAR(box.extents.x, 54, 1e-3);
}

TEST_F(Framing, BoxesHaveCornersAndEdges) {
  BoxCollider& collider = *NewObject("Box")->Add<BoxCollider>();
  collider.SetSize({4, 2});
  collider.SetOffset({10, 0});
  collider.object().SetPosition({50, 50});  // its corners are its own
  EXPECT_EQ(BoxCorners(collider)[1], Vec2({12, -1}));
  EXPECT_EQ(BoxEdges(collider)[0][0], Vec2({8, 1}));
  EXPECT_FLOAT_EQ(DistanceToBox(collider, {10, 0}), 1);
  EXPECT_TRUE(BoxIsOnscreen(collider));
  EXPECT_FALSE(BoxIsOnscreen(Rect{{9, -1}, {12, 1}}));
  EXPECT_FALSE(BoxIsOnscreen(Rect{{-20, -20}, {20, 20}}));  // no corner is
}

TEST_F(Framing, InterfaceElementsHaveInsetsAndABoxOnTheScreen) {
  Camera::screen = {960, 540};
  SceneObject& canvas = *NewObject("Canvas");
  canvas.Add<RectTransform>();
  canvas.Add<Canvas>();
  RectTransform& element = *NewObject("Element", &canvas)->Add<RectTransform>();
  element.SetAnchors({{0, 0}, {1, 1}});
  SetRect(element, 100, 200, 300, 400);
  EXPECT_NEAR(element.Size().x, 1920 - 600, 1e-2);
  EXPECT_NEAR(element.Size().y, 1080 - 400, 1e-2);
  SetLeft(element, 600);
  EXPECT_NEAR(element.Size().x, 1920 - 800, 1e-2);
  EXPECT_NEAR(BoxCorners(element)[0].x, 300, 1e-2);
  EXPECT_NEAR(BoxCorners(element)[2].y, 540 - 50, 1e-2);
  EXPECT_NEAR(DistanceToBox(element, {310, 200}), 10, 1e-2);
}

struct DrawnAbove : Framing {
  SceneObject& level = *NewObject("Level");
  SceneObject &left = *NewObject("Left", &level), &right = *NewObject("Right", &level);
  SceneObject &a = *NewObject("A", &left), &b = *NewObject("B", &right);

  static SortingGroup* Group(SceneObject& object, SortingLayer layer = SortingLayer::Default) {
    auto* group = object.Add<SortingGroup>();
    group->sortingLayer = layer;
    return group;
  }
  void ExpectGroups(const SceneObject& first, const SceneObject& second, SortingGroup* ofFirst,
                    SortingGroup* ofSecond) {
    SortingGroups groups = GetRelativeSortingGroups(first, second);
    EXPECT_EQ(groups.A, ofFirst);
    EXPECT_EQ(groups.B, ofSecond);
  }
};

TEST_F(DrawnAbove, TheHighestLayerHasPriorityAndThenTheNearestGroup) {
  EXPECT_EQ(GetPrioritySortingGroup(a), nullptr);
  SortingGroup* own = Group(a, SortingLayer::Foreground);
  EXPECT_EQ(GetPrioritySortingGroup(a), own);
  SortingGroup* near = Group(left);
  EXPECT_EQ(GetPrioritySortingGroup(a), near);
  SortingGroup* far = Group(level);
  EXPECT_EQ(GetPrioritySortingGroup(a), near);
  far->sortingLayer = SortingLayer::Object;
  EXPECT_EQ(GetPrioritySortingGroup(a), far);
  EXPECT_EQ(GetTopmostSortingGroup(a), far);
}

TEST_F(DrawnAbove, TwoObjectsAreComparedByTheOutermostGroupsThatTheyDontShare) {
  ExpectGroups(a, b, nullptr, nullptr);
  SortingGroup* shared = Group(level);
  ExpectGroups(a, b, shared, shared);
  ExpectGroups(a, level, nullptr, shared);
  Group(a);
  SortingGroup *ofLeft = Group(left), *ofB = Group(b);
  ExpectGroups(a, b, ofLeft, ofB);
  ExpectGroups(a, right, ofLeft, nullptr);
  SceneObject& elsewhere = *NewObject("Elsewhere");
  ExpectGroups(a, elsewhere, ofLeft, nullptr);
  SortingGroup* other = Group(elsewhere);
  ExpectGroups(a, elsewhere, ofLeft, other);
}

TEST_F(DrawnAbove, AGroupFollowsItsRendererWhenAsked) {
  auto* renderer = a.Add<SpriteRenderer>();
  EXPECT_EQ(GetPriorityRenderingSortDetails(b), std::nullopt);
  SetRendererSortOrder(*renderer, 4, SortingLayer::Object);
  EXPECT_EQ(GetPriorityRenderingSortDetails(a), std::pair(SortingLayer::Object, 4));
  SortingGroup* group = Group(a);
  SetRendererSortOrder(*renderer, 5);
  EXPECT_EQ(GetPriorityRenderingSortDetails(a), std::pair(SortingLayer::Default, 0));
  SetRendererSortOrder(*renderer, 6, SortingLayer::Foreground, true);
  EXPECT_EQ(group->sortingOrder, 6);
  EXPECT_EQ(group->sortingLayer, SortingLayer::Foreground);
  auto* below = b.Add<SpriteRenderer>();
  DrawWith(*renderer, *below, 2);
  EXPECT_EQ(GetPriorityRenderingSortDetails(a), std::pair(SortingLayer::Default, 2));
}

TEST_F(DrawnAbove, ThePointerMeansWhatIsOnTop) {
  auto add = [](SceneObject& object, int order) {
    object.Add<SpriteRenderer>()->sortingOrder = order;
    return object.Add<BoxCollider>();
  };
  using Hits = std::vector<Collider*>;
  Collider *low = add(a, 3), *high = add(b, 5), *bare = NewObject("Bare", &level)->Add<BoxCollider>();
  EXPECT_EQ(GameCursor::GetSortedHits({bare, low, high}), (Hits{high, low, bare}));
  EXPECT_EQ(GetHitsAbove(*low, {bare, low, high}), Hits{high});
  EXPECT_EQ(GetHitsBelow(*low, {bare, low, high}), Hits{bare});
  EXPECT_EQ(GetHitsAbove(*low, {high}), Hits());
  a.Get<SpriteRenderer>()->sortingOrder = 0;
  EXPECT_EQ(GameCursor::GetSortedHits({bare, low}), (Hits{low, bare})) << "a picture lies above a mere area";
  a.Get<SpriteRenderer>()->sortingOrder = 3;
  a.Get<SpriteRenderer>()->sortingLayer = SortingLayer::Foreground;
  EXPECT_EQ(GameCursor::GetSortedHits({high, low}), (Hits{low, high})) << "layer beats order";
  a.Get<SpriteRenderer>()->sortingLayer = SortingLayer::Default;

  Group(left)->sortingOrder = 1;  // the groups decide, whatever is inside
  Group(right);
  EXPECT_EQ(GameCursor::GetSortedHits({high, low}), (Hits{low, high}));
  left.Get<SortingGroup>()->SetEnabled(false);
  right.Get<SortingGroup>()->SetEnabled(false);
  EXPECT_EQ(GameCursor::GetSortedHits({low, high}), (Hits{high, low}));

  Collider* later = NewObject("Later", &level)->Add<BoxCollider>();
  EXPECT_EQ(GameCursor::GetSortedHits({bare, later}), (Hits{later, bare}));
  bare->object().SetPosition({0, 0, -1});
  EXPECT_EQ(GameCursor::GetSortedHits({later, bare}), (Hits{bare, later}));
}

}  // namespace
