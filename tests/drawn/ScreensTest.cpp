// The game's own scenes, as they look on four kinds of screen.
#include <cmath>
#include <cstdlib>

#include "engine/content/Content.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "tests/drawn/DrawnScene.h"

namespace {
constexpr Color kTomato = Color::Hex(0xd8583f), kPaleTomato = Color::Hex(0xee8e6c), kLagoon = Color::Hex(0x2f8788),
                kInk = Color::Hex(0x3b2b40), kMilk = Color::Hex(0xfdf4e3), kOat = Color::Hex(0xdbb280);

struct Screens : DrawnScene, testing::WithParamInterface<Vec2> {
  EventSystem events;
  Content content{CONTENT};

  Screens() : DrawnScene(static_cast<int>(GetParam().x), static_cast<int>(GetParam().y)) {
    DestroyNow(&camera.object());  // the game brings its own
    world.layout = Canvas::LayOutAll;
  }

  // SHOTS=folder keeps what was drawn, to be looked at.
  Pixels Draw(const std::string& name) {
    for (int i = 0; i < 2; ++i) world.Frame(1 / 60.0f);
    Pixels shown = Screen::Get().Read();
    if (const char* folder = std::getenv("SHOTS"))
      shown.SavePng(std::string(folder) + "/" + name + "-" + std::to_string(shown.width) + ".png");
    return shown;
  }

  // The mean colour around a point of the world, since inks are speckled.
  testing::AssertionResult Shows(const Pixels& shown, Vec2 point, Color ink) const {
    Color mean{0, 0, 0};
    for (float x : {-0.04f, 0.0f, 0.04f})
      for (float y : {-0.04f, 0.0f, 0.04f}) {
        Color seen = At(shown, point + Vec2{x, y});
        mean = {mean.r + seen.r / 9, mean.g + seen.g / 9, mean.b + seen.b / 9};
      }
    float difference = std::abs(mean.r - ink.r) + std::abs(mean.g - ink.g) + std::abs(mean.b - ink.b);
    if (difference < 0.15f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it shows " << mean.r << ", " << mean.g << ", " << mean.b;
  }
  Vec2 PlaceOf(const char* name) { return world.FindObject(name)->Position().xy(); }
};

TEST_P(Screens, ShowTheTitle) {
  content.LoadScene("MainScene");
  Pixels title = Draw("title");
  EXPECT_TRUE(Shows(title, PlaceOf("Play") + Vec2{1.2f, 0}, kTomato));
  EXPECT_TRUE(Shows(title, PlaceOf("Quit") + Vec2{1.2f, 0}, kLagoon));
  EXPECT_TRUE(Shows(title, PlaceOf("Cat") + Vec2{-0.4f, 0.8f}, kInk));
  int letters = 0;
  for (float x = -0.5f; x < 0.5f; x += 0.01f) letters += At(title, PlaceOf("Play") + Vec2{x, 0}).b > 0.8f;
  EXPECT_GT(letters, 10) << "milk on tomato";
}

TEST_P(Screens, ShowTheSettings) {
  content.LoadScene("MainScene");
  SceneObject* menus = world.FindObject("Menus");
  menus->Child("Title Menu")->SetActive(false);
  menus->Child("Settings Menu")->SetActive(true);
  Draw("settings");
  auto* list = menus->GetInChildren<ScrollView>();
  list->SetPosition(0.052f);
  Pixels scrolled = Draw("settings scrolled");
  Vec2 knob = world.FindObject("Music")->GetInChildren<Slider>()->handle->object().Position().xy();
  float edge = list->Viewport()->WorldCorners()[1].y;
  ASSERT_NEAR(knob.y, edge, 0.3f);
  EXPECT_FALSE(Shows(scrolled, {knob.x - 0.2f, edge - 0.12f}, kMilk));
  EXPECT_TRUE(Shows(scrolled, {knob.x - 0.2f, edge + 0.2f}, kMilk)) << "cut off by the list's window";

  auto* language = menus->GetInChildren<Dropdown>();
  language->options = {"English", "Français", "Deutsch", "Español", "日本語", "한국어", "简体中文", "Polski", "Türkçe"};
  language->SetValue(5);
  language->Open();
  for (int i = 0; i < 20; ++i) world.Frame(1 / 60.0f);
  Draw("settings list");
}

TEST_P(Screens, ShowALevel) {
  NewObject("Camera")->Add<Camera>();
  content.LoadScene("levels/shelf");
  Pixels shelf = Draw("shelf");
  Vec2 drawer = PlaceOf("Drawer");
  EXPECT_TRUE(Shows(shelf, PlaceOf("Sewing Button") + Vec2{-0.2f, -0.05f}, kPaleTomato));
  EXPECT_FALSE(Shows(shelf, PlaceOf("Sewing Button") + Vec2{-0.1f, 0.33f}, kPaleTomato))
      << "above the drawer's opening";
  EXPECT_TRUE(Shows(shelf, drawer + Vec2{-2.1f, -0.55f}, kOat)) << "the front hides the spoon's handle";
}

INSTANTIATE_TEST_SUITE_P(On, Screens,
                         testing::Values(Vec2{1920, 1080}, Vec2{2560, 1440}, Vec2{2400, 1080}, Vec2{1024, 768}));
}  // namespace
