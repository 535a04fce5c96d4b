// Menus as a hand and an eye meet them, without a window.
#include <gtest/gtest.h>

#include "engine/core/Tweens.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/DrawOrder.h"
#include "engine/text/Fonts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Slider.h"
#include "engine/ui/StackLayout.h"
#include "engine/ui/Toggle.h"

namespace {
struct Interface : testing::Test {
  World world;
  Fonts fonts;
  DrawOrder order;
  EventSystem events;
  SceneObject& menu = *NewObject("Menu");
  std::string story;

  Interface() {
    Camera::screen = Camera::kFixedPixels;
    NewObject("Camera")->Add<Camera>();
    menu.Add<RectTransform>();
    menu.Add<Canvas>();
    world.layout = Canvas::LayOutAll;
  }

  SceneObject& Box(const char* name, SceneObject& parent, Vec2 at, Vec2 size) {
    SceneObject& box = *NewObject(name, &parent);
    box.SetLocalPosition(at);
    box.Add<RectTransform>()->SetSizeDelta(size);
    box.Add<Image>();
    return box;
  }
  template <class Control> Control& Make(const char* name, SceneObject& parent, Vec2 at, Vec2 size) {
    return *Box(name, parent, at, size).Add<Control>();
  }
  Button& MakeButton(const char* name, SceneObject& parent, Vec2 at, Vec2 size = {400, 100}) {
    auto& button = Make<Button>(name, parent, at, size);
    button.clicked.Add({nobody, [this, name] { story += name; }});
    return button;
  }

  // Places are given in canvas pixels from the middle.
  void Frame(Vec2 pixel, bool isPressed) {
    world.input = [&] { events.MovePointer(pixel / Vec2{108, 108}, isPressed); };
    world.Frame(1 / 60.0f);
  }
  void Click(Vec2 pixel) { Frame(pixel, false), Frame(pixel, true), Frame(pixel, false); }
  void Wait(float seconds, Vec2 pixel = {900, 500}) {
    for (int i = 0; i < seconds * 60; ++i) Frame(pixel, false);
  }
  std::string TakeStory() { return std::exchange(story, ""); }
};

Vec2 At(const SceneObject& object) { return object.LocalPosition().xy(); }
RectTransform& RectOf(const SceneObject& object) { return *object.Get<RectTransform>(); }

TEST_F(Interface, ElementsKeepToTheirAnchors) {
  SceneObject& panel = Box("Panel", menu, {0, 0}, {400, 200});
  SceneObject& corner = Box("Corner", panel, {0, 0}, {50, 50});
  SceneObject& stretched = Box("Stretched", panel, {0, 0}, {-20, 30});
  RectOf(corner).SetAnchors({{1, 1}, {1, 1}});
  RectOf(corner).SetAnchoredPosition({-10, -5});
  RectOf(stretched).SetAnchors({{0, 0}, {1, 0}});
  EXPECT_EQ(At(corner), (Vec2{190, 95}));
  EXPECT_EQ(RectOf(stretched).Size(), (Vec2{380, 30}));

  RectOf(panel).SetSize({600, 100});
  EXPECT_EQ(At(corner), (Vec2{290, 45})) << "at once, without a layout";
  EXPECT_EQ(RectOf(stretched).Size(), (Vec2{580, 30}));
  EXPECT_EQ(At(stretched), (Vec2{0, -50}));

  corner.SetLocalPosition({0, 0});  // as a tween or a level would
  EXPECT_EQ(RectOf(corner).AnchoredPosition(), (Vec2{-300, -50}));
  SceneObject& copy = *Instantiate(corner, &panel);
  RectOf(panel).SetSize({800, 100});
  EXPECT_EQ(At(corner), (Vec2{100, 0})) << "and keeps to its anchors from there";
  EXPECT_EQ(At(copy), (Vec2{100, 0}));

  Vec3 place = corner.Position();
  corner.SetParent(&menu);
  world.Frame(1 / 60.0f);
  EXPECT_EQ(corner.Position(), place);
  EXPECT_NEAR(RectOf(corner).AnchoredPosition().x, 100 - 960, 1e-3f);
}

TEST_F(Interface, TheCanvasFillsEveryScreen) {
  for (auto [screen, size] :
       {std::pair{Vec2{2560, 1440}, Vec2{1920, 1080}}, {{2400, 1080}, {2400, 1080}}, {{1024, 768}, {1920, 1440}}}) {
    Camera::screen = screen;
    world.Frame(1 / 60.0f);
    EXPECT_NEAR(RectOf(menu).Size().x, size.x, 0.1f);
    EXPECT_NEAR(RectOf(menu).Size().y, size.y, 0.1f);
  }
  Camera::screen = Camera::kFixedPixels;
  Camera::Main()->halfHeight = 2.5f;
  Camera::Main()->object().SetPosition({3, 1});
  world.Frame(1 / 60.0f);
  Vec2 corner = RectOf(menu).WorldCorners()[2];
  EXPECT_NEAR(corner.x, 3 + 40 / 9.0f, 1e-4f) << "also through a camera that has come nearer";
  EXPECT_NEAR(corner.y, 3.5f, 1e-4f);
}

TEST_F(Interface, RowsAndColumnsFitWhatTheyHold) {
  SceneObject& row = Box("Row", menu, {0, 0}, {0, 100});
  auto& stack = *row.Add<StackLayout>();
  stack.direction = StackDirection::Across, stack.spacing = 10, stack.padding = {5, 5};
  auto& fit = *row.Add<FitContent>();
  fit.width = true, fit.height = false;
  for (float width : {100.0f, 200.0f, 300.0f}) Box("Cell", row, {0, 0}, {width, 0});
  row.Children()[1]->SetActive(false);
  LayOut(RectOf(row));
  EXPECT_EQ(RectOf(row).Size(), (Vec2{420, 100})) << "hidden ones take no room";
  EXPECT_EQ(RectOf(*row.Children()[2]).AreaInParent().min, (Vec2{-95, -45}));
  EXPECT_EQ(RectOf(*row.Children()[2]).Size(), (Vec2{300, 90}));

  row.Children()[0]->Add<LayoutElement>()->preferredWidth = 150;
  LayOut(RectOf(row));
  EXPECT_EQ(RectOf(row).Size().x, 470);
}

TEST_F(Interface, ABoxGrowsWithItsText) {
  SceneObject& box = Box("Box", menu, {0, 0}, {300, 0});
  box.Add<StackLayout>()->padding = {20, 20};
  box.Add<FitContent>();
  SceneObject& words = *NewObject("Words", &box);
  words.Add<RectTransform>();
  words.Add<FitContent>();
  auto& label = *words.Add<Label>();
  label.text = "Every thing has its place, and every place has its thing", label.wraps = true;
  LayOut(RectOf(box));
  EXPECT_GE(label.Layout().Lines().size(), 3u);
  EXPECT_LE(label.TextSize().x, 260);
  EXPECT_FLOAT_EQ(RectOf(box).Size().y, label.TextSize().y + 40);

  label.wraps = false;
  EXPECT_EQ(label.Layout().Lines().size(), 1u);
  EXPECT_LE(label.TextSize().x, 260.5f) << "one line shrinks instead";
  label.shrinks = false;
  EXPECT_FLOAT_EQ(label.TextSize().x, label.PreferredWidth());
  EXPECT_GT(label.PreferredWidth(), 600);
}

TEST_F(Interface, TheTopmostIsPressed) {
  MakeButton("below ", menu, {0, 0});
  Button& above = MakeButton("above ", menu, {100, 0});
  Click({50, 0});
  EXPECT_EQ(TakeStory(), "above ");
  EXPECT_EQ(events.Selected(), &above.object());
  ASSERT_EQ(events.ElementsAt({0.5f, 0}).size(), 2u);
  EXPECT_EQ(events.ElementsAt({0.5f, 0})[0], &above.object());

  auto& group = *above.object().Add<CanvasGroup>();
  group.interactable = false;
  Click({50, 0});
  EXPECT_EQ(TakeStory(), "") << "what is locked still lies above";
  group.blocksRaycasts = false;
  Click({50, 0});
  EXPECT_EQ(TakeStory(), "below ");

  Frame({-150, 0}, true);
  Frame({-150, 300}, false);
  EXPECT_EQ(TakeStory(), "") << "let go elsewhere";
}

// Writes down what it hears.
struct PointerEar : Component, IPointerHover, IPointerPress {
  static inline std::string heard;
  void Note(const char* what) { heard += object().name + what; }
  void PointerEntered() override { Note(" entered, "); }
  void PointerLeft() override { Note(" left, "); }
  void PointerPressed(Vec2) override { Note(" pressed, "); }
  void PointerReleased() override { Note(" released, "); }
  void PointerClicked() override { Note(" clicked, "); }
  SETTINGS(Component)
};
REGISTER_COMPONENT(PointerEar)

TEST_F(Interface, AllThatListenHear) {
  SceneObject& outer = Box("outer", menu, {0, 0}, {400, 400});
  SceneObject& inner = Box("inner", outer, {0, 0}, {100, 100});
  outer.Add<PointerEar>();
  inner.Add<PointerEar>();
  inner.Add<PointerEar>();
  auto take = [] { return std::exchange(PointerEar::heard, ""); };
  Frame({150, 0}, false);
  EXPECT_EQ(take(), "outer entered, ");
  Frame({0, 0}, false);
  EXPECT_EQ(take(), "inner entered, inner entered, ") << "what is above it in the tree stays entered";
  Frame({0, 0}, true);
  EXPECT_EQ(take(), "inner pressed, inner pressed, ") << "both components, but no object above";
  DestroyNow(&inner);
  Frame({0, 0}, false);
  EXPECT_EQ(take(), "") << "the pressed one has gone";

  SceneObject& thing = *NewObject("thing");
  thing.Add<PointerEar>();
  events.collidersAt = [&](Vec2 at) { return std::vector<SceneObject*>(at.x > 3, &thing); };
  Click({500, 0});
  EXPECT_EQ(take(), "outer left, thing entered, thing pressed, thing released, thing clicked, ");
}

TEST_F(Interface, ControlsTellWhatChanges) {
  auto& slider = Make<Slider>("Slider", menu, {0, 0}, {400, 60});
  auto& toggle = Make<Toggle>("Toggle", menu, {0, 200}, {100, 60});
  slider.changed.Add({nobody, [this](float value) { story += std::to_string(static_cast<int>(value * 100)) + " "; }});
  toggle.changed.Add({nobody, [this](bool on) { story += on ? "on " : "off "; }});
  Frame({-100, 0}, true);
  Frame({950, 300}, true);
  EXPECT_EQ(TakeStory(), "25 100 ") << "held, it follows outside its rectangle too";
  Frame({950, 300}, false);
  slider.SetValue(1);
  slider.SetValueWithoutNotice(0.5f);
  slider.SetValue(-3);
  EXPECT_EQ(TakeStory(), "0 ");

  Click({0, 200});
  toggle.SetOn(true);
  toggle.SetOnWithoutNotice(false);
  toggle.interactable = false;
  Click({0, 200});
  EXPECT_EQ(TakeStory(), "on ");
}

TEST_F(Interface, ElementsMoveStretchAndFade) {
  SceneObject& panel = Box("Panel", menu, {0, 0}, {100, 100});
  auto& group = *panel.Add<CanvasGroup>();
  RectTransform& rect = RectOf(panel);
  rect.SetAnchors({{0, 0}, {0, 0}});
  TheTweens.CancelAll();
  MoveAnchoredX(rect, 60, 0.5f, {.delay = 0.25f});
  MoveAnchoredY(rect, 30, 0.25f);
  Resize(rect, {200, 50}, 0.5f);
  Fade(group, 0, 0.5f, {.realTime = true});
  rect.SetAnchoredPosition({20, 0});  // where the delayed one will begin
  Wait(0.5f);
  EXPECT_NEAR(rect.AnchoredPosition().x, 40, 2);
  EXPECT_EQ(rect.AnchoredPosition().y, 30);
  Wait(0.5f);
  EXPECT_EQ(rect.AnchoredPosition(), (Vec2{60, 30}));
  EXPECT_EQ(rect.Size(), (Vec2{200, 50}));
  EXPECT_EQ(group.alpha, 0);
}

struct List : Interface {
  SceneObject& window = Box("Window", menu, {0, 0}, {400, 300});
  ScrollView& view = *window.Add<ScrollView>();
  SceneObject& content = *NewObject("Content", &window);
  Scrollbar& bar = Make<Scrollbar>("Bar", menu, {300, 0}, {40, 300});

  List() {
    window.Add<RectMask>();
    auto& rect = *content.Add<RectTransform>();
    rect.SetAnchors({{0, 1}, {1, 1}});
    rect.SetPivot({0.5f, 1});
    content.Add<StackLayout>();
    content.Add<FitContent>();
    view.content = &rect, view.scrollbar = &bar;
    for (int i = 0; i < 20; ++i) MakeButton("row ", content, {0, 0});
  }
};

TEST_F(List, IsThrownAndSettles) {
  Click({0, 0});
  EXPECT_EQ(TakeStory(), "row ");
  Click({0, -220});
  EXPECT_EQ(TakeStory(), "") << "what sticks out of the window can't be pressed";
  for (int i = 0; i < 10; ++i) Frame({0, -100.0f + 11 * i}, true);
  Frame({0, 0}, false);
  EXPECT_EQ(TakeStory(), "") << "a drag is no click";
  float letGo = view.Position();
  EXPECT_GT(letGo, 0);
  Wait(3);
  EXPECT_GT(view.Position(), letGo + 0.01f) << "it coasts";
  EXPECT_NEAR(bar.Value(), view.Position(), 1e-4f);
  EXPECT_NEAR(bar.Size(), 0.15f, 1e-4f);

  view.SetPosition(1.2f);
  EXPECT_FLOAT_EQ(view.Position(), 1.2f);
  Wait(3);
  EXPECT_FLOAT_EQ(view.Position(), 1) << "springs back to its end";
}

TEST_F(List, APressThatBecomesADragIsOverAtOnce) {
  Wait(0.1f);
  content.Children()[0]->Add<PointerEar>();
  Frame({0, 100}, true);
  Frame({0, 108}, true);
  EXPECT_EQ(std::exchange(PointerEar::heard, ""), "row  entered, row  pressed, ") << "a hand is never quite still";
  Frame({0, 130}, true);
  EXPECT_EQ(std::exchange(PointerEar::heard, ""), "row  released, ") << "while it is still held";
  EXPECT_TRUE(view.IsHeld());
}

TEST_F(Interface, AStripScrollsFromLeftToRight) {
  auto& view = Make<ScrollView>("Strip", menu, {0, 0}, {1000, 300});
  view.direction = StackDirection::Across;
  SceneObject& content = Box("Content", view.object(), {0, 0}, {3000, 300});
  RectOf(content).SetAnchors({{0, 0.5f}, {0, 0.5f}});
  RectOf(content).SetPivot({0, 0.5f});
  view.content = &RectOf(content);
  Wait(0.1f);
  EXPECT_EQ(view.Position(), 0);
  view.SetPosition(0.25f);
  EXPECT_FLOAT_EQ(RectOf(content).AnchoredPosition().x, -500);
  for (int i = 0; i <= 10; ++i) Frame({200.0f - 20 * i, 0}, true);
  EXPECT_NEAR(view.Position(), 0.35f, 0.01f) << "pulled to the left it shows what lies at the right";
  for (int i = 0; i < 60; ++i) Frame({0, 0}, true);
  Wait(1);
  EXPECT_NEAR(view.Position(), 0.35f, 0.01f) << "held still and let go, it isn't thrown";
  view.SetPosition(-0.1f);
  EXPECT_FLOAT_EQ(view.Position(), -0.1f);
  Wait(2);
  EXPECT_EQ(view.Position(), 0);
}

TEST_F(List, TellsWhateverMovesIt) {
  view.changed.Add({nobody, [this](float at) { story += std::to_string(static_cast<int>(at * 100 + 0.5f)) + " "; }});
  Wait(0.1f);
  EXPECT_EQ(TakeStory(), "");
  view.SetPosition(0.5f);
  Wait(0.1f);
  RectOf(content).SetAnchoredPosition({0, 0});
  Wait(0.1f);
  bar.SetValue(1);
  Wait(0.1f);
  EXPECT_EQ(TakeStory(), "50 0 100 ");
  events.Scroll({0, 1});
  Frame({0, 0}, false);
  events.Scroll({0, 1});
  Wait(1);
  EXPECT_NEAR(view.Position(), 1 - 120 / 1700.0f, 1e-3f) << "the wheel, once it is above the list";
}

TEST_F(Interface, ADropdownLaysOutItsOptions) {
  auto& dropdown = Make<Dropdown>("Dropdown", menu, {0, -400}, {300, 80});
  dropdown.options = {"Slow", "Normal", "Fast"};
  dropdown.changed.Add({nobody, [this](int value) { story += std::to_string(value) + " "; }});
  SceneObject& list = Box("List", dropdown.object(), {0, -200}, {300, 300});
  SceneObject& content = *NewObject("Content", &list);
  auto& rect = *content.Add<RectTransform>();
  rect.SetAnchors({{0, 1}, {1, 1}});
  rect.SetPivot({0.5f, 1});
  content.Add<StackLayout>();
  content.Add<FitContent>();
  Make<Toggle>("Row", content, {0, 0}, {300, 80});
  list.Add<ScrollView>()->content = &rect;
  list.SetActive(false);
  dropdown.list = &list;

  Click({0, -400});
  SceneObject* open = dropdown.object().Child(Dropdown::kListName);
  ASSERT_TRUE(open);
  EXPECT_FLOAT_EQ(RectOf(*open).Size().y, 240) << "no longer than it needs to be";
  EXPECT_GE(RectOf(*open).WorldCorners()[0].y, -5.001f) << "and wholly on screen";
  ScrollView& view = *open->Get<ScrollView>();
  ASSERT_EQ(view.content->object().Children().size(), 3u);
  Wait(0.5f);
  Click(view.content->object().Children()[2]->Position().xy() * 108);
  EXPECT_EQ(TakeStory(), "2 ");
  EXPECT_FALSE(dropdown.object().Child(Dropdown::kListName));
  dropdown.SetValueWithoutNotice(0);
  dropdown.SetValue(7);
  EXPECT_EQ(dropdown.Value(), 2) << "an option that isn't there is the last one";
}
}  // namespace
