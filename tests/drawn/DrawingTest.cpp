#include "engine/core/Log.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/Material.h"
#include "engine/render/Photograph.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/WipedSprite.h"
#include "game/behaviours/looks/Daylight.h"
#include "game/behaviours/looks/Dusk.h"
#include "game/behaviours/looks/Lamp.h"
#include "tests/TestFolder.h"
#include "tests/drawn/DrawnScene.h"

using Inside = Drawable::MaskInteraction;

TEST_F(DrawnScene, LayerThenOrderThenDepthThenTree) {
  SpriteRenderer& first = Square({}, kRed);
  SpriteRenderer& second = Square({}, kGreen);
  EXPECT_EQ(Seen({}), kGreen) << "the later in the tree is in front";
  for (int i = 0; i < 50; ++i) Square({3, 0}, i < 49 ? kRed : kBlue, i % 2);
  EXPECT_EQ(Seen({3, 0}), kBlue) << "among many of two orders, too";
  first.object().SetLocalPosition({0, 0, -2000});
  EXPECT_EQ(Seen({}), kRed) << "smaller z is in front, also behind the camera";
  second.sortingOrder = 1;
  EXPECT_EQ(Seen({}), kGreen) << "order beats z";
  first.sortingLayer = SortingLayer::Foreground;
  EXPECT_EQ(Seen({}), kRed) << "layer beats order";
  first.object().SetActive(false);
  EXPECT_EQ(Seen({}), kGreen);
  second.SetEnabled(false);
  EXPECT_EQ(Seen({}), kBlack);
}

TEST_F(DrawnScene, GroupIsDrawnAsOneThing) {
  SceneObject* outer = NewObject("Outer");
  outer->Add<SortingGroup>()->sortingOrder = 1;
  SceneObject* inner = NewObject("Inner", outer);
  inner->Add<SortingGroup>()->sortingOrder = 5;
  Square({}, kRed, -100, inner);
  Square({}, kBlue, 4, outer);
  Square({}, kGreen, 50);
  EXPECT_EQ(Seen({}), kGreen) << "orders inside a group say nothing outside it";
  outer->Get<SortingGroup>()->sortingOrder = 51;
  EXPECT_EQ(Seen({}), kRed) << "the inner group stands above its sibling whatever its members' orders are";
}

TEST_F(DrawnScene, MaskCutsItsRangeOfItsGroupOnly) {
  SceneObject* group = NewObject("Group");
  group->Add<SortingGroup>();
  SceneObject* opening = NewObject("Mask", group);
  opening->SetLocalPosition({0.5f, 0});
  SpriteMask& mask = *opening->Add<SpriteMask>();
  mask.sprite = MakeSquare();
  SpriteRenderer& cut = Square({}, kRed, 3, group);
  Square({0, 2}, kBlue).maskInteraction = Inside::VisibleInside;
  cut.maskInteraction = Inside::VisibleInside;
  Pixels shown = Draw();
  EXPECT_EQ(At(shown, {0.25f, 0}), kRed);
  EXPECT_EQ(At(shown, {-0.25f, 0}), kBlack) << "outside the mask";
  EXPECT_EQ(At(shown, {0.25f, 2}), kBlack) << "a mask in a group doesn't open anything outside it";

  cut.maskInteraction = Inside::VisibleOutside;
  shown = Draw();
  EXPECT_EQ(At(shown, {0.25f, 0}), kBlack);
  EXPECT_EQ(At(shown, {-0.25f, 0}), kRed);

  mask.hasRange = true;
  for (auto [back, front, seen] : {std::tuple{3, 4, kBlack}, {2, 3, kBlack}, {1, 2, kRed}}) {
    mask.backOrder = back, mask.frontOrder = front;
    EXPECT_EQ(Seen({0.25f, 0}), seen) << "order 3, cut from " << back << " to " << front;
  }
}

TEST_F(DrawnScene, MaskInMaskShowsWhatBothShow) {
  SceneObject* drawer = NewObject("Drawer");
  drawer->SetLocalPosition({0, 0.5f});
  SpriteMask& outer = *drawer->Add<SpriteMask>();
  outer.sprite = MakeSquare();
  outer.hasRange = true, outer.backOrder = outer.frontOrder = 7;
  SceneObject* box = NewObject("Box");
  box->Add<SortingGroup>()->sortingOrder = 7;
  SceneObject* opening = NewObject("Opening", box);
  opening->SetLocalPosition({0.5f, 0});
  opening->Add<SpriteMask>()->sprite = MakeSquare();
  Square({}, kRed, 0, box).maskInteraction = Inside::VisibleInside;
  Pixels shown = Draw();
  EXPECT_EQ(At(shown, {0.25f, 0.25f}), kRed);
  EXPECT_EQ(At(shown, {0.25f, -0.25f}), kBlack) << "cut by the drawer";
  EXPECT_EQ(At(shown, {-0.25f, 0.25f}), kBlack) << "cut by the box";
}

TEST_F(DrawnScene, AMaskInTheWorldLeavesTheInterfaceWhole) {
  NewObject("In the World")->Add<SpriteMask>()->sprite = MakeSquare();
  SceneObject* menu = NewObject("Menu");
  menu->Add<SortingGroup>()->sortingLayer = SortingLayer::Interface;
  SceneObject* opening = NewObject("Opening", menu);
  opening->SetLocalPosition({2, 0});
  opening->Add<SpriteMask>()->sprite = MakeSquare();
  Square({2, 0}, kRed, 0, menu).maskInteraction = Inside::VisibleInside;
  EXPECT_EQ(Seen({2, 0}), kRed);
}

TEST_F(DrawnScene, FlipsTurnAboutThePivotAndTilesRepeat) {
  Pixels half(64, 64);  // ink on the left half
  for (int y = 0; y < 64; ++y) std::fill_n(&half.At(0, y), 32, 0xffffffff);
  auto sprite = std::make_shared<Sprite>("half", half);
  sprite->pixelsPerUnit = 64, sprite->pivot = {0, 0.5f};
  SpriteRenderer& shown = Square({}, kRed);
  shown.sprite = sprite;
  EXPECT_EQ(Seen({0.25f, 0}), kRed);
  shown.flipX = true;
  EXPECT_EQ(Seen({-0.25f, 0}), kRed);
  EXPECT_EQ(shown.WorldBounds().centre, Vec3(-0.5f, 0));
  shown.flipX = false;
  shown.drawMode = DrawMode::Tiled, shown.size = {3, 1};
  Pixels seen = Draw();
  for (float x : {0.25f, 1.25f, 2.25f}) EXPECT_EQ(At(seen, {x, 0}), kRed);
  for (float x : {0.75f, 1.75f, 2.75f}) EXPECT_EQ(At(seen, {x, 0}), kBlack);
  shown.drawMode = DrawMode::Sliced;
  EXPECT_EQ(Seen({1.25f, 0}), kRed) << "stretched";
  shown.drawMode = DrawMode::Endless, shown.size = {1.5f, 1}, shown.offset = {-0.75f, 0};
  seen = Draw();
  for (float x : {0.1f, 0.85f, 1.15f}) EXPECT_EQ(At(seen, {x, 0}), kRed) << x;
  for (float x : {0.3f, 0.7f, 1.3f, 1.6f}) EXPECT_EQ(At(seen, {x, 0}), kBlack) << x;
}

TEST_F(DrawnScene, MaterialsAreSharedUntilSomebodyTakesACopy) {
  SpriteRenderer &one = Square({}, {1, 1, 1}), &two = Square({2, 0}, {1, 1, 1});
  static const Shader shader("Tinted", "uniform vec4 _Color;", "return texture(_MainTex, spot) * _Color;");
  one.material = two.material = std::make_shared<Material>(shader);
  one.material->Set("_Color", kGreen);
  Pixels seen = Draw();
  EXPECT_EQ(At(seen, {}), kGreen);
  EXPECT_EQ(At(seen, {2, 0}), kGreen);
  two.OwnMaterial().Set("_Color", kBlue);
  SceneObject* copy = Instantiate(two.object());
  copy->SetLocalPosition({4, 0});
  copy->Get<SpriteRenderer>()->OwnMaterial().Set("_Color", kRed);
  seen = Draw();
  EXPECT_EQ(At(seen, {}), kGreen);
  EXPECT_EQ(At(seen, {2, 0}), kBlue);
  EXPECT_EQ(At(seen, {4, 0}), kRed) << "a copied object has one of its own, too";
  EXPECT_TRUE(one.material->Has("_Color"));
  EXPECT_FALSE(one.material->Has("_Col"));
}

TEST_F(DrawnScene, WhatIsMissingOrDamagedIsSeenAndReportedOnce) {
  LogCatcher log;
  static const Shader broken("Broken", "", "return nonsense;");
  SpriteRenderer& shown = Square({}, {1, 1, 1});
  shown.material = std::make_shared<Material>(broken);
  SpriteRenderer& alsoCut = Square({6, 0}, {1, 1, 1});
  alsoCut.material = shown.material, alsoCut.maskInteraction = Inside::VisibleOutside;
  Square({2, 0}, {1, 1, 1}).sprite = GetAsset<Sprite>("no such picture");
  GetAsset<Sprite>("no such picture");
  GetAsset<Sprite>("star");  // with the first one, the settings of all are read

  TestFolder folder;
  Pixels(144, 144, 0xffffffff).SavePng(folder.path + "/torn.png");
  std::filesystem::resize_file(folder.path + "/torn.png", 40);
  const std::string pictures = std::exchange(AssetLibrary<Sprite>::folder, folder.path);
  const Asset<Sprite> torn = Square({4, 0}, {1, 1, 1}).sprite = GetAsset<Sprite>("torn");
  AssetLibrary<Sprite>::folder = pictures;
  torn->Outlines();
  Draw();
  Pixels seen = Draw();
  ASSERT_EQ(log.errors.size(), 3u);
  EXPECT_EQ(log.errors[0], "no picture \"no such picture\"");
  EXPECT_NE(log.errors[1].find("torn.png"), std::string::npos) << log.errors[1];
  EXPECT_TRUE(log.errors[2].starts_with("shader Broken: ")) << log.errors[2];
  auto count = [&](Vec2 middle, Color wanted) {
    int found = 0;
    for (float x = -0.4f; x < 0.4f; x += 0.05f) found += At(seen, middle + Vec2{x, 0.1f}) == wanted;
    return found;
  };
  EXPECT_GT(count({}, {1, 0, 1}), 3);
  EXPECT_GT(count({2, 0}, {1, 0, 1}), 3);
  EXPECT_GT(count({4, 0}, {1, 0, 1}), 3);
  EXPECT_GT(count({6, 0}, {1, 0, 1}), 3);
}

TEST_F(DrawnScene, LampsLightWhatLiesInTheDuskButNotBlack) {
  const float paint = 0.5f;
  camera.background = {paint, paint, paint};
  Square({1, 0}, kBlack);
  auto& dusk = *NewObject("Dusk")->Add<Dusk>();
  dusk.grain = MakeSquare();
  dusk.material = Material::Find("evening");
  dusk.sortingLayer = SortingLayer::Foreground;
  const float dark = Seen({}).r;
  EXPECT_LT(dark, paint);
  std::vector<Lamp*> lamps;
  for (int i = 0; i < 7; ++i) {
    lamps.push_back(NewObject("Lamp")->Add<Lamp>());
    lamps[i]->reach = 0.9f;
    lamps[i]->object().SetLocalPosition({i * 2 - 6.0f, 0});
  }
  Pixels shown = Draw();
  for (const Lamp* lamp : lamps) EXPECT_GT(At(shown, lamp->object().Position().xy() + Vec2{0, 0.1f}).r, paint);
  EXPECT_EQ(At(shown, {1, 0}), kBlack);
  EXPECT_NEAR(At(shown, {5, 0}).r, dark, 0.01f) << "between two of them";
  EXPECT_NEAR(At(shown, {0, 1}).r, dark, 0.01f) << "beyond their reach";

  // Two that hardly reach a place light it together.
  lamps[0]->reach = lamps[1]->reach = 1.08f;
  EXPECT_GT(Seen({-5, 0}).r, dark + 0.02f);
  lamps[1]->SetEnabled(false);
  EXPECT_LT(Seen({-5, 0}).r, dark + 0.02f);
}

// What is full of light is drawn without its picture, and must look as if it weren't.
TEST_F(DrawnScene, DaylightMultipliesWhereItsPictureHasInk) {
  const float paint = 0.5f;
  camera.background = {paint, paint, paint};
  Square({-0.25f, -0.5f}, kBlack).object().SetLocalScale({0.1f, 0.1f});
  Pixels pane(128, 128);  // with a bar across its middle, and half as bright at the right
  for (int y = 0; y < 128; ++y)
    for (int x = 0; x < 128; ++x) pane.At(x, y) = std::abs(y - 64) < 8 ? 0 : x < 96 ? 0xffffffff : 0x80808080;
  auto& light = *NewObject("Light")->Add<Daylight>();
  light.sprite = std::make_shared<Sprite>("pane", pane);
  light.material = std::make_shared<Material>(*Shader::Find("Sunlight"));
  light.material->Set("_Light", Color{1.2f, 1, 0.8f});
  light.sortingLayer = SortingLayer::Foreground;
  light.object().SetLocalScale({144 / 64.0f, 144 / 64.0f});  // two units
  const Pixels shown = Draw();
  auto isLit = [&](Vec2 at, float part) {
    const Color seen = At(shown, at);
    EXPECT_NEAR(seen.r, paint * (1 + 0.2f * part), 0.01f) << at.x << ", " << at.y;
    EXPECT_NEAR(seen.b, paint * (1 - 0.2f * part), 0.01f) << at.x << ", " << at.y;
  };
  for (Vec2 at : {Vec2{-0.5f, 0.5f}, {-0.9f, -0.3f}, {0.4f, 0.2f}, {0.2f, 0.9f}}) isLit(at, 1);
  isLit({0.75f, 0.5f}, 0.5f);
  for (Vec2 at : {Vec2{-0.5f, 0}, {1.2f, 0.5f}, {0, 1.2f}}) isLit(at, 0);
  EXPECT_EQ(At(shown, {-0.25f, -0.5f}), kBlack);
}

// Small ones share a texture, large ones have their own.
TEST_F(DrawnScene, WhatIsWipedAwayIsGoneInTheNextFrame) {
  for (int size : {200, 1100}) {
    SCOPED_TRACE(size);
    WipedSprite dirt(Sprite("dirt", Pixels(size, size, 0xff0000ff)));
    auto& picture = *NewObject("Window")->Add<SpriteRenderer>();
    picture.sprite = dirt.Shown();
    const float units = static_cast<float>(size) / 144;
    picture.object().SetLocalScale({4 / units, 4 / units});  // drawn by one of the smaller copies
    EXPECT_EQ(Seen({}), kRed);
    const float middle = static_cast<float>(size) / 2;
    dirt.Wipe({0, middle}, {2 * middle, middle}, middle / 4);
    const Pixels shown = Draw();
    for (float x : {-1.9f, -0.4f, 0.0f, 1.3f, 1.9f}) {
      EXPECT_EQ(At(shown, {x, 0}), kBlack) << x;
      EXPECT_EQ(At(shown, {x, 0.5f}), kRed) << x;
      EXPECT_EQ(At(shown, {x, -0.5f}), kRed) << x;
    }
    dirt.Restore();
    EXPECT_EQ(Seen({}), kRed);
    dirt.Clear();
    EXPECT_EQ(Seen({1.99f, 1.99f}), kBlack);
    DestroyNow(&picture.object());
  }
}

TEST_F(DrawnScene, ACameraHidesLayers) {
  SpriteRenderer& level = Square({}, kRed);
  SpriteRenderer& menu = Square({2, 0}, kGreen, 0, &level.object());
  menu.object().SetLayer("UI");
  camera.visibleLayers = LayerMask::Of({"UI"});
  camera.background = kBlue;
  Pixels seen = Draw();
  EXPECT_EQ(At(seen, {}), kBlue);
  EXPECT_EQ(At(seen, {2, 0}), kGreen) << "each object by its own layer";
}

TEST_F(DrawnScene, LinesHaveTheirWidthAlsoRoundCorners) {
  LineRenderer& line = *NewObject("Line")->Add<LineRenderer>();
  line.points = {{-2, 0}, {2, 0}, {2, 2}};
  line.startWidth = line.endWidth = 0.4f;
  line.color = kRed;
  Pixels seen = Draw();
  for (Vec2 inside : {Vec2{0, 0.15f}, {0, -0.15f}, {2.12f, -0.12f}, {1.85f, 1}, {-2.15f, 0}})
    EXPECT_EQ(At(seen, inside), kRed);
  for (Vec2 outside : {Vec2{0, 0.25f}, {0, -0.25f}, {2.3f, -0.3f}, {1.75f, 1}, {-2.25f, 0}})
    EXPECT_EQ(At(seen, outside), kBlack);
  EXPECT_EQ(line.WorldBounds().Flat().max.y, 2.2f);
}

// Four units of a line, and then one across.
TEST_F(DrawnScene, APictureBendsAlongALine) {
  Pixels picture(64, 32, 0xff0000ff);  // red, and its last quarter blue; nothing above
  for (int y = 0; y < 32; ++y) std::fill_n(&picture.At(48, y), 16, 0xffff0000);
  for (int y = 0; y < 8; ++y) std::fill_n(&picture.At(0, y), 64, 0);
  LineRenderer& line = *NewObject("Cord")->Add<LineRenderer>();
  line.points = {{-2, 0}, {-0.1f, 0}, {2, 0}, {2, 1}};
  line.startWidth = line.endWidth = 0.5f;
  line.sprite = std::make_shared<Sprite>("cord", picture);
  Pixels seen = Draw();
  for (float x : {-1.9f, -1.4f, -0.9f, 1.1f}) EXPECT_EQ(At(seen, {x, 0}), kRed) << x;
  for (float x : {-1.1f, -0.1f, 0.9f}) EXPECT_EQ(At(seen, {x, 0}), kBlue) << x;
  EXPECT_EQ(At(seen, {0.3f, 0.2f}), kBlack);
  EXPECT_EQ(At(seen, {0.3f, -0.2f}), kRed);
  EXPECT_EQ(At(seen, {2, 0.9f}), kBlue);

  line.repeats = 1;
  seen = Draw();
  for (float x : {-1.9f, 0.0f, 1.6f}) EXPECT_EQ(At(seen, {x, 0}), kRed) << x;
  EXPECT_EQ(At(seen, {2, 0.3f}), kBlue);
  line.repeats = 0.7f;  // like a stem that still grows
  EXPECT_EQ(Seen({2, 0.9f}), kRed);
}

TEST_F(DrawnScene, AShaderReadsASecondPicture) {
  static const Shader shader("Dyed", "uniform sampler2D _Dye;", R"(
      return tint * texture(_MainTex, spot) * texture(_Dye, inPicture) * float(inPicture.x < 0.9);)");
  Pixels dye(2, 2, 0xff0000ff);
  dye.At(1, 0) = 0xff00ff00;  // upper right
  SpriteRenderer& shown = Square({}, {1, 1, 1});
  shown.material = std::make_shared<Material>(shader);
  Square({2, 0}, kBlue).material = shown.material;  // one of those that share it is drawn along with it
  shown.material->Set("_Dye", std::make_shared<const Sprite>("dye", dye));
  Pixels seen = Draw();
  EXPECT_EQ(At(seen, {-0.4f, 0.4f}), kRed);
  EXPECT_EQ(At(seen, {0.35f, 0.4f}), kGreen);
  EXPECT_EQ(At(seen, {0.35f, -0.4f}), kRed);
  EXPECT_EQ(At(seen, {0.45f, 0.4f}), kBlack);
  shown.material->Set("_Dye", MakeSquare());
  seen = Draw();
  EXPECT_EQ(At(seen, {}), (Color{1, 1, 1}));
  EXPECT_EQ(At(seen, {2, 0}), kBlue);
}

TEST_F(DrawnScene, APhotographShowsATreeAsItWas) {
  SceneObject* tree = NewObject("Tree");
  tree->SetLocalPosition({30, 0});  // far off the screen
  Square({}, kRed, 1, tree);
  SpriteRenderer& behind = Square({0.5f, 0}, kGreen, 0, tree);
  Square({30.25f, 0.25f}, kBlue, 5);  // not in it
  NewObject("Mask", tree)->Add<SpriteMask>()->sprite = MakeSquare();
  behind.maskInteraction = Inside::VisibleOutside;
  auto& shown = *NewObject("Paper")->Add<SpriteRenderer>();
  shown.sprite = Photograph(*tree, {{29, -1}, {31, 0.25f}});
  EXPECT_EQ(shown.sprite->Units(), Vec2(2, 1.25f));
  DestroyNow(tree);
  camera.background = kBlue;
  for (int frame = 0; frame < 2; ++frame) {
    const Pixels seen = Draw();
    EXPECT_EQ(At(seen, {0.25f, 0.5f}), kRed);
    EXPECT_EQ(At(seen, {0.75f, 0.5f}), kGreen);
    EXPECT_EQ(At(seen, {0.75f, -0.5f}), kBlue) << "where nothing was, one looks through";
  }
}
