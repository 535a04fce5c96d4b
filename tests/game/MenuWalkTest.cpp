// Through all menus with one device alone.
#include <algorithm>

#include "engine/audio/AudioMixer.h"
#include "engine/content/Texts.h"
#include "engine/platform/Device.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "game/audio/AudioManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/success/LevelCompletionStar.h"
#include "game/menus/success/RetryMenu.h"
#include "tests/LongPlay.h"
#include "tests/levels/LevelPlayer.h"

namespace {

struct MenuWalk : testing::TestWithParam<With> {
  LevelPlayer player{"", GetParam()};

  void Pause() {
    player.Pause();
    player.Arrive(GameStateType::Menu);
  }
  void DeclineColours() {  // which the first level offers
    player.Until("it is asked", [] { return MenuManager::Instance()->ModalActive(); });
    player.Wait(0.5f);
    player.Choose("Decline");
    player.Arrive(GameStateType::Game);
  }
  void AwaitLevel(const std::string& name) {
    player.Until(("it goes on with " + name).c_str(),
                 [&] { return player.Level() && player.Level()->LevelId() == name && player.Level()->interactable(); });
    player.Arrive(GameStateType::Game);
  }
  std::string LevelAfter(const std::string& name) {
    const auto& levels = player.Manager().levelManager->LevelInterfaces;
    return (*std::next(std::ranges::find(levels, name, [](auto& level) { return level->LevelId(); })))->LevelId();
  }
  int StarsLit() {
    const std::vector<LevelCompletionStar*> stars = player.Thing("Earned Stars").AllInChildren<LevelCompletionStar>();
    return static_cast<int>(std::ranges::count_if(stars, &LevelCompletionStar::IsLit));
  }
};

TEST_P(MenuWalk, LeadsEverywhereAndBack) {
  player.Choose("Settings");
  player.Arrive(GameStateType::Settings);
  player.Choose("Language List");
  player.Wait(0.3f);
  player.Choose("Deutsch");
  player.Wait(0.3f);
  EXPECT_EQ(Texts::Get().Locales()[Texts::Get().Selected()].code, "de");
  player.Choose("Back");
  player.Arrive(GameStateType::Title);

  player.Choose("Play");
  DeclineColours();
  player.Until("a level runs", [&] { return player.Level() && player.Level()->interactable(); });
  Pause();
  EXPECT_TRUE(player.Manager().Paused());
  player.Choose("Resume");
  player.Arrive(GameStateType::Game);
  EXPECT_FALSE(player.Manager().Paused());
  player.Wait(0.5f);
  Pause();
  player.Choose("Settings");
  player.Arrive(GameStateType::Settings);
  player.Choose("Back");
  player.Arrive(GameStateType::Menu);
  player.Choose("Title Screen");
  player.Arrive(GameStateType::Title);
  EXPECT_FALSE(player.Level());
  player.Choose("Quit");
  EXPECT_TRUE(Device::Get().IsQuitting());
}

TEST_P(MenuWalk, LeadsThroughTheGame) {
  player.Choose("Play");
  DeclineColours();
  AwaitLevel("Pencils");
  player.Solve();
  player.Until("its star bursts", [&] { return StarsLit() == 1; });
  player.Until("it tells of the other solution", [&] { return MenuManager::Instance()->ModalActive(); });
  player.Wait(0.5f);
  player.Choose("Confirm");
  const RetryMenu& bar = *MenuManager::Instance()->GetMenu<RetryMenu>();
  player.Until("it offers another try", [&] { return bar.IsReady(); });
  player.Choose("Another Way");
  AwaitLevel("Pencils");

  const Vec2 place = player.At("Tomato Pencil");
  player.Put("Tomato Pencil", place + Vec2{0, 1});
  Pause();
  player.Choose("Start Over");
  player.Until("the pencil is back", [&] { return Length(player.At("Tomato Pencil") - place) < 0.01f; });
  AwaitLevel("Pencils");
  player.Solve(1);
  player.Until("the other star bursts", [&] { return StarsLit() == 2; });
  player.GoOn();
  AwaitLevel(LevelAfter("Pencils"));
  Pause();
  player.Choose("Skip");
  AwaitLevel(LevelAfter(LevelAfter("Pencils")));
  Pause();
  player.Choose("Levels");
  player.Arrive(GameStateType::Levels);
  player.Until("the new ones are unlocked", [&] { return MenuManager::Instance()->ActiveMenu()->Interactive(); });
  player.Wait(1);
  player.Choose("Pencils");
  AwaitLevel("Pencils");
}

INSTANTIATE_TEST_SUITE_P(With, MenuWalk, kAllDevices, NameOf);

}  // namespace
