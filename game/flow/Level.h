#pragma once
#include "engine/core/Component.h"
#include "game/flow/LevelType.h"

class AudioClip;
class Interlude;
class LevelObject;
class LevelRandomizer;
class ObjectController;
class QueueMusic;
class Sprite;
struct GameEventData;

// At the root of every level's content: knows the level's objects and puzzle controllers, and decides when it is won.
// Levels with a script of their own derive from it.
class Level : public Component {
 public:
  ::LevelType LevelType = ::LevelType::Puzzle;    // a Chapter needs no solution
  std::vector<Ref<LevelObject>> allLevelObjects;  // controllers add theirs; list those that manage themselves
  bool keepScore = false;                         // it has to be solved maxScore times
  int maxScore = 1;
  bool preventSkipping = false;
  Color backgroundColor{0, 0, 0, 0};
  std::vector<Asset<Sprite>> hints;          // in page order
  Asset<AudioClip> overrideTransitionInSfx;  // in place of the level manager's
  Asset<AudioClip> overrideTransitionOutSfx;
  Vec2 overrideTransitionDelays;             // seconds before it slides in and out; 0 is the level manager's
  Vec2 overrideTransitionOvershoot{-1, -1};  // of both slides; 0 is none, below 0 the level manager's

  SETTINGS(Component, LevelType, allLevelObjects, keepScore, maxScore, preventSkipping, backgroundColor, hints,
           overrideTransitionInSfx, overrideTransitionOutSfx, overrideTransitionDelays, overrideTransitionOvershoot)

  // ---- State, readable by all
  std::vector<Ref<ObjectController>> objectControllers;  // in the order of registering
  std::vector<Ref<Interlude>> interludes;
  std::vector<Ref<QueueMusic>> musicQueues;
  std::string solvedSolutionId;  // empty until it is solved
  int score = 0;                 // how often it has been solved
  bool hintUsed = false;
  bool interactable = false;  // the input gate; ask LevelInterface::interactable()
  bool conditionMet = false;  // it is won, though closing scenes may still play
  bool winIsRecorded = false;

  std::string LevelId() const;
  bool Solved() const { return !solvedSolutionId.empty(); }
  bool Completed() const { return m_levelComplete; }
  bool Skipped() const { return Completed() && !Solved(); }
  bool IsRandomized() const { return m_isRandomized; }
  int RandomSeed() const;  // -1 without a randomiser
  bool HasInterludes() const { return !interludes.empty(); }
  Interlude* OutstandingInterlude() const;  // one that is still to be over; null when all are

  // ---- Hooks of level scripts
  virtual bool IsTransitioning() const { return false; }
  virtual Color BackgroundColor() const;
  virtual bool ColoursMatter() const { return true; }  // where there are clearer ones at all
  virtual std::vector<Asset<Sprite>> Hints() const { return hints; }
  virtual bool HintUsed() const { return hintUsed; }
  virtual void SetLevelHintTaken(bool usedHint) { hintUsed = usedHint; }
  virtual void Init(int randomSeed);  // once, right after loading, before anything in it has started
  virtual void SetupLevelObjects(const std::vector<Ref<LevelObject>>& levelObjects, bool clear, bool sortObjects);
  virtual bool CheckWinCondition(GameEventData& data);  // a controller reports that it is solved

  void RegisterObjectController(ObjectController& controller);
  std::string GetSolutionId(ObjectController& solvedController) const;
  void LevelCompleted();  // freezes it
  void DeactivateLevelObjects();

 private:
  std::string SolutionIdOfSets(ObjectController& solvedController) const;

  bool m_isRandomized = false;
  bool m_levelComplete = false;
  int m_levelObjectIndex = 0;  // of the next object, for its depth
  Ref<LevelRandomizer> m_randomizer;
};
