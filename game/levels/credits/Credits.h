#pragma once
#include "game/flow/Level.h"

class CreditsSections;
class LevelInterface;

// A level without a task: who and what has made the game, in time with its music.
class Credits : public Level {
 public:
  int StartSection = 0;
  Ref<CreditsSections> Sections;
  float StartDelay = 1;                 // seconds from when it is in place to the first section
  std::vector<Ref<SceneObject>> names;  // the words; each holds the CreditsScatterObjects that it is made of
  SETTINGS(Level, StartSection, Sections, StartDelay, names)

  const std::vector<Ref<SceneObject>>& GetScatterableNames() const { return names; }
  float SongTime() const;  // seconds of the sound clock since it became active; pauses don't count
  void CreditsComplete();  // the last section is over

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void HasComeIn(LevelInterface&);
  void GamePaused(GameEventData& data);
  void AnyLevelHasLeft(GameEventData&);

  double StartDSPTime = -1;  // of the sound clock, moved on by each pause
  double m_pausedAt = -1;    // likewise; -1 while it runs
  float m_musicPauseTime = 0;
};
