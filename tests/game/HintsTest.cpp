// The cat's notebook, as the player opens, rubs and turns it.
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/cleaning/CleanableSurfaceUI.h"
#include "game/menus/MenuManager.h"
#include "game/menus/hints/HintManager.h"
#include "game/menus/hints/HintMenu.h"
#include "game/menus/hints/HintPage.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct Hints : testing::Test {
  LevelPlayer player{"Buttons", With::Mouse, {1920, 1080}, std::getenv("SHOTS") != nullptr};
  HintMenu& notebook = *MenuManager::Instance()->GetMenu<HintMenu>();

  void Open() {
    player.Click(player.At("Pause"));
    player.Wait(1);
    player.Click(player.At("Hint"));
    player.Until("the notebook opens", [&] { return notebook.Interactive(); });
    player.Wait(0.5f);
  }
  void Close() {
    player.Click(notebook.closeButton->object().Position().xy());
    player.Until("it is closed", [&] { return !notebook.Interactive(); });
    player.Wait(1);
  }
  float Clean(int page) { return notebook.HintPages[page]->CleanableSurface->SurfaceDetails->CleanNormal; }

  // In lines, from the top.
  void Rub(int lines) {
    const Vec2 middle = notebook.HintPages[notebook.CurrentHintIndex()]->object().Position().xy();
    player.Point(player.At("Eraser"));
    player.Press();
    for (int i = 0; i < lines; ++i)
      for (float side : {-5.0f, 5.0f}) player.Point(middle + Vec2{i % 2 ? -side : side, 2.8f - 0.6f * i});
    player.Release();
  }
};

TEST_F(Hints, AreRubbedFree) {
  Open();
  player.Look("notebook 1");
  EXPECT_TRUE(notebook.HintPages[0]->HintImage->sprite);
  Rub(3);
  player.Look("notebook 2");
  EXPECT_FALSE(player.Level()->Level()->HintUsed());
  Rub(9);
  EXPECT_TRUE(player.Level()->Level()->HintUsed());
  player.Wait(0.5f);
  player.Look("notebook 3");
  player.Wait(3);
  player.Look("notebook 4");
  player.Click(player.At("Next"));
  player.Wait(0.1f);
  player.Look("notebook 5");
  player.Wait(0.1f);
  player.Look("notebook 6");
  player.Wait(1);
  player.Look("notebook 7");
}

}  // namespace
