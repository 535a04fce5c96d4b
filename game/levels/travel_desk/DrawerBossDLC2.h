#pragma once
#include "game/mechanics/storage/DrawerBoss.h"
#include "game/objects/ObjectController.h"

// A drawer with a hub, on which the player chooses what fills it the next time it opens: one of three puzzles, each of
// three steps in order. What is finished is saved, and stays so.
class DrawerBossDLC2 : public DrawerBoss {
 public:
  INNER_ENUM(BossPhaseState, None, Hub, Compass, Knife, Lock)
  static constexpr int kSteps = 3;  // of each puzzle; and there are so many to choose on the hub
  struct BossPhaseDetails {
    BossPhaseState phaseState = BossPhaseState::None;
    Ref<ObjectController> objectController;  // its object holds all that lies in the drawer then
    Ref<SceneObject> finishedSign;           // shows from then on that it is finished; may be empty
    int numPhaseSolutionsFound = 0;          // steps; on the hub, phases that were chosen
    RECORD(phaseState, objectController, finishedSign)

    bool IsSolved() const { return numPhaseSolutionsFound == kSteps; }
    bool IsHubPhase() const { return phaseState == BossPhaseState::Hub; }
    bool IsPuzzlePhase() const { return !IsHubPhase(); }
    std::string SolutionId() const;  // under which it is saved
  };

  std::vector<BossPhaseDetails> PhaseDetails;  // the puzzles as the hub's solutions name them, then the hub
  BossPhaseState StartState = BossPhaseState::Hub;
  float puzzlePhaseDelay = 0.5f;              // seconds from a step to the next one
  std::vector<Ref<SceneObject>> MusicQueues;  // for each change of what lies in the drawer, with one or more requests
  SETTINGS(DrawerBoss, PhaseDetails, StartState, puzzlePhaseDelay, MusicQueues)

  BossPhaseDetails* Phase(BossPhaseState state);  // null when there is none
  const BossPhaseDetails* Phase(BossPhaseState state) const;
  BossPhaseDetails* ActivePhase() { return Phase(m_currentState); }
  void ProceedToPhase(BossPhaseState state);  // by way of the closed drawer
  void ProceedToPhaseAtIndex(int index);

  std::vector<Asset<Sprite>> Hints() const override;
  bool CheckWinCondition(GameEventData& data) override;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Resume();
  void BeginMusic();
  void BeginBoss(LevelInterface&);
  void SetPuzzleActive(BossPhaseState state);
  void TidyHub(const BossPhaseDetails& hub);
  void OpenDrawer();
  void PhaseIsOpen();
  void QueuePhaseMusic();

  bool IsAccepted(const BossPhaseDetails& phase, int solutionId) const;
  const BossPhaseDetails* Chosen(int solutionId) const;  // by the hub; null for any other solution of it
  void SolutionFound(BossPhaseDetails& phase, int solutionId);
  void NextStep();  // shows it, and tells of it
  void Refuse(const BossPhaseDetails& phase);
  void SavePhase(const BossPhaseDetails& phase);
  void LeavePhase(int solutionId);
  bool AreAllPhasesSolved() const;

  BossPhaseState m_currentState = BossPhaseState::None;
  bool m_bossStarted = false;  // the drawer has opened once
  bool m_isChanging = false;   // something else is about to lie in it, so no solution counts
  int m_currentMusicQueue = 0;
};
