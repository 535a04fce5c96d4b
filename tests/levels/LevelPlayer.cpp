#include "tests/levels/LevelPlayer.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/DragObject.h"

LevelPlayer::LevelPlayer(const std::string& level, With device, Vec2 screen, bool isDrawn)
    : DevicePlayer(device, {.window = isDrawn ? std::optional(screen) : std::nullopt}) {
  Camera::screen = screen;
  if (!level.empty()) Begin(level);
}

LevelPlayer::~LevelPlayer() {
  Camera::screen = Camera::kFixedPixels;
  for (const auto* complaints : {&log.errors, &log.warnings})
    for (const std::string& text : *complaints) ADD_FAILURE() << text;
}

void LevelPlayer::Solve(int way) {
  const std::string level = Level()->LevelId();
  for (const LevelSolution& solution : LevelSolution::All())
    if (solution.level == level && way-- == 0)
      for (const Move& move : solution.moves) move(*this);
  Until("it is solved", [&] { return Level()->Completed(); });
}

void LevelPlayer::AnswerDialog(const std::string& button) {
  const UIModal& dialog = *MenuManager::Instance()->modalWindow;
  if (dialog.Content() && !dialog.IsTransitioning()) Choose(button);
}

void LevelPlayer::SeeCredits() {
  auto isAtTitle = [&] {
    AnswerDialog("Confirm");
    return Manager().GameState->GameStateType() == GameStateType::Title && !Manager().IsTransitioning &&
           !MenuManager::Instance()->IsTransitioning();
  };
  Until("the credits have led back to the title", isAtTitle, 100);
}

void LevelPlayer::GoOn() {
  const LevelInterface* solved = Level();
  Until("the way on is offered", [&] {
    AnswerDialog("Confirm");
    return Level() != solved || MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady();
  });
  if (Level() != solved) return;  // it has left by itself
  Choose("Next Level");
  Until("it leaves", [&] {
    AnswerDialog("Confirm");
    return Level() != solved;
  });
}

DragObject& LevelPlayer::Loose(const std::string& name) { return *Thing(name).Get<DragObject>(); }
std::string LevelPlayer::Solution() { return Level() ? Level()->Level()->solvedSolutionId : ""; }
bool LevelPlayer::IsSaved() {
  const std::shared_ptr<SaveData> save = SaveSystem::ReadFile();
  return std::ranges::any_of(save->levelCompletionData, [&](const SaveData::LevelCompletionData& record) {
    return record.levelId == Level()->LevelId() && !record.solutions.empty();
  });
}
void LevelPlayer::GoesOnTo(const std::string& level) {
  Until(level.c_str(), [&] { return Level() && Level()->LevelId() == level; });
}

LevelSolution::LevelSolution(std::string level, std::string id, std::vector<Move> moves, int movesAfterPage,
                             float secondsToPicture)
    : level(std::move(level)),
      id(std::move(id)),
      moves(std::move(moves)),
      movesAfterPage(movesAfterPage),
      secondsToPicture(secondsToPicture) {
  All().push_back(*this);
}

std::vector<Move> LevelSolution::Until(std::size_t move) const { return {moves.begin(), moves.begin() + move}; }

LevelStep::LevelStep(std::string level, std::string step, std::vector<Move> moves, float secondsToPicture)
    : level(std::move(level)), step(std::move(step)), moves(std::move(moves)), secondsToPicture(secondsToPicture) {
  All().push_back(*this);
}

LevelStep::LevelStep(std::string kind, int day, std::string step, float secondsToPicture, std::vector<Move> moves)
    : level(std::move(kind)),
      step(std::move(step)),
      moves(std::move(moves)),
      secondsToPicture(secondsToPicture),
      day(day) {
  All().push_back(*this);
}

std::vector<LevelStep>& LevelStep::All() {
  static std::vector<LevelStep> all;
  return all;
}

std::vector<LevelSolution>& LevelSolution::All() {
  static std::vector<LevelSolution> all;
  return all;
}

std::vector<std::string> LevelSolution::Levels() {
  std::vector<std::string> levels;
  for (const LevelSolution& solution : All())
    if (std::ranges::find(levels, solution.level) == levels.end()) levels.push_back(solution.level);
  return levels;
}

std::string PlainName(std::string name) {
  std::erase_if(name, [](char letter) { return !std::isalnum(letter); });
  return name;
}
