// What interface elements put on the screen.
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/ImageMask.h"
#include "engine/ui/RectTransform.h"
#include "tests/drawn/DrawnScene.h"

namespace {
struct DrawnInterface : DrawnScene {
  SceneObject& menu = *NewObject("Menu");

  DrawnInterface() {
    menu.Add<RectTransform>();
    menu.Add<Canvas>();
    world.layout = Canvas::LayOutAll;
  }

  // Places and sizes in canvas pixels from the middle, of which 108 are one unit.
  Image& Picture(Vec2 at, Vec2 size, Color color, SceneObject* parent = nullptr) {
    SceneObject* object = NewObject("Picture", parent ? parent : &menu);
    object->SetLocalPosition(at);
    object->Add<RectTransform>()->SetSizeDelta(size);
    auto* image = object->Add<Image>();
    image->color = color;
    return *image;
  }
};

TEST_F(DrawnInterface, ADialFillsClockwiseFromTheTop) {
  Image& dial = Picture({0, 0}, {432, 432}, kRed);
  dial.sprite = MakeSquare();
  dial.fillDirection = FillDirection::Around;
  // Just before and behind each eighth of the way round, which ones are red?
  const Vec2 corners[] = {{0.5f, 1.5f},   {1.5f, 0.5f},   {1.5f, -0.5f}, {0.5f, -1.5f},
                          {-0.5f, -1.5f}, {-1.5f, -0.5f}, {-1.5f, 0.5f}, {-0.5f, 1.5f}};
  for (int eighths = 0; eighths <= 8; ++eighths) {
    dial.fillAmount = static_cast<float>(eighths) / 8;
    Pixels shown = Draw();
    for (int i = 0; i < 8; ++i)
      EXPECT_EQ(At(shown, corners[i]), i < eighths ? kRed : kBlack) << eighths << " eighths, at " << i;
  }
  dial.fillDirection = FillDirection::Across, dial.fillAmount = 0.75f;
  Pixels shown = Draw();
  EXPECT_EQ(At(shown, {0.9f, 0}), kRed);
  EXPECT_EQ(At(shown, {1.1f, 0}), kBlack);
}

TEST_F(DrawnInterface, APictureCutsOthersToItsShape) {
  Pixels half(64, 64);
  for (int y = 0; y < 64; ++y) std::fill_n(&half.At(0, y), 32, 0xffffffff);
  SceneObject& icon = Picture({0, 0}, {432, 216}, kBlue).object();
  icon.Add<SortingGroup>();
  icon.Add<ImageMask>()->sprite = std::make_shared<Sprite>("left half", half);
  Picture({0, 0}, {864, 864}, kRed, &icon).maskInteraction = Drawable::MaskInteraction::VisibleInside;
  Pixels shown = Draw();
  EXPECT_EQ(At(shown, {-1, 0}), kRed);
  EXPECT_EQ(At(shown, {1, 0}), kBlue);
  EXPECT_EQ(At(shown, {-1, 1.5f}), kBlack) << "its shape ends with its rectangle";
}

TEST_F(DrawnInterface, ControlsShowTheirState) {
  Image& picture = Picture({0, 0}, {216, 216}, {1, 1, 1});
  auto& button = *picture.object().Add<Button>();
  button.colors.normal = kGreen, button.colors.highlighted = kBlue;
  for (int i = 0; i < 60; ++i) Draw();
  EXPECT_EQ(Seen({0, 0}), kGreen);
  EXPECT_EQ(Seen({1.02f, 0}), kBlack);
  button.PointerEntered();
  for (int i = 0; i < 60; ++i) Draw();
  EXPECT_EQ(Seen({0, 0}), kBlue);
  EXPECT_EQ(Seen({1.02f, 0}), kBlue) << "it swells a little";
  EXPECT_EQ(picture.object().LocalScale(), Vec3(1, 1, 1)) << "for the eye only";
  EventSystem events;
  events.Select(&button.object());
  button.PointerLeft();
  button.colors.selected = kRed;
  for (int i = 0; i < 60; ++i) Draw();
  EXPECT_EQ(Seen({0, 0}), kRed) << "until another is selected, or none";
  menu.Add<CanvasGroup>()->interactable = false;
  button.colors.disabled = kGreen;
  for (int i = 0; i < 60; ++i) Draw();
  EXPECT_EQ(Seen({0, 0}), kRed) << "a menu that takes no input looks as before";
  button.interactable = false;
  for (int i = 0; i < 60; ++i) Draw();
  Color locked = Seen({0, 0});
  EXPECT_NEAR(locked.r, 0.55f, 0.02f) << "more than half way to paper";
  EXPECT_NEAR(locked.g, 0.97f, 0.02f);
  EXPECT_EQ(Seen({1.02f, 0}), kBlack);
}
}  // namespace
