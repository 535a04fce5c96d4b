// Menus as the game shows them.
#include <algorithm>
#include <set>

#include "engine/audio/AudioSource.h"
#include "engine/content/Texts.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Device.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Toggle.h"
#include "game/flow/ErrorHandler.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/TitleMenu.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/dialogs/UIModalDisplayStyle.h"
#include "game/menus/success/RetryMenu.h"
#include "game/menus/widgets/DeactivateSelectableOnOverlap.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

TEST(Menus, HaveRoomForEveryLanguage) {
  Player player;
  for (const char* menu : {"Settings Menu", "Retry Bar", "Replay Menu", "Daily Menu"})
    player.Thing(menu).SetActive(true);
  player.Thing("Daily Menu").SetActive(false);  // only its dialogs
  for (std::size_t i = 0; i < Texts::Get().Locales().size(); ++i) {
    Texts::Get().Select(static_cast<int>(i));
    for (const char* dialog : {"Not Saved", "Not Loaded", "More Than One Way", "Motifs Are New", "Which One",
                               "Blanket Is Full", "Box Is Open", "Which of All", "Another Year"}) {
      player.Thing("Dialog").Get<UIModal>()->ShowModal(player.Thing(dialog).Get<UIModalContent>());
      player.Wait(0.5f);  // until it can give way to the next
      for (const Label* label : player.Thing("Menus").AllInChildren<Label>()) {
        const Rect room = label->Area();
        EXPECT_LE(label->wraps ? label->TextSize().x : label->PreferredWidth(), room.Size().x * 1.1f)
            << Texts::Get().Locales()[i].code << ": \"" << label->text << "\" gets much smaller than its neighbours";
        EXPECT_LE(label->TextSize().y, room.Size().y + 1) << label->text;
      }
    }
  }
}

TEST(Menus, TheHandPointsAtButtons) {
  Player player;
  const GameCursor& cursor = *GameCursor::Input();
  for (const char* button : {"Play", "Quit", "Play"}) {
    player.Point(player.At(button));
    EXPECT_TRUE(cursor.isPointing()) << button;
  }
  player.Point({0, 4});
  EXPECT_FALSE(cursor.isPointing());
  player.Point(player.At("Play"));
  player.Thing("Title Menu").SetActive(false);
  player.Frames(1);
  EXPECT_FALSE(cursor.isPointing()) << "there is nothing left to press";
}

TEST(Menus, FadeAwayAndCanNotBePressedTwice) {
  Player player;
  const Vec2 play = player.At("Play");
  EXPECT_FALSE(EventSystem::Get().ElementsAt(play).empty());
  player.Click(play);
  EXPECT_TRUE(player.Thing("Title Menu").IsActive()) << "still to be seen";
  EXPECT_TRUE(EventSystem::Get().ElementsAt(play).empty());
  player.Wait(0.5f);
  EXPECT_FALSE(player.Thing("Title Menu").IsActive());
}

void Arrive(Player& player, GameStateType state) {
  player.Arrive(state);
  player.Wait(0.5f);
}

void Say(Player& player, const char* dialog) {
  player.Thing("Dialog").Get<UIModal>()->ShowModal(player.Thing(dialog).Get<UIModalContent>());
  player.Wait(1);
}

// ---- Without a pointer

struct MenusByKeys : testing::TestWithParam<With> {
  LevelPlayer player{"", GetParam()};

  void ExpectStep(const char* where, const char* key, const char* pad) {
    const Vec2 before = GameCursor::Input()->cursorWorldPos;
    player.PressButton(key, pad);
    player.Wait(0.6f);
    EXPECT_GT(Length(GameCursor::Input()->cursorWorldPos - before), 0.1f) << where;
  }
};

TEST_P(MenusByKeys, FollowDirections) {
  ExpectStep("title", "S", "dpdown");
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  ExpectStep("settings", "S", "dpdown");
  Say(player, "Reset Asked");
  ExpectStep("dialog", "D", "dpright");
  player.Choose("Decline");
  player.Wait(1);
  player.Choose("Back");
  Arrive(player, GameStateType::Title);
  player.Begin("Pencils");
  player.Wait(1);
  player.PressButton("Escape", "start");
  Arrive(player, GameStateType::Menu);
  EXPECT_TRUE(GameCursor::Input()->IsPointerOverUIObject(player.Thing("Resume"))) << "not whatever lay in the middle";
  ExpectStep("pause", "S", "dpdown");
  player.Choose("Resume");
  Arrive(player, GameStateType::Game);
  Say(player, "Not Saved");
  ExpectStep("dialog in play", "D", "dpright");
}

TEST_P(MenusByKeys, FollowDirectionsOnTheBar) {
  SaveSystem::data->seenMultipleSolutionTutorial = true;
  player.Begin("Pencils");
  player.Solve();
  player.Until("the bar", [] { return MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady(); });
  player.PressButton("E", "rightshoulder");
  player.Wait(0.6f);
  ExpectStep("bar", "D", "dpright");
}

TEST_P(MenusByKeys, ReachEveryLanguage) {
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  player.Choose("Language List");
  player.Wait(0.5f);
  player.Choose(Texts::Get().Locales().back().ownName);
  EXPECT_EQ(Texts::Get().Selected(), static_cast<int>(Texts::Get().Locales().size()) - 1);
}

TEST_P(MenusByKeys, PushSliders) {
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  const Slider& music = *player.Thing("Music Slider").Get<Slider>();
  player.Thing("Music Slider").Get<Slider>()->SetValue(0.3f);
  player.PressButton("S", "dpdown");  // the hand was at its handle, and comes back
  player.Choose("Music Slider");
  EXPECT_FLOAT_EQ(music.Value(), 0.3f) << "a press alone moves nothing";
  for (int i = 0; i < 3; ++i) player.PressButton("D", "dpright");
  EXPECT_FLOAT_EQ(music.Value(), 0.6f) << "each press counts, however soon it comes";
  player.PressButton("A", "dpleft");
  player.Wait(0.3f);
  EXPECT_FLOAT_EQ(music.Value(), 0.5f);
  EXPECT_EQ(player.Thing("Music Slider").GetInChildren<Label>()->text, "50 %");
}

TEST_P(MenusByKeys, ShowTheirControls) {
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  player.Choose("Controls");
  player.Wait(0.5f);
  EXPECT_TRUE(player.Thing("Extra").Child(GetParam() == With::Keys ? "Keys and Mouse(Clone)" : "Controller(Clone)"));
  player.PressButton("Escape", "start");
  player.Wait(0.5f);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive());
}

TEST_P(MenusByKeys, ComeBackToWhatOpenedSomething) {
  const auto isOn = [&](const char* item) { return GameCursor::Input()->IsPointerOverUIObject(player.Thing(item)); };
  player.PressButton("S", "dpdown");
  player.Wait(0.5f);
  EXPECT_TRUE(isOn("Play")) << "not whatever lies in the middle";
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  EXPECT_TRUE(isOn("Music Slider"));
  player.Choose("Reset Progress");
  player.Wait(0.5f);
  EXPECT_TRUE(isOn("Decline")) << "nobody comes upon harm first";
  player.PressButton("Escape", "start");
  player.Wait(0.5f);
  EXPECT_TRUE(isOn("Reset Progress"));
  player.PressButton("Escape", "start");
  Arrive(player, GameStateType::Title);
  EXPECT_TRUE(isOn("Settings"));
}

TEST_P(MenusByKeys, AnswerDialogsInPlay) {
  player.Begin("Pencils");
  player.Wait(1);
  Say(player, "Not Saved");
  player.Choose("Decline");
  player.Wait(1);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive());
}

INSTANTIATE_TEST_SUITE_P(With, MenusByKeys, testing::Values(With::Keys, With::Stick), NameOf);

void Tap(Player& player, const char* key, int frames = 3) {
  player.hand.PressKey(key), player.Frames(frames), player.hand.ReleaseKey(key), player.Frames(frames);
}

TEST(ArrowKeys, ChooseInMenusAndAimInLevels) {
  LevelPlayer player("", With::Keys);
  const GameCursor& hand = *GameCursor::Input();
  std::set<std::string> reached;
  for (int i = 0; i < 5; ++i) {  // past the letter, too
    Tap(player, "Down");
    player.Wait(0.3f);
    for (const char* button : {"Play", "Levels", "Settings", "Quit"})
      if (hand.IsPointerOverUIObject(player.Thing(button))) reached.insert(button);
  }
  EXPECT_EQ(reached.size(), 4u);
  player.Begin("Pencils");
  player.Wait(0.5f);
  Tap(player, "Up");
  const Vec2 from = hand.cursorWorldPos;
  Tap(player, "Right");
  const float step = Length(hand.cursorWorldPos - from);
  EXPECT_GT(step, 0);
  EXPECT_LT(step, 0.15f) << "as small as exact aiming needs";
  Tap(player, "Right", 48);
  EXPECT_GT(Length(hand.cursorWorldPos - from), 4) << "and held, it gets across";
}

TEST(Settings, ShutTheListsThatAMouseHasNoUseFor) {
  LevelPlayer player("", With::Stick);
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  player.Choose("Cursor Speed List");
  player.Wait(0.5f);
  const Dropdown& speeds = *player.Thing("Cursor Speed List").Get<Dropdown>();
  EXPECT_TRUE(speeds.IsOpen());
  player.hand.MoveMouse({300, 300});
  player.Frames(5);
  EXPECT_FALSE(speeds.IsOpen());
}

TEST(Settings, AreHeardAsTheirListsMove) {
  LevelPlayer player("");
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  player.Thing("Language List").Get<Dropdown>()->options.resize(30, "Cat");  // more than can be seen at once
  player.Choose("Language List");
  player.Wait(0.5f);
  auto isHeard = [] {
    return std::ranges::any_of(World::Get().FindAll<AudioSource>(), [](const AudioSource* source) {
      return source->IsPlaying() && source->clip && source->clip->name == "scrape_loop";
    });
  };
  EXPECT_FALSE(isHeard());
  player.Thing("Language List").GetInChildren<ScrollView>()->SetPosition(1);
  player.Frames(2);
  EXPECT_TRUE(isHeard());
}

TEST(Settings, FollowAWindowThatLeavesFullScreenByItself) {
  LevelPlayer player("");
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  const Toggle& fullScreen = *player.Thing("Full Screen Switch").Get<Toggle>();
  for (bool isFull : {true, false}) {
    Device::Get().SetFullScreen(isFull);
    player.Frames(2);
    EXPECT_EQ(fullScreen.IsOn(), isFull);
  }
}

TEST(Escape, LeadsOutOfTheGameOnlyWhenItIsMeant) {
  LevelPlayer player("", With::Keys);
  player.Choose("Settings");
  Arrive(player, GameStateType::Settings);
  player.Choose("Language List");
  player.Wait(0.5f);
  Tap(player, "Escape");
  player.Wait(1.5f);
  EXPECT_EQ(player.Manager().GameState->GameStateType(), GameStateType::Settings) << "it closed the open list";
  for (int i = 0; i < 12; ++i) Tap(player, "Escape"), player.Wait(0.4f);
  EXPECT_EQ(player.Manager().GameState->GameStateType(), GameStateType::Title);
  EXPECT_FALSE(Device::Get().IsQuitting());
  player.Wait(1);
  Tap(player, "Escape");
  EXPECT_TRUE(Device::Get().IsQuitting());
}

TEST(Play, GoesOnAfterTheCredits) {
  LevelPlayer player("");  // which hears of any warning
  for (LevelInterface* level : player.Manager().levelManager->LevelInterfaces)
    SaveSystem::data->SaveLevelData(*level, "");
  SaveSystem::data->lastPlayedLevels.clear();
  SaveSystem::data->seenColourAssistPrompt = true;
  ASSERT_TRUE(SaveSystem::data->newGamePlus);
  player.Choose("Play");
  player.Until("a level", [&] { return player.Level() && player.Level()->interactable(); });
}

TEST(PauseButton, GivesWayToWhatIsCarriedAcrossIt) {
  LevelPlayer player("Pencils");
  const Selectable& button = *player.Thing("Pause").Get<Selectable>();
  player.Point(player.At("Tomato Pencil"));
  player.Press();
  player.Point(player.At("Pause"));
  player.Wait(0.3f);
  EXPECT_FALSE(button.interactable);
  player.Point({0, 0});
  player.Wait(0.3f);
  EXPECT_TRUE(button.interactable);
  player.Thing("Pause").Get<DeactivateSelectableOnOverlap>()->levelsThatAllowOverlap = {player.Level()};
  player.Point(player.At("Pause"));
  player.Wait(0.3f);
  EXPECT_TRUE(button.interactable) << "here things may be carried there";
  player.Release();
}

TEST(PauseButton, IsPressedAndNotWhatLiesUnderIt) {
  for (const With device : {With::Mouse, With::Finger, With::Keys, With::Stick}) {
    LevelPlayer player("Pencils", device);
    SceneObject& pencil = player.Thing("Tomato Pencil");
    pencil.SetPosition(Vec3(player.At("Pause"), pencil.Position().z));
    player.Point(player.At("Pause"));
    player.Press();
    player.Release();
    player.Wait(0.1f);
    EXPECT_TRUE(MenuManager::Instance()->ActiveMenu()) << static_cast<int>(device);
  }
}

TEST(PauseButton, HidesNothingThatIsLetGoBelowIt) {
  LevelPlayer player("Picture Frame");
  player.Drag("Cat", player.At("Pause"));
  player.Wait(1);
  const Vec2 middle = player.Loose("Cat").collider->WorldBounds().centre.xy();
  player.Point(middle);
  player.Press();
  EXPECT_TRUE(player.Loose("Cat").isBeingHeld);
}

TEST(PauseButton, AnswersTheFirstTouchAfterTheMouse) {
  LevelPlayer player("Pencils", With::Finger);
  player.Point({3, -3});
  player.Choose("Pause");
  EXPECT_TRUE(MenuManager::Instance()->ActiveMenu());
}

TEST(Dialogs, CloseAtAnyKeyThatAnswers) {
  for (const char* key : {"Return", "Space"}) {
    LevelPlayer player("Pencils", With::Keys);
    player.Wait(1);
    Say(player, "More Than One Way");
    player.PressButton("Escape", "");
    player.Wait(1);
    EXPECT_TRUE(MenuManager::Instance()->ModalActive()) << "it wants to be read";
    player.PressButton(key, "");
    player.Wait(1);
    EXPECT_FALSE(MenuManager::Instance()->ModalActive()) << key;
  }
}

TEST(Dialogs, HearAnAnswerThatComesEarlyAndLeaveTheScreenFreeAtOnce) {
  LevelPlayer player("");
  player.Thing("Controls Shown").Get<UIModalContent>()->Show();
  player.Wait(0.5f);
  player.Choose("Confirm");
  player.Wait(0.2f);
  EXPECT_TRUE(MenuManager::Instance()->ModalActive()) << "it still sways";
  player.Until("it is heard", [] { return !MenuManager::Instance()->ModalActive(); }, 0.5f);
  player.Choose("Settings");
  player.Arrive(GameStateType::Settings);
}

// ---- What outlives its moment

TEST(Dialogs, StayAwayFromTheTitle) {
  LevelPlayer player("Pencils");
  player.Solve();
  Arrive(player, GameStateType::Retry);
  player.hand.PressKey("Escape"), player.Frames(3);  // before it is told of the other solution
  player.hand.ReleaseKey("Escape");
  Arrive(player, GameStateType::Menu);
  player.Choose("Title Screen");
  Arrive(player, GameStateType::Title);
  player.Wait(5);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive());
}

TEST(Dialogs, TellOfAnErrorOnceAndAgainIfItComesBack) {
  LevelPlayer player("");
  const UIModal& dialog = *MenuManager::Instance()->modalWindow;
  auto fail = [] { ErrorHandler::Instance()->DisplayErrorModal(ErrorHandler::ErrorType::SaveFailed, "full"); };
  player.Thing("Controls Shown").Get<UIModalContent>()->Show();
  player.Wait(1);
  for (int i = 0; i < 3; ++i) fail();
  player.Choose("Confirm");
  player.Until("the next one", [&] { return dialog.Content() && !dialog.IsTransitioning(); });
  EXPECT_EQ(dialog.Content()->object().name, "Not Saved");
  player.Choose("Decline");
  fail();
  player.Wait(1);
  EXPECT_TRUE(dialog.Content()) << "it came while that closed";
  player.Choose("Decline");
  player.Wait(1.5f);
  EXPECT_FALSE(dialog.Content());
}

TEST(Dialogs, KeepTheirLook) {
  LevelPlayer player("");
  const UIModal& dialog = *player.Thing("Dialog").Get<UIModal>();
  auto& content = *player.Thing("Not Saved").Get<UIModalContent>();
  content.style = player.Thing("Not Saved").Add<UIModalDisplayStyle>();
  content.style->headline = {.textColor = {1, 0, 0}, .fontSize = 20};
  content.modalPreferredWidth = 1500;
  const float width = dialog.modalBox->Size().x, size = dialog.headline->size;
  const Color ink = dialog.headline->color;
  Say(player, "Not Saved");
  ASSERT_EQ(dialog.modalBox->Size().x, 1500);
  player.Choose("Decline");
  player.Wait(1);
  Say(player, "Reset Asked");
  EXPECT_EQ(dialog.modalBox->Size().x, width);
  EXPECT_EQ(dialog.headline->size, size);
  EXPECT_EQ(dialog.headline->color, ink);
}

TEST(ShufflePlay, OffersNoSkipOnceWon) {
  LevelPlayer player("");
  for (LevelInterface* level : player.Manager().levelManager->LevelInterfaces)
    SaveSystem::data->SaveLevelData(*level, "");
  SaveSystem::data->seenMultipleSolutionTutorial = SaveSystem::data->seenColourAssistPrompt = true;
  MenuManager::Instance()->GetMenu<TitleMenu>()->ShuffleMode();
  player.Until("a level", [&] { return player.Level() && player.Level()->interactable(); });
  player.Solve();
  player.Until("the bar", [] { return MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady(); });
  player.Choose("Pause Game");
  Arrive(player, GameStateType::Menu);
  EXPECT_FALSE(player.Thing("Skip").IsActive());
}

}  // namespace
