#include "tests/levels/DayPlayer.h"

#include "engine/content/Content.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"

DayPlayer::DayPlayer(const std::string& kind)
    : LevelPlayer("", With::Mouse, {1280, 720}, std::getenv("SHOTS")),
      m_kind(&FindLevel(kind)),
      m_unseen(NewObject("Unseen")) {
  m_unseen->SetActive(false);
  m_unseen = Instantiate(*Content::Get().GetTemplate(m_kind->ContentKey), m_unseen);
}

void DayPlayer::Begin(int seed) {
  RuzirEdozDetails day = Today();
  if (day.levelIndex != m_kind->LevelIndex || day.levelRandomSeed != seed)
    day = {.levelIndex = m_kind->LevelIndex, .dateString = day.dateString, .levelRandomSeed = seed};
  Manager().RuzirEdozManager->SetDailyDetails(day);
  Manager().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
  Until("it has started", [&] { return Level() && Level()->interactable(); });
}

void DayPlayer::GoBack() {
  Manager().levelManager->GoToState(GameStateType::Title);
  Until("it has gone", [&] { return !Level(); });
  Frames(2);
}

void DayPlayer::See(const std::string& moment) {
  if (std::getenv("SHOTS")) Look(m_kind->LevelId() + " " + std::to_string(Today().levelRandomSeed) + " " + moment);
}
