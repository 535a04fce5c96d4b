#pragma once
#include <vector>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class Tutorial;
class UIModalContent;

// What a menu opens with. Each state of the game makes its own kind.
struct MenuData {
  virtual ~MenuData() = default;
};

struct LevelsTrack_MenuData : MenuData {
  explicit LevelsTrack_MenuData(bool unlockAll) : UnlockAll(unlockAll) {}
  bool UnlockAll;  // every level shows as unlocked
};

struct RuzirEdoz_MenuData : MenuData {
  RuzirEdoz_MenuData(bool exitedLevel, bool dailyCompleted)
      : LevelExited(exitedLevel), DailyCompleted(dailyCompleted) {}
  bool LevelExited;     // the player left the day's level
  bool DailyCompleted;  // or completed it
};

struct ReplayUI_MenuData : MenuData {
  explicit ReplayUI_MenuData(std::vector<Color> excludeColors) : ExcludeBackgroundColors(std::move(excludeColors)) {}
  std::vector<Color> ExcludeBackgroundColors;  // which it must not pick
};

struct GameplayModal_MenuData : MenuData {  // one of the two
  explicit GameplayModal_MenuData(Ref<::Tutorial> tutorial) : Tutorial(tutorial) {}
  explicit GameplayModal_MenuData(Ref<UIModalContent> modalContent) : ModalContent(modalContent) {}
  Ref<::Tutorial> Tutorial;
  Ref<UIModalContent> ModalContent;
};
