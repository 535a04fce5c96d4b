// A whole level on every kind of screen.
#include "engine/core/Log.h"
#include "tests/Player.h"
#include "tests/drawn/DrawnScene.h"

namespace {

// As the game's things have one: the same picture again, black and half out of sight.
static void CastShadow(const SpriteRenderer& thing) {
  SceneObject* shadow = Instantiate(thing.object(), thing.object().Parent());
  shadow->SetPosition(thing.object().Position() + Vec3(0.08f, -0.08f));
  auto& shape = *shadow->Get<SpriteRenderer>();
  shape.color = {0, 0, 0, 0.2f};
  shape.sortingOrder -= 1;
}

struct Shelf : DrawnScene {
  using DrawnScene::DrawnScene;
  void TestBody() override {}
};

TEST(Screens, AShelfLooksRightOnEveryOne) {
  LogCatcher log;
  for (auto [width, height] : {std::pair{2560, 1440}, {2400, 1080}, {1024, 768}, {1920, 1080}}) {
    Shelf scene(width, height);
    DestroyNow(&scene.camera.object());
    for (auto* thing : scene.content.LoadScene("shelf")->AllInChildren<SpriteRenderer>())
      if (thing->sortingLayer == SortingLayer::Object) CastShadow(*thing);
    scene.Draw();
    const Pixels shown = Player::Look("many things");
    for (int x : {0, width - 1})
      for (int y : {0, height - 1}) EXPECT_GT(shown.At(x, y) & 255, 150u) << "the wall reaches into the corners";
  }
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

}  // namespace
