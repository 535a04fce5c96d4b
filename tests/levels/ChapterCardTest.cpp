#include "engine/render/SpriteRenderer.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct CookeryBook : testing::TestWithParam<With> {
  LevelPlayer player{"", GetParam()};

  const Sprite* Page() { return player.Thing("Book").Get<SpriteRenderer>()->sprite.get(); }

  CookeryBook() {
    player.Manager().levelManager->levelIndex =
        player.Manager().levelManager->GetLevelInterface("Chapter 2")->LevelIndex;
    player.Manager().SetGameState<Gameplay_GameState>();
    player.Until("the card", [&] { return player.Level() && player.Level()->interactable(); });
  }
};

TEST_P(CookeryBook, TurnsItsPagesInTheHandAndThenTheChapterBegins) {
  const Sprite* first = Page();
  player.Put("Bookmark", {0, -1.75f});
  EXPECT_NE(Page(), first);
  EXPECT_FALSE(player.Level()->Completed());
  player.Put("Bookmark", {-2, -1.75f});
  player.GoesOnTo("Eggs");
}

TEST_P(CookeryBook, TurnsThemAloneForWhoOnlyLooks) {
  const Sprite* first = Page();
  player.Until("it goes on", [&] { return player.Level()->Completed(); }, 6);
  EXPECT_NE(Page(), first);
  player.GoesOnTo("Eggs");
}

TEST_P(CookeryBook, GoesOnWhereverItsBookmarkIsLeft) {
  player.Put("Bookmark", {0.5f, -1.75f});
  player.Until("it goes on", [&] { return player.Level()->Completed(); }, 10);
}

INSTANTIATE_TEST_SUITE_P(With, CookeryBook, kAllDevices, NameOf);

}  // namespace
