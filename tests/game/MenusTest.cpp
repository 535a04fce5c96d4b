// Menus as the game shows them.
#include "engine/content/Texts.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "game/input/GameCursor.h"
#include "game/menus/dialogs/UIModal.h"
#include "tests/Player.h"

TEST(Menus, HaveRoomForEveryLanguage) {
  Player player;
  for (const char* menu : {"Settings Menu", "Retry Bar", "Replay Menu"}) player.Thing(menu).SetActive(true);
  for (std::size_t i = 0; i < Texts::Get().Locales().size(); ++i) {
    Texts::Get().Select(static_cast<int>(i));
    for (const char* dialog : {"Not Saved", "Not Loaded", "More Than One Way"}) {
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
