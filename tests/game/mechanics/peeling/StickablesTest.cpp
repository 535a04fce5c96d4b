#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"
#include "game/mechanics/peeling/Stickables.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/mechanics/sliding/PanObjectBase.h"
#include "game/objects/ObscureCollider.h"
#include "tests/game/mechanics/storage/Chest.h"

namespace {

// A sheet on the left, and two boxes on which its labels belong.
struct Labels : Chest {
  Stickables& labels = *tray->Add<Stickables>();
  BoxCollider &sheet = Surface("Sheet", {-5, 0}, {4, 6}), &red = Surface("Red Box", {0, 0}, {3, 3}),
              &blue = Surface("Blue Box", {5, 0}, {3, 3});

  Labels() { DestroyNow(puzzle); }

  BoxCollider& Surface(const char* name, Vec2 at, Vec2 size) {
    BoxCollider& surface = Box(name, at, size, "Object", *tray);
    surface.object().Add<SpriteRenderer>()->sortingOrder = -20;
    return surface;
  }
  StickerObject& Label(const char* name, Vec2 at, std::vector<Ref<Collider>> belongsOn) {
    SceneObject& label = Box(name, at, {1.4f, 1}, "Object", *tray).object();
    label.Add<SpriteRenderer>()->sortingOrder = 20;
    label.Add<Rigidbody>()->SetGravityScale(0);
    auto& pluck = *label.Add<PluckObject>();
    pluck.pickupAngles = {};
    pluck.pickupGrowScale = 0;
    auto& sticker = *label.Add<StickerObject>();
    label.Add<StickToSurfaces>();
    sticker.stickableAreas = {&sheet, &red, &blue};
    sticker.validAreas = std::move(belongsOn);
    labels.stickerObjects.push_back(&sticker);
    return sticker;
  }
  std::string PlaceOf(const StickerObject& label) { return label.IsSticking() ? label.object().Parent()->name : "air"; }
};

TEST_F(Labels, StickWhereTheyAreLetGoAndRideAlong) {
  StickerObject& label = Label("Red", {-5, 1}, {&red});
  Begin();
  EXPECT_EQ(PlaceOf(label), "Sheet");
  EXPECT_EQ(At("Red"), (Vec2{-5, 1})) << "the sheet doesn't push it off";
  Take("Red");
  Carry({-4.6f, 1.2f});
  EXPECT_EQ(At("Red"), (Vec2{-5, 1})) << "it holds fast until the hand has left it";
  Carry({5, 0.5f});
  Wait(0.15f);
  EXPECT_LT(Length(At("Red") - Vec2{5, 0.5f}), 0.05f);
  Drop();
  EXPECT_EQ(PlaceOf(label), "Blue Box");
  EXPECT_FALSE(label.Placed());
  EXPECT_FALSE(label.object().Get<Rigidbody>());
  EXPECT_EQ(label.renderer->sortingOrder, -18 + label.object().SiblingIndex());
  blue.object().SetPosition({5, 1, 0});
  Frames(2);
  EXPECT_NEAR(At("Red").y, 1.5f, 0.05f);

  Put("Red", {0, 4});
  EXPECT_EQ(PlaceOf(label), "air");
  EXPECT_FALSE(label.Placed());
  const Vec2 loose = At("Red");
  Wait(0.5f);
  EXPECT_EQ(At("Red"), loose) << "it has its own body again, and that is at rest";
  Put("Red", {0.3f, 0.5f});
  EXPECT_TRUE(label.Placed());
  EXPECT_TRUE(labels.IsSolved);
}

TEST_F(Labels, SlideToTheMiddleOnlyWhereTheySaySo) {
  using Areas = StickerObject::SnappableAreas;
  struct Case {
    Areas areas;
    bool onBlue, onRed;  // which is the right one
  };
  StickerObject& label = Label("Red", {-5, 1}, {&red});
  label.snapToSurface = true;
  label.snappableAreas = Areas::ValidSurfaces;
  Begin();
  EXPECT_EQ(At("Red"), (Vec2{-5, 1}));
  for (const Case& c : {Case{Areas::AllSurfaces, true, true}, Case{Areas::ValidSurfaces, false, true},
                        Case{Areas::PlacementSurfaces, false, true}}) {
    label.snappableAreas = c.areas;
    for (const auto& [box, slides] : {std::pair(&blue, c.onBlue), std::pair(&red, c.onRed)}) {
      const Vec2 middle = box->object().Position().xy();
      Put("Red", middle + Vec2{0.6f, 0.6f});
      Wait(0.3f);
      EXPECT_EQ(Length(At("Red") - middle) < 0.01f, slides) << static_cast<int>(c.areas);
    }
  }
}

TEST_F(Labels, AnAreaMayTakeOnlyOneOfEachKind) {
  labels.stickerAreasExclusive = true;
  StickerObject &first = Label("Fish", {-5, 2}, {&red, &blue}), &second = Label("Fish", {-5, -2}, {&red, &blue});
  StickerObject& other = Label("Cake", {-5, 0}, {&red, &blue});
  Begin();
  auto put = [&](StickerObject& label, Vec2 to) {
    PressAt(OnScreen(label.object().Position().xy()));
    Carry(to);
    Drop();
  };
  put(first, {-0.7f, 0.8f});
  put(other, {0, -0.8f});
  put(second, {0.8f, 0.8f});
  EXPECT_TRUE(other.Placed());
  EXPECT_FALSE(first.Placed() || second.Placed());
  put(second, {5, 0});
  EXPECT_TRUE(first.Placed()) << "it is alone again";
  EXPECT_TRUE(labels.IsSolved);
}

TEST_F(Labels, WithoutAPlaceOfTheirOwnTheyShouldBeOffAllOthers) {
  StickerObject& label = Label("Price", {0, 0}, {});
  Begin();
  EXPECT_FALSE(label.Placed());
  Put("Price", {0, 4});
  EXPECT_TRUE(label.Placed());
}

TEST_F(Labels, DontHoldOnWhatIsCovered) {
  StickerObject& label = Label("Red", {-5, 1}, {&red});
  Collider& lid = Box("Lid", {0, 0}, {3, 3}, "Object", *tray);
  lid.object().Add<SpriteRenderer>()->sortingOrder = -10;
  red.object().Add<LevelObject>();
  red.object().Add<ObscureCollider>()->obscuringObjects = {&lid};
  label.object().Get<StickToSurfaces>()->reach = 0.5f;
  Begin();
  Put("Red", {0, 0});
  EXPECT_EQ(PlaceOf(label), "air");
  blue.object().SetActive(false);
  Put("Red", {5, 0});
  EXPECT_EQ(PlaceOf(label), "air") << "nor on what has gone";
}

TEST_F(Labels, BelongToWhatTheyStickOnNotToTheDrawerBelow) {
  Drawer& drawer = AddDrawer("Drawer", 0);
  drawer.StartState = Drawer::DrawerState::Open;
  red.object().SetLocalPosition({0, 0, -1});
  red.SetSize({1.6f, 1.6f});
  StickerObject& label = Label("Red", {-5, 1}, {&red});
  auto& controller = *chest.Add<DrawerController>();
  controller.Drawers = {&drawer};
  controller.DrawerableObjects = {label.object().Get<PluckObject>()};
  Begin();
  Put("Red", {0.2f, 0.2f});
  EXPECT_EQ(PlaceOf(label), "Red Box");
  EXPECT_EQ(controller.CurrentDrawerForObject(*label.pluckObj), nullptr);
}

}  // namespace
