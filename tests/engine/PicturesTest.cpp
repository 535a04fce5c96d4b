// Pictures, cameras and text as far as they need no window.
#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/PictureReader.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/text/Fonts.h"
#include "engine/text/TextLayout.h"
#include "tests/TestFolder.h"

TEST(Pictures, SizeBoundsAndBordersAreKnownAtOnce) {
  World world;
  Content content(CONTENT);
  LogCatcher log;
  Asset<Sprite> button = GetAsset<Sprite>("ui_button");
  EXPECT_EQ(button, GetAsset<Sprite>("ui_button"));
  EXPECT_EQ(button->size, Vec2(519, 173));
  EXPECT_FLOAT_EQ(button->border.left, 48 * 1.44f);
  SceneObject* object = NewObject("Button", &world.Shelf());
  object->SetLocalPosition({1, 2, 3});
  object->SetLocalScale({2, 1, 1});
  auto& shown = *object->Add<SpriteRenderer>();
  shown.sprite = button;
  EXPECT_EQ(shown.WorldBounds().Size(), Vec3(2 * 519 / 144.0f, 173 / 144.0f, 0)) << "also on a template";
  EXPECT_EQ(shown.WorldBounds().centre, Vec3(1, 2, 3));
  shown.drawMode = DrawMode::Sliced, shown.size = {4, 1};
  object->SetLocalRotation(90);
  EXPECT_EQ(shown.WorldBounds().Size(), Vec3(1, 8, 0));
  EXPECT_TRUE(log.errors.empty());
}

TEST(Pictures, ContentNamesThemAndTheirMaterials) {
  World world;
  TestFolder folder;
  folder.Write("scene.json", R"({ "name": "A", "children": [
    { "name": "B", "SpriteRenderer": { "sprite": "star", "material": "wobble", "sortingLayer": "Object" } },
    { "name": "C", "SpriteRenderer": { "sprite": "stra", "material": "wobble" } },
    { "name": "D", "SpriteRenderer": { "material": "wooble" } } ] })");
  Content content(folder.path);
  LogCatcher log;
  auto shown = content.LoadScene("scene")->AllInChildren<SpriteRenderer>();
  EXPECT_EQ(shown[0]->sprite, GetAsset<Sprite>("star"));
  EXPECT_EQ(shown[0]->material, shown[1]->material);
  EXPECT_EQ(shown[0]->material->Get<float>("_NoiseScale"), 1.5f);
  EXPECT_TRUE(shown[1]->sprite && shown[2]->material) << "something to see in their place";
  EXPECT_EQ(log.errors,
            (std::vector<std::string>{
                "scene.json:3: A > SpriteRenderer \"C\" > sprite: no picture \"stra\"; did you mean \"star\"?",
                "scene.json:4: A > SpriteRenderer \"D\" > material: no material \"wooble\"; did you mean "
                "\"wobble\"?"}));
}

TEST(Pictures, ADrawingSaysWhatElseThereIsToKnow) {
  const TestFolder folder;
  Content content(folder.path);
  LogCatcher log;
  struct Case {
    const char *name, *says;
    Vec2 pivot;
    float scale, left, top;
    const char* error = "";
  };
  const std::vector<Case> cases = {
      {"plain", "", {0.5f, 0.5f}, 1, 0, 0},
      {"lid", "data-pivot=\"20 10\"", {0.1f, 0.9f}, 1, 0, 0},
      {"arm", "viewBox=\"-100 -80 200 100\" data-pivot=\"-50 -5\" data-scale=\"2\"", {0.25f, 0.25f}, 2, 0, 0},
      {"row", "data-border=\"30 0\"", {0.5f, 0.5f}, 1, 43.2f, 0},
      {"card", "data-border=\"10 20 30 40\"", {0.5f, 0.5f}, 1, 14.4f, 57.6f},
      {"typo", "data-pivto=\"20 10\"", {0.5f, 0.5f}, 1, 0, 0, "no setting \"pivto\"; did you mean \"pivot\"?"},
      {"half", "data-pivot=\"left 10\"", {0.5f, 0.5f}, 1, 0, 0, "expected"},
      {"odd", "data-border=\"1 2 3\"", {0.5f, 0.5f}, 1, 0, 0, "a border has 2 or 4 numbers"},
  };
  std::string drawings;
  for (const Case& c : cases) {
    const std::string drawing = std::string("content/levels/desk/pictures/") + c.name + ".svg";
    folder.Write(drawing, std::string("<svg width=\"200\" height=\"100\" ") + c.says + "><path/>\n</svg>\n");
    drawings += folder.path + "/" + drawing + "\n";
    std::filesystem::create_directories(folder.path + "/levels/desk");
    Pixels(288, 144).SavePng(folder.path + "/levels/desk/" + c.name + ".png");
  }
  folder.Write("drawings.txt", drawings);
  const std::string script = CONTENT + std::string("/pictures/described.awk");
  ASSERT_EQ(std::system(("cd " + folder.path + " && awk -f " + script + " drawings.txt > described.json").c_str()), 0);
  const std::string pictures = std::exchange(AssetLibrary<Sprite>::folder, folder.path);
  for (const Case& c : cases) {
    const Asset<Sprite> sprite = GetAsset<Sprite>(std::string("levels/desk/") + c.name);
    EXPECT_NEAR(sprite->pivot.x, c.pivot.x, 1e-4f) << c.name;
    EXPECT_NEAR(sprite->pivot.y, c.pivot.y, 1e-4f) << c.name;
    EXPECT_EQ(sprite->pixelsPerUnit, 144 / c.scale) << c.name;
    EXPECT_FLOAT_EQ(sprite->border.left, c.left) << c.name;
    EXPECT_FLOAT_EQ(sprite->border.top, c.top) << c.name;
    if (!*c.error) continue;
    const std::string place = std::string("levels/desk/pictures/") + c.name + ".svg:1: " + c.name;
    EXPECT_TRUE(std::ranges::any_of(log.errors, [&](const std::string& error) {
      return error.starts_with(place) && error.find(c.error) != error.npos;
    })) << c.name;
  }
  EXPECT_EQ(log.errors.size(), 3u);
  AssetLibrary<Sprite>::folder = pictures;
}

// Each drawing is looked at in the middle of its left and of its right half.
TEST(Pictures, AreDrawnAsTheirSvgSays) {
  constexpr std::uint32_t nothing = 0, red = 0xff0000ff, blue = 0xffff0000, white = 0xffffffff, faded = 0x80000080;
  struct Case {
    const char *name, *drawing;
    std::uint32_t left, right;
    const char* inks = "";
  };
  const std::vector<Case> cases = {
      {"ink", "<path class='tomato' d='M0,0 H50 V100 H0Z'/>", red, nothing},
      {"inks", "<path class='tomato' d='M0,0 h50 v100 h-50Z'/>", blue, nothing, "inks.css"},
      {"own", "<path class='tomato' style='fill:#fff' fill='#000' d='M0,0 H100 V100 H0Z'/>", white, white},
      {"use", "<g class='tomato'><use href='#left' x='50'/></g>", nothing, red},
      {"turn", "<use href='#left' class='tomato' transform='rotate(180 50 50)'/>", nothing, red},
      {"fade", "<g opacity='.5' class='tomato'><use href='#left'/><use href='#left'/></g>", faded, nothing},
      {"clip", "<clipPath id='c'><use href='#left'/></clipPath><g clip-path='url(#c)'><use href='#all'/></g>", red,
       nothing},
      {"mask", "<mask id='m'><use href='#left' fill='#fff'/></mask><use href='#all' mask='url(#m)'/>", red, nothing},
      {"pattern",
       "<pattern id='p' width='100' height='9'><use href='#left' class='tomato'/></pattern>"
       "<path fill='url(#p)' d='M0,0 H100 V100 H0Z'/>",
       red, nothing},
      {"filter",
       "<filter id='f' x='0' y='0' width='1' height='1'><feOffset dx='50' result='moved'/>"
       "<feMerge><feMergeNode in='moved'/></feMerge></filter>"
       "<g filter='url(#f)'><path fill='none' d='M0,0 H100 V100'/><use href='#left' class='tomato'/></g>",
       nothing, red}};
  const TestFolder folder;
  folder.Write("pictures/kit.svg",
               "<svg><style>.tomato{fill:#f00}</style><defs><path id='left' d='M0,0 H50 V100 H0Z'/>"
               "<path id='all' class='tomato' d='M0,0 H100 V100 H0Z'/></defs></svg>");
  folder.Write("inks.css", ".tomato{fill:#00f!important}");
  auto draw = [&](const std::string& name, const std::string& drawing, const std::string& inks) {
    folder.Write("levels/desk/pictures/" + name + ".svg",
                 "<svg width='100' height='100'><xi:include href='kit.svg'/>" + drawing + "</svg>");
    const std::string program = PICTURES + std::string("/../draw");
    return std::system(("cd " + folder.path + " && " + program + " levels/desk/pictures/" + name + ".svg " + name +
                        ".png " + inks + " 2>" + name + ".log")
                           .c_str());
  };
  for (const Case& c : cases) {
    ASSERT_EQ(draw(c.name, c.drawing, c.inks), 0) << c.name;
    const Pixels picture = Pixels::Load(folder.path + "/" + c.name + ".png");
    ASSERT_EQ(picture.width, 144);
    EXPECT_EQ(picture.At(36, 72), c.left) << c.name;
    EXPECT_EQ(picture.At(108, 72), c.right) << c.name;
  }
  for (const char* unknown : {"<marquee/>", "<use href='#right'/>", "<path d='M0,0 X'/>", "<g>"}) {
    EXPECT_NE(draw("unknown", unknown, ""), 0) << unknown;
  }
}

TEST(Pictures, ADamagedHeaderGivesAStandIn) {
  TestFolder folder;
  Content content(CONTENT);
  LogCatcher log;
  const std::string pictures = std::exchange(AssetLibrary<Sprite>::folder, folder.path);
  constexpr int width = 16, height = 20;  // where their highest bytes are
  struct Case {
    int at;
    char byte;
  };
  for (Case c : {Case{width, '\x7F'}, {height, '\xFF'}, {width + 1, 1}, {height + 3, 0}}) {
    const std::string name = std::to_string(c.at);
    Pixels(8, 8, 0xffffffff).SavePng(folder.path + "/" + name + ".png");
    std::fstream file(folder.path + "/" + name + ".png", std::ios::in | std::ios::out | std::ios::binary);
    file.seekp(c.at).put(c.byte);
    file.close();
    const Picture picture(GetAsset<Sprite>(name));
    EXPECT_EQ(picture.sprite->size, Vec2(144, 144)) << name;
  }
  EXPECT_EQ(log.errors.size(), 4u);
  AssetLibrary<Sprite>::folder = pictures;
}

TEST(Pictures, ThatClaimMoreThanTheirFileHoldsAreRefusedAtOnce) {
  TestFolder folder;
  const std::string name = folder.path + "/cut.png";
  Pixels(8, 8).SavePng(name);
  constexpr int afterHeader = 33;
  std::fstream(name, std::ios::in | std::ios::out | std::ios::binary).seekp(afterHeader) << "\x7F\xFF\xFF\xFFtEXt";
  EXPECT_THROW(Pixels::Load(name), std::runtime_error);
}

TEST(Pictures, OutlinesFollowTheInk) {
  Content content(CONTENT);
  Pixels frame(100, 60);  // with a hole, and a speck beside it
  for (int y = 10; y < 50; ++y)
    for (int x = 20; x < 80; ++x) frame.At(x, y) = x >= 30 && x < 70 && y >= 20 && y < 40 ? 0 : 0xffffffff;
  frame.At(5, 5) = 0xffffffff;
  auto sprite = std::make_shared<Sprite>("frame", frame);
  sprite->pixelsPerUnit = 20;
  auto area = [](const std::vector<Vec2>& line) {
    float twice = 0;
    for (std::size_t i = 0; i < line.size(); ++i) twice += Vec2::Cross(line[i], line[(i + 1) % line.size()]);
    return twice / 2;
  };
  ASSERT_EQ(sprite->Outlines().size(), 2u);
  EXPECT_EQ(sprite->Outlines()[0].size(), 4u);
  EXPECT_FLOAT_EQ(area(sprite->Outlines()[0]), 3 * 2);
  EXPECT_FLOAT_EQ(area(sprite->Outlines()[1]), -2 * 1);

  Asset<Sprite> cat = GetAsset<Sprite>("cat_sit");
  ASSERT_EQ(cat->Outlines().size(), 1u);
  EXPECT_LT(cat->Outlines()[0].size(), 80u);
  EXPECT_GT(area(cat->Outlines()[0]), 4);
}

TEST(Pictures, AreDrawnWithinALineThatNeverCrossesItself) {
  Pixels lid(300, 100);  // slanted sides that meet in a point on the left and on the right
  for (int y = 0; y < 80; ++y)
    for (int inset = 10 + std::abs(y - 60), x = inset; x < 300 - inset; ++x) lid.At(x, y + 10) = ~0u;
  const Picture picture(std::make_shared<Sprite>("lid", std::move(lid)));
  const std::vector<Vec2>& line = picture.outline;
  ASSERT_EQ(line.size(), 8u);
  for (std::size_t i = 0; i < 8; ++i) {
    const Vec2 side = line[(i + 1) % 8] - line[i], next = line[(i + 2) % 8] - line[(i + 1) % 8];
    EXPECT_GE(Vec2::Cross(side, next), 0) << "at corner " << i + 1;
    EXPECT_GE(Vec2::Dot(side, next), 0) << "at corner " << i + 1;
  }
}

TEST(View, IsWholeOnEveryScreen) {
  World world;
  EXPECT_EQ(Camera::Main(), nullptr);
  SceneObject* object = NewObject("Camera");
  object->SetLocalPosition({1, 2, -1000});
  Camera& camera = *object->Add<Camera>();
  ASSERT_EQ(Camera::Main(), &camera);
  for (Vec2 screen : {Vec2{2400, 1080}, {1440, 1080}, {2560, 1440}, {1920, 1080}}) {
    Camera::screen = screen;
    for (Vec2 corner : {Vec2{-7.88f, -3}, {9.88f, 7}}) {
      const Vec2 pixel = camera.WorldToScreen(corner);
      EXPECT_TRUE((Rect{{0, 0}, screen}.Contains(pixel))) << screen.x << " x " << screen.y;
      EXPECT_LT(Length(camera.ScreenToWorld(pixel) - corner), 1e-4f);
    }
  }
  EXPECT_EQ(camera.ScreenToWorld({0, 0}), Vec2(1 - 80 / 9.0f, -3)) << "pixels count from the lower left";
  camera.halfHeight = 2.5f;
  EXPECT_EQ(camera.View().Size(), Vec2(80 / 9.0f, 5));
  object->SetActive(false);
  EXPECT_EQ(Camera::Main(), nullptr);
}

TEST(Text, MeasuresAndWraps) {
  Fonts fonts;
  const TextStyle style{.size = 40};
  auto width = [&](const char* text) { return TextLayout(text, style).Size().x; };
  EXPECT_GT(width("<b>Zażółć</b>"), width("Zażółć"));
  EXPECT_FLOAT_EQ(width("<size=80>ışık</size>"), 2 * width("ışık"));
  EXPECT_LT(width("To"), width("T") + width("o")) << "pairs move together";
  EXPECT_GT(width("a <3> b"), width("a  b")) << "what isn't mark-up is text";
  EXPECT_NEAR(width("整理整頓"), 4 * width("整"), 0.1f) << "from the Japanese font, all letters equally wide";

  const float limit = width("Every thing has");
  TextLayout lines("Every thing has its place", style, limit + 1);
  ASSERT_EQ(lines.Lines().size(), 2u);
  EXPECT_FLOAT_EQ(lines.Lines()[0].width, limit) << "the space at the end isn't counted";
  TextLayout japanese("すべての物には場所がある。", style, 6 * width("物") + 1);
  ASSERT_EQ(japanese.Lines().size(), 3u) << "13 letters, 6 a line, and breaks need no spaces";
  EXPECT_EQ(japanese.Letters()[japanese.Lines()[1].first].letter, U'物') << "but they fall between words";
  EXPECT_EQ(japanese.Letters()[japanese.Lines()[2].first].letter, U'場');
  TextLayout korean("모두 제자리에", style, width("모두 제자리") + 1);
  EXPECT_EQ(korean.Letters()[korean.Lines()[1].first].letter, U'제') << "which has spaces";
  TextLayout chinese("物归原处，各归其位", style, width("物归原处") + 1);
  EXPECT_EQ(chinese.Letters()[chinese.Lines()[1].first].letter, U'处') << "no line begins with a comma";

  TextLayout right("one\n<size=80>two</size>", {.size = 40, .align = 1}, 500);
  EXPECT_FLOAT_EQ(right.Lines()[0].left, 500 - width("one"));
  EXPECT_FLOAT_EQ(right.Lines()[1].height, 2 * right.Lines()[0].height);
  EXPECT_FLOAT_EQ(right.Letters()[right.Lines()[1].first].pen.x, right.Lines()[1].left);
}

TEST(Text, IsWrittenInTheFontOfItsLanguage) {
  const auto shapeIn = [](const char* language) {
    Fonts fonts;
    fonts.Read(language);
    return fonts.Draw(U'体', false, 40).cover;  // which Japanese and Chinese share
  };
  EXPECT_NE(shapeIn("ja"), shapeIn("zh-CN"));
  EXPECT_EQ(shapeIn("en"), shapeIn("zh-CN")) << "as the names of languages show it";
}

TEST(Text, GoesOnWithoutAFont) {
  LogCatcher log;
  Fonts fonts({{"nowhere.ttf"}}, {{"nowhere.ttf"}});
  EXPECT_FLOAT_EQ(TextLayout("abc", {.size = 40}).Size().x, 60);
  EXPECT_GT(fonts.Draw('a', false, 40).width, 0) << "a box";
  EXPECT_EQ(log.errors.size(), 1u);
}
