#include "game/helpers/Framing.h"
#include "game/mechanics/sliding/ScrollField.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"
#include "game/mechanics/sliding/ScrollFieldGroupsController.h"
#include "game/mechanics/turning/RotateObject.h"
#include "tests/game/objects/Tray.h"

namespace {

struct Microscope : Tray {
  ScrollFieldGroupsController& slides = *tray->Add<ScrollFieldGroupsController>();
  Collider& lens = Box("Lens", {0, 0}, {4, 4}, "Ignore Raycast", *tray);

  Microscope() {
    SceneObject& axle = *NewObject("Axle", tray);
    slides.zoomControl = Box("Dial", {7, -4}, {1, 1}, "Object", axle).object().Add<RotateObject>();
    slides.zoomControl->maxRotation = 90;
    slides.draggableArea = &lens;
    slides.globalFieldDimensions = {30, 20};
  }
  ScrollFieldGroup& Slide(const char* name, std::initializer_list<Vec2> places) {
    auto& slide = *NewObject(name, tray)->Add<ScrollFieldGroup>();
    for (const Vec2 place : places) {
      SceneObject& layer = *NewObject("Layer", &slide.object());
      layer.SetLocalPosition(Vec3(place));
      NewObject("Picture", &layer);
      auto& field = *layer.Add<ScrollField>();
      field.maxSuccessDist = 0.3f;
      field.alignSpeed = 0.1f;
      field.scrollDecelerateTime = 0.05f;
      slide.ScrollFields.push_back(&field);
    }
    return slide;
  }
  void Push(Vec2 way) {  // and hold still, or it slides on
    PressAt(OnScreen({0, 0}));
    Carry(way);
    Wait(0.4f);
    Release();
    Wait(0.3f);
  }
};

TEST_F(Microscope, ShowsOneSlideAfterTheOther) {
  ScrollFieldGroup &first = Slide("First", {{1, 0.5f}, {-0.5f, 1}}), &second = Slide("Second", {{0, 1.5f}});
  slides.scrollFieldGroups = {&first, &second};
  Begin();
  EXPECT_EQ(slides.zoomScale, 1) << "the dial begins where all is as large as it was drawn";
  Push({-1, -0.5f});
  EXPECT_TRUE(first.ScrollFields[0]->Placed());
  EXPECT_EQ(slides.activeGroup, &first);
  Push(first.ScrollFields[1]->WayHome());
  EXPECT_TRUE(first.Placed());
  EXPECT_FALSE(first.object().IsActive());
  EXPECT_EQ(slides.activeGroup, &second);
  EXPECT_FALSE(slides.IsSolved);
  Push(second.ScrollFields[0]->WayHome());
  EXPECT_TRUE(slides.IsSolved);
  EXPECT_EQ(slides.SolutionId, 0);
  EXPECT_TRUE(second.object().IsActive()) << "the last one stays to be seen";
}

TEST_F(Microscope, StopsAtTheEdgesOfItsSlides) {
  ScrollFieldGroup& slide = Slide("Slide", {{1, 0.5f}});
  slides.scrollFieldGroups = {&slide};
  Begin();
  ScrollField& field = *slide.ScrollFields[0];
  field.SetFieldPosition({100, -100});
  EXPECT_EQ(field.fieldPosition, (slides.globalFieldDimensions - Helpers::worldSize()) * Vec2(0.5f, -0.5f));
  EXPECT_EQ(ScrollField::ClampFieldPositionToArea({3, 3}, {10, 30}), Vec2(0, 3)) << "all of it is seen at once";
}

TEST_F(Microscope, IsPushedAlongByAHandBesideItsLens) {
  ScrollFieldGroup& slide = Slide("Slide", {{1, 0.5f}});
  slides.scrollFieldGroups = {&slide};
  slides.doPushScroll = true;
  slides.outsideLensPushScrollArea = &lens;
  Begin();
  hand.MoveMouse(OnScreen({1, 0}));
  Wait(0.5f);
  EXPECT_EQ(slide.fieldPosition, Vec2());
  hand.MoveMouse(OnScreen({6, 0}));
  Wait(0.5f);
  EXPECT_GT(slide.fieldPosition.x, 0.5f);
  EXPECT_NEAR(slide.fieldPosition.y, 0, 0.05f);
}

TEST_F(Microscope, LeavesTheSlidesOfAnotherOneAlone) {
  ScrollFieldGroup &own = Slide("Own", {{1, 0.5f}}), &other = Slide("Other", {{0, 1}});
  slides.scrollFieldGroups = {&own};
  auto& second = *NewObject("Second", tray)->Add<ScrollFieldGroupsController>();
  second.draggableArea = &lens;
  second.scrollFieldGroups = {&other};
  Begin();
  own.SetInteractive(false);
  Push({0, -1});
  EXPECT_EQ(own.fieldPosition, Vec2());
  EXPECT_TRUE(second.IsSolved);
}

TEST_F(Microscope, TakesTheSlidesOfTheDay) {
  ScrollFieldGroup &old = Slide("Old", {{1, 0.5f}}), &ofTheDay = Slide("Of The Day", {});
  slides.scrollFieldGroups = {&old};
  slides.ScrollFieldGroupsParent = NewObject("Slides", tray);
  old.object().SetParent(slides.ScrollFieldGroupsParent);
  std::vector<Ref<ScrollField>> fields = Slide("Spare", {{2, 0}, {0, 1}}).ScrollFields;
  slides.Init({40, 30}, {&ofTheDay}, {fields});
  Begin();
  EXPECT_EQ(slides.ScrollFieldGroupsParent->Children(), std::vector{&ofTheDay.object()});
  EXPECT_EQ(slides.activeGroup, &ofTheDay);
  EXPECT_EQ(ofTheDay.ScrollFields.size(), 2u);
  EXPECT_EQ(fields[0]->dimensions, Vec2(40, 30));
}

}  // namespace
