#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/cleaning/CleanableObject.h"
#include "game/mechanics/cleaning/CleanablesController.h"
#include "game/menus/widgets/CleanableSurfaceUI.h"
#include "game/menus/widgets/DragObjectUI.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

constexpr float kPane = 4;  // units across

Asset<Sprite> Steam() {
  auto steam = std::make_shared<Sprite>("steam", Pixels(256, 256, 0xffffffff));
  steam->pixelsPerUnit = 256 / kPane;
  return steam;
}

// A sponge, and two panes side by side.
struct Panes : Tray {
  CleanablesController& cleaning = *tray->Add<CleanablesController>();
  std::vector<CleanableSurface*> panes;

  void SetUp() override {
    DestroyNow(&*puzzle);
    DragObject& sponge = *Box("Sponge", {0, -4}, {0.8f, 0.8f}, "Object", *tray).object().Add<DragObject>();
    sponge.allowReplacement = true;
    cleaning.cleaningObjects = {&sponge};
    for (float x : {-2.5f, 2.5f}) {
      SceneObject& pane = Box(x < 0 ? "Left" : "Right", {x, 0}, {kPane, kPane}, "Ignore Raycast", *tray).object();
      auto& picture = *pane.Add<SpriteRenderer>();
      picture.sprite = Steam();
      auto& surface = *pane.Add<CleanableSurface>();
      surface.SpriteRenderer = &picture;
      surface.WipeObject = &sponge.object();
      cleaning.cleanableObjects.push_back(pane.Add<CleanableObject>());
      panes.push_back(&surface);
    }
  }

  void WipeAll(float middle) {  // up and down
    for (float x = middle - 1.8f; x <= middle + 1.8f; x += 0.6f)
      for (float y : {-2.0f, 2.0f}) Carry({x, y});
  }
  int CoverAt(int pane, Vec2 at) {
    const Pixels now = panes[pane]->SpriteRenderer->sprite->Read();
    const Vec2 pixel = panes[pane]->PixelAt(at);
    return static_cast<int>(now.At(static_cast<int>(pixel.x), now.height - 1 - static_cast<int>(pixel.y)) >> 24);
  }
};

TEST_F(Panes, AreSolvedOnceBothAreCleanAndTheSpongeIsLetGo) {
  Begin();
  Take("Sponge");
  WipeAll(-2.5f);
  EXPECT_TRUE(panes[0]->IsCleaned());
  EXPECT_FALSE(panes[1]->IsCleaned());
  Drop();
  EXPECT_TRUE(cleaning.cleanableObjects[0]->Placed());
  EXPECT_FALSE(cleaning.IsSolved);
  Take("Sponge");
  WipeAll(2.5f);
  EXPECT_FALSE(cleaning.IsSolved) << "while it is held";
  Drop();
  EXPECT_TRUE(cleaning.IsSolved);
}

TEST_F(Panes, LoseTheirDirtAlongTheWholeWayHoweverFastTheHandIs) {
  Begin();
  Take("Sponge");
  Carry({-6, 1});
  Carry({-3, 1});  // in one frame
  Carry({6, 1});
  for (float x : {-4.0f, -2.5f, -0.6f, 0.6f, 2.5f, 4.0f}) EXPECT_EQ(CoverAt(x > 0, {x, 1}), 0) << x;
  EXPECT_EQ(CoverAt(0, {-2.5f, -1}), 255);

  Release();
  Take("Sponge");
  Carry({6, -1});
  Release();
  hand.MoveMouse(OnScreen({-2.5f, -1}));  // empty
  Frames(3);
  EXPECT_EQ(CoverAt(0, {-2.5f, -1}), 255) << "only what is held wipes";
}

TEST_F(Panes, AreClearedBehindTheThresholdAndSayThatTheyAreClean) {
  panes[0]->CleanThreshold = 0.3f;
  Begin();
  int said = 0;
  OnEvent<GameEvent_SurfaceCleaned> listener([&](GameEventData& data) { said += data.CleanableSurface == panes[0]; });
  Take("Sponge");
  for (float x : {-4.0f, -3.2f, -2.4f})
    for (float y : {-2.0f, 2.0f}) Carry({x, y});
  Until("the rest has faded", [&] { return panes[0]->SurfaceDetails->CleanNormal == 1; }, 1);
  EXPECT_EQ(CoverAt(0, {-0.6f, 0}), 0);
  const int before = said;
  Frames(2);
  EXPECT_EQ(said, before + 2) << "in each frame";

  panes[0]->ResetDirt();
  EXPECT_FALSE(panes[0]->IsCleaned());
  EXPECT_EQ(CoverAt(0, {-0.6f, 0}), 255);
}

TEST_F(Panes, AreCleanAfterASingleStrokeThatIsWideEnough) {
  panes[0]->WipeSize = 2000;
  Begin();
  Take("Sponge");
  Carry({-2.5f, 0});
  EXPECT_EQ(panes[0]->SurfaceDetails->CleanNormal, 1);
}

TEST_F(Panes, LetTheSpongeFallOutOfViewHoweverItFallsElse) {
  Box("Sill", {0, -5}, {30, 1}, "Surface", *tray);
  DragObjectBase& sponge = *cleaning.cleaningObjects[0];
  sponge.dropType = DragObjectBase::DropType::Bounce;
  cleaning.removeWipesOnSolved = true;
  for (CleanableSurface* pane : panes) pane->WipeSize = 2000;
  Begin();
  Take("Sponge");
  for (float x : {-2.5f, 2.5f}) Carry({x, 0});
  Release();
  EXPECT_TRUE(cleaning.IsSolved);
  for (float last = At("Sponge").y; last > -6; last = At("Sponge").y) {
    Frames(1);
    ASSERT_LT(At("Sponge").y, last);
  }
}

TEST_F(Panes, CanAlsoBePartOfAMenu) {
  SceneObject& menu = *NewObject("Menu");
  menu.Add<RectTransform>();
  menu.Add<Canvas>();
  auto add = [&](const char* name, Vec2 at) -> SceneObject& {
    SceneObject& element = *NewObject(name, &menu);
    element.Add<RectTransform>()->SetAnchoredPosition(at);
    return element;
  };
  SceneObject &page = add("Page", {0, 0}), &eraser = add("Eraser", {-300, 0});
  page.SetActive(false);
  page.Get<RectTransform>()->SetSizeDelta({400, 400});
  page.Add<BoxCollider>()->SetSize({400, 400});
  auto& picture = *page.Add<Image>();
  picture.sprite = Steam();
  auto& scribble = *page.Add<CleanableSurfaceUI>();
  scribble.displayedSurface = &picture;
  scribble.WipeObject = &eraser;
  eraser.Add<DragObjectUI>();
  page.SetActive(true);
  Frames(2);

  auto point = [&](Vec2 at) {
    hand.MoveMouse(OnScreen(at * (1 / Canvas::kPixelsPerUnit)));
    Frames(2);
  };
  point({-300, 0});
  hand.PressMouse();
  Frames();
  cursor().interactedObj = &eraser;
  GameEventManager::AddGameEvent<GameEvent_MenuItemGrabbed>({.MenuItem = eraser.Get<RectTransform>()});
  for (float x : {-100.0f, 0.0f, 100.0f}) point({x, 0});
  Release();
  point({0, 150});
  const Pixels now = picture.sprite->Read();
  EXPECT_EQ(now.At(128, 128) >> 24, 0u);
  EXPECT_EQ(now.At(128, 128 - 26) >> 24, 0u) << "50 pixels of the canvas are 32 of the picture";
  EXPECT_EQ(now.At(128, 128 - 36) >> 24, 255u);
  EXPECT_EQ(now.At(128, 32) >> 24, 255u);
  DestroyNow(&menu);
}

}  // namespace
