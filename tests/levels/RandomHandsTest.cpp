// Hands that do anything, in every level, on every kind of day and through all menus. None may come to a dead end,
// which is one of these:
//  - a level that a patient player can't solve any more. It does with the pointer what a solution takes, wherever the
//    hand has left things. If that is in vain it fiddles about and tries again, and at last it presses "Start Over".
//  - a screen from which no button leads on: back into the level, on to the next once it is solved, or to the title
//  - an error or a warning in the log
//
// An ordinary test makes a few visits, ./test hands goes on for as many frames as wanted. What fails names its seed:
// ./test hands 1 "Tea Time" plays that level with the seeds 0 to 23, and more frames go on from there; with 500 behind
// it, it begins at 500.
#include <gtest/gtest-spi.h>

#include <algorithm>
#include <set>

#include "engine/core/Clock.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/dialogs/UIModalContent.h"
#include "game/menus/success/RetryMenu.h"
#include "tests/LongPlay.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/RandomHand.h"

namespace {

// A newcomer, who is given this level and leaves again.
class Visitor : public DayPlayer {
 public:
  explicit Visitor(int seed) : m_seed(seed), m_hand(*this, seed) {}

  void PlayMenus() {
    if (m_seed % 2) Manager().levelManager->UnlockUpTo(FindLevel("Last Star"));
    m_hand.PlayMenus(12500);
    FindTitle();
  }
  void PlayLevel(const std::string& name) {
    m_entry = &FindLevel(name);
    if (m_entry->IsRuzirEdoz()) Choose(*m_entry), Begin(m_seed);
    else Player::Begin(name);
    m_hand.PlayLevel(Random(m_seed + m_entry->LevelIndex).Int(100, 10000));
    GoBackIn();
    if (!IsOver()) Solve();
    Until("it can still be solved", [&] { return IsOver(); }, 1);
    if (IsIn() && !m_entry->IsRuzirEdoz()) LeaveSolved();
    if (!IsIn()) FindTitle();
  }

 private:
  GameStateType State() { return Manager().GameState->GameStateType(); }
  bool IsIn() { return Level() && Level()->LevelId() == m_entry->LevelId(); }
  bool IsOver() { return !IsIn() || Level()->Level()->conditionMet; }

  // ---- The way on from wherever the hand has got to
  void PressWayOut(const char* ofPause) {
    const UIModalContent* dialog = MenuManager::Instance()->modalWindow->Content();
    const char* way = dialog ? (dialog->onDeclineEvent.BoundCount() > 0 ? "Decline" : "Confirm")
                      : State() == GameStateType::Menu     ? ofPause
                      : State() == GameStateType::Settings ? "Back"
                      : State() == GameStateType::Levels   ? "Leave"
                                                           : nullptr;
    for (const SceneObject* part : Thing("Menus").Tree(Inactive::LeftOut))
      if (way && part->name == way) return Click(part->Position().xy());
    hand.PressKey("Escape"), Frames(2), hand.ReleaseKey("Escape");
  }
  void FindTitle() {
    for (int tries = 0; tries < 40 && State() != GameStateType::Title; ++tries) Wait(1.5f), PressWayOut("Title Screen");
    Arrive(GameStateType::Title);
  }
  void GoBackIn() {
    Wait(3);
    const auto isAway = [&] { return IsIn() && State() != GameStateType::Game && State() != GameStateType::Retry; };
    for (int tries = 0; tries < 10 && isAway(); ++tries) PressWayOut("Resume"), Wait(1.5f);
    hand.TurnWheel(-20);                              // to see all of it
    SaveSystem::data->playerPrefs.tapToHold = false;  // it may have chosen that in the settings
  }
  void LeaveSolved() {
    const MenuManager& menus = *MenuManager::Instance();
    const RetryMenu& bar = *menus.GetMenu<RetryMenu>();
    Until("it leads on", [&] {
      AnswerDialog("Confirm");
      const bool isUp = State() == GameStateType::Retry && !menus.ModalActive();
      if (isUp && bar.State() == RetryMenu::MenuState::Minimized) Click({0, 0}), Wait(1);  // anywhere brings it back
      if (IsIn() && bar.IsReady()) DevicePlayer::Choose("Next Level"), Wait(1);
      return !IsIn();
    });
  }
  void StartOver() {
    Pause();
    Arrive(GameStateType::Menu);
    DevicePlayer::Choose("Start Over");
    Arrive(GameStateType::Game);
    UntilItHasBegun();
  }

  // ---- Solving
  std::vector<std::vector<Move>> Ways() {
    if (m_entry->IsRuzirEdoz()) return {{DaySolution::Of(*m_entry)}};
    std::vector<std::vector<Move>> ways;
    for (const LevelSolution& solution : LevelSolution::All())
      if (solution.level == m_entry->LevelId()) ways.push_back(solution.moves);
    return ways;
  }
  void Solve() {
    constexpr int kPatience = 8;
    for (int round = 0; round <= kPatience && !IsOver(); ++round) {
      if (round == kPatience) StartOver();
      else if (round > 0) m_hand.PlayLevel(400), GoBackIn();
      for (const std::vector<Move>& way : Ways()) {
        for (const Move& move : way)
          if (!IsOver()) Try(move);
        for (int seconds = 0; seconds < 5 && !IsOver(); ++seconds) Wait(1);
      }
    }
  }
  // Things lie elsewhere than the move expects: it is no fault if that alone comes to nothing.
  void Try(const Move& move) {
    testing::TestPartResultArray complaints;
    const testing::ScopedFakeTestPartResultReporter kept(&complaints);
    try {
      move(*this);
    } catch (const std::exception&) {}
    hand.ReleaseMouse();
  }

  const int m_seed;
  RandomHand m_hand;
  const LevelInterface* m_entry = nullptr;
};

constexpr const char* kMenus = "Menus";

std::vector<std::string> Places() {
  if (const char* level = std::getenv("HANDS_IN"); level && *level) return {level};
  std::vector<std::string> places = LevelSolution::Levels();
  Player player;
  std::set<std::string> holidays;  // the same come every year
  for (const LevelInterface* level : player.Manager().levelManager->AllLevelInterfaces())
    if (level->IsHolidayDaily() ? holidays.insert(level->ContentKey).second : level->IsRandomizable)
      places.push_back(level->LevelId());
  for (std::size_t i = 0; i < places.size(); i += 8) places.insert(places.begin() + static_cast<int>(i), kMenus);
  return places;
}

constexpr int kHands = 24;  // as many cores as there may be share them evenly
struct RandomHands : testing::TestWithParam<int> {};

TEST_P(RandomHands, ComeToNoDeadEnd) {
  const char* wanted = std::getenv("HANDS");
  if (!HasTimeForLongPlays() && GetParam() > 1) GTEST_SKIP();
  const long most = wanted ? std::atol(wanted) / kHands : 0;
  const char* from = std::getenv("HANDS_FROM");
  const std::vector<std::string> places = Places();
  const int count = static_cast<int>(places.size());
  long frames = 0;
  int visit = GetParam();
  do {
    const std::string& place = places[visit % count];
    const int seed = (from ? std::atoi(from) : 0) + visit / count;
    SCOPED_TRACE(place + ", seed " + std::to_string(seed));
    Visitor visitor(seed);
    place == kMenus ? visitor.PlayMenus() : visitor.PlayLevel(place);
    std::printf("frames %d\n", TheClock.frames);
    std::fflush(stdout);
    frames += TheClock.frames;
    visit += kHands;
  } while (frames < most);
}

INSTANTIATE_TEST_SUITE_P(Hand, RandomHands, testing::Range(0, kHands));

}  // namespace
