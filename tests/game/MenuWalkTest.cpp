// Through all menus with one device alone, and at random.
#include "engine/audio/AudioMixer.h"
#include "engine/content/Texts.h"
#include "engine/maths/Random.h"
#include "engine/platform/Device.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Slider.h"
#include "game/audio/AudioManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "tests/Player.h"

namespace {

enum class With { Mouse, Finger, Keys, Stick };

struct MenuWalk : testing::TestWithParam<With> {
  Player player;

  MenuWalk() {
    if (GetParam() == With::Stick) player.hand.PlugIn(), player.Frames(2);
  }

  GameStateType Now() { return player.Manager().GameState->GameStateType(); }
  void Arrive(GameStateType state) {
    player.Until("the next screen is there", [&] {
      return Now() == state && !player.Manager().IsTransitioning && !MenuManager::Instance()->IsTransitioning();
    });
  }

  void Tap(const char* key, const char* button) {
    const bool isKey = GetParam() == With::Keys;
    isKey ? player.hand.PressKey(key) : player.hand.PressPad(button);
    player.Frames(3);
    isKey ? player.hand.ReleaseKey(key) : player.hand.ReleasePad(button);
    player.Frames(3);
  }

  // Several menus have a button of that name.
  const SceneObject& Item(const std::string& name) {
    if (const Menu* menu = MenuManager::Instance()->ActiveMenu())
      for (const SceneObject* part : menu->object().Tree(Inactive::LeftOut))
        if (part->name == name) return *part;
    return player.Thing(name);
  }

  // Keys and pad lead the hand from item to item.
  void Press(const std::string& name) {
    const SceneObject& item = Item(name);
    const Vec2 at = item.Position().xy();
    if (GetParam() == With::Mouse) return player.Click(at);
    if (GetParam() == With::Finger) {
      player.hand.Touch(Player::OnScreen(at)), player.Frames(3);
      player.hand.Lift(Player::OnScreen(at)), player.Frames(3);
      return;
    }
    const auto isThere = [&] { return GameCursor::Input()->IsPointerOverUIObject(item); };
    for (int steps = 0; steps < 30 && !isThere(); ++steps) {
      Tap("E", "rightshoulder");
      player.Wait(0.6f);
    }
    EXPECT_TRUE(isThere()) << "no way to " << name;
    Tap("Space", "a");
  }

  void Pause() {
    if (GetParam() == With::Keys || GetParam() == With::Stick) Tap("Escape", "start");
    else Press("Pause");
    Arrive(GameStateType::Menu);
  }
};

TEST_P(MenuWalk, LeadsEverywhereAndBack) {
  Press("Settings");
  Arrive(GameStateType::Settings);
  Press("Language List");
  player.Wait(0.3f);
  Press("Deutsch");
  player.Wait(0.3f);
  EXPECT_EQ(Texts::Get().Locales()[Texts::Get().Selected()].code, "de");
  Press("Back");
  Arrive(GameStateType::Title);

  Press("Play");
  player.Until("a level runs", [&] { return player.Level() && player.Level()->interactable(); });
  Pause();
  EXPECT_TRUE(player.Manager().Paused());
  Press("Resume");
  Arrive(GameStateType::Game);
  EXPECT_FALSE(player.Manager().Paused());
  player.Wait(0.5f);
  Pause();
  Press("Settings");
  Arrive(GameStateType::Settings);
  Press("Back");
  Arrive(GameStateType::Menu);
  Press("Title Screen");
  Arrive(GameStateType::Title);
  EXPECT_FALSE(player.Level());
  Press("Quit");
  EXPECT_TRUE(Device::Get().IsQuitting());
  EXPECT_EQ(player.log.errors, std::vector<std::string>());
}

std::string NameOf(const testing::TestParamInfo<With>& device) {
  constexpr const char* kNames[] = {"Mouse", "Finger", "Keys", "Stick"};
  return kNames[static_cast<int>(device.param)];
}
INSTANTIATE_TEST_SUITE_P(With, MenuWalk, testing::Values(With::Mouse, With::Finger, With::Keys, With::Stick), NameOf);

// Whatever is pressed whenever, there is a way back to the title.
TEST(Menus, LetNobodyGetStuck) {
  constexpr int kSeeds = 8, kFrames = 12500;
  for (int seed = 0; seed < kSeeds; ++seed) {
    Player player;
    Random chance(seed);
    const auto state = [&] { return player.Manager().GameState->GameStateType(); };
    for (int frames = 0; frames < kFrames;) {
      const int wait = chance.Int(1, 40);
      player.Frames(wait), frames += wait;
      if (chance.Int(0, 4) == 0) {
        player.hand.PressKey("Escape"), player.Frames(2), player.hand.ReleaseKey("Escape");
        continue;
      }
      std::vector<Vec2> places = {{chance.Float(-8.8f, 8.8f), chance.Float(-4.9f, 4.9f)}};
      for (const auto& item : Menu::ItemsIn(player.Thing("Menus")))
        if (item && item->object().IsActive() && item->object().name != "Quit" && item->object().name != "Levels")
          places.push_back(item->object().Position().xy());
      player.hand.MoveMouse(Player::OnScreen(places[chance.Int(0, static_cast<int>(places.size()))]));
      player.Frames(1);
      player.hand.PressMouse(), player.Frames(chance.Int(1, 4)), player.hand.ReleaseMouse();
    }
    for (int tries = 0; tries < 40 && state() != GameStateType::Title; ++tries) {
      player.Wait(1.5f);
      const MenuManager& menus = *MenuManager::Instance();
      const char* way = menus.ModalActive()                  ? "Decline"
                        : state() == GameStateType::Menu     ? "Title Screen"
                        : state() == GameStateType::Settings ? "Back"
                                                             : nullptr;
      if (way && player.Thing(way).IsActive()) player.Click(player.At(way));
      else player.hand.PressKey("Escape"), player.Frames(2), player.hand.ReleaseKey("Escape");
    }
    EXPECT_EQ(state(), GameStateType::Title) << "seed " << seed;
  }
}

}  // namespace
