#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Image.h"
#include "game/behaviours/colours/ColorblindIndicator.h"
#include "game/behaviours/colours/ColorblindPaletteManager.h"
#include "game/flow/SaveSystem.h"
#include "tests/game/input/Table.h"

namespace {

struct Colours : Table {
  SceneObject& level = *Level()->LevelTransform();
  SceneObject& cup = *NewObject("Cup", &level);
  ColorblindIndicator* aid = nullptr;

  void Begin() {
    SceneObject& object = *NewObject("Aid", &level);
    object.SetActive(false);
    aid = object.Add<ColorblindIndicator>();
    aid->indicator = NewObject("Indicator", &object);
    aid->ColorWheel = NewObject("Wheel", aid->indicator);
    aid->ValueDial = NewObject("Dial", aid->indicator)->Add<Image>();
    for (int i = 0; i < 8; ++i) aid->ColorWedges.push_back(NewObject("Wedge", aid->ColorWheel)->Add<Image>());
    aid->TrackedObject = &cup;
    object.SetActive(true);
    Frames(2);
  }
  // The wedges from 0 on: body, accent or none; or how full the dial is.
  std::string Shown() {
    if (!aid->ColorWheel->IsActiveItself()) return aid->ValueDial->fillAmount == 1 ? "full" : "empty";
    std::string shown;
    for (const Image* wedge : aid->ColorWedges) shown += !wedge->IsEnabled() ? '-' : wedge->color.r == 0 ? 'B' : 'a';
    return shown;
  }
  void Want(bool isWanted) {
    SaveSystem::data->playerPrefs.colourblindMode = isWanted;
    Frames(2);
  }
  bool IsSeen() { return aid->indicator->IsActive(); }
};

TEST_F(Colours, AWheelOrADialTellsThem) {
  Begin();
  struct {
    Color body, accent;
    const char* shown;
  } const cases[] = {
      {Color::Hex(0xEB9486), {0, 0, 0, 0}, "-B------"},  // of a palette
      {{1, 0.25f, 0}, {0, 0, 0.9f}, "B---a---"},         // as near to orange as to red
      {{0, 1, 0}, {0, 0.9f, 0}, "---a----"},             // both alike
      {{1, 1, 0, 0}, {1, 0, 0.4f}, "-----a--"},          // clear
      {Color::Hex(0xF7EFE6), {0, 0, 0, 0}, "empty"},
      {{1, 0, 0}, Color::Hex(0x353F48), "full"},
  };
  for (const auto& [body, accent, shown] : cases) {
    aid->SetIndicatorType(ColorblindIndicator::IndicatorType::ColorWheel);
    aid->AccentColor = accent;
    aid->SetBodyColor(body);
    EXPECT_EQ(Shown(), shown);
  }
  aid->Call("SetIndicatorType", ColorblindIndicator::IndicatorType::ColorWheel);  // as content does
  EXPECT_NE(Shown(), "full");
  aid->Call("SetBodyColor", "lagoon");
  EXPECT_EQ(aid->BodyColor, Color::Hex(0x2f8788));
}

TEST_F(Colours, AnAidShowsWhereAndWhenItIsWanted) {
  Begin();
  EXPECT_FALSE(IsSeen());
  Want(true);
  EXPECT_TRUE(IsSeen());
  aid->ToggleVisibility();
  Frames();
  EXPECT_FALSE(IsSeen());
  aid->ToggleVisibility();

  auto area = [&](const char* name, Vec2 at) {
    SceneObject& drawer = *NewObject(name, &level);
    drawer.SetPosition(at);
    auto* box = drawer.Add<BoxCollider>();
    box->SetSize({2, 2});
    box->SetTrigger(true);
    return box;
  };
  BoxCollider *left = area("Left", {-4, 0}), *right = area("Right", {4, 0});
  aid->onlyShowInsideAreas = true;
  aid->showableAreas = {left, right};
  auto isSeenAt = [&](Vec2 place) {
    cup.SetPosition(place);
    Frames();
    return IsSeen();
  };
  EXPECT_TRUE(isSeenAt({4, 0}));
  EXPECT_FALSE(isSeenAt({0, 0}));
  cup.SetParent(&left->object());
  EXPECT_TRUE(isSeenAt({-4, 0}));
  EXPECT_FALSE(isSeenAt({4, 0})) << "it belongs to the other drawer";
  cup.SetActive(false);
  EXPECT_FALSE(isSeenAt({-4, 0}));
}

TEST_F(Colours, PicturesChangeThemWithTheSetting) {
  const Color red{1, 0, 0}, blue{0, 0, 1};
  auto& colours = *NewObject("Colours", &level)->Add<ColorblindPaletteManager>();
  colours.colorMappings = {{red, blue}};
  auto& pot = *cup.Add<SpriteRenderer>();
  pot.color = red;
  auto* gone = NewObject("Gone")->Add<SpriteRenderer>();
  for (SpriteRenderer* picture : {&pot, gone, &pot, static_cast<SpriteRenderer*>(nullptr)})
    ColorblindPaletteManager::Instance()->RegisterObject(picture);
  EXPECT_EQ(colours.watchedRenderers.size(), 2u);
  DestroyNow(&gone->object());
  for (bool isWanted : {false, true, false}) {
    Want(isWanted);
    EXPECT_EQ(pot.color, isWanted ? blue : red);
  }
}

}  // namespace
