#pragma once
#include "game/mechanics/storage/DrawerBoss.h"

class AnimationTrigger;
class CollarKey;
class Collider;
class Draggables;

// A drawer with one puzzle below the other, each behind a key of its own that the cat has on its collar. Solved, a
// puzzle is locked away, and the next key shows.
class DrawerBossDLC1 : public DrawerBoss {
 public:
  std::vector<Ref<ObjectController>> puzzleControllers;  // each in the main drawer's child of the same place
  std::vector<Ref<CollarKey>> collarKeys;                // the one that opens each; inactive before
  std::vector<Ref<SceneObject>> keys;  // these once they are in the lock, and another one that comes at the end
  Ref<Collider> lock;

  // ---- The introduction, by a drawer that stands in for the main one until then
  Ref<AnimationTrigger> introTrigger;  // on that drawer
  float introDelay = 1;                // seconds from when the level has come in
  Vec2 introDrawerTransitionToPos;     // where that drawer goes, below its parent
  float animDrawerSpeed = 0;           // seconds for it
  Asset<AudioClip> animDrawerOpenSFX, animDrawerCloseSFX;

  Vec2 outroDrawerTransitionToPos;  // where the finale opens the main drawer, below its parent

  SETTINGS(DrawerBoss, puzzleControllers, collarKeys, keys, lock, introTrigger, introDelay, introDrawerTransitionToPos,
           animDrawerSpeed, animDrawerOpenSFX, animDrawerCloseSFX, outroDrawerTransitionToPos)
  OPERATIONS(DrawerBoss, OnIntroAnimationComplete, OnKeyTurnComplete)

  int CurrentPuzzleIndex = 0;  // the number of puzzles, once all are solved

  void OnIntroAnimationComplete();
  void OnKeyTurnComplete();

 protected:
  void Enabled() override;
  void DrawerTouched(Drawer& touched) override;

 private:
  SceneObject* DrawerIntro() const;
  bool PuzzlesRemain() const { return CurrentPuzzleIndex < static_cast<int>(puzzleControllers.size()); }
  Draggables* CurrentPuzzle() const;
  void BeginIntro(LevelInterface&);
  void StartPuzzles();
  void ShowKey();
  void Jingle();
  void KeyLetGo(LevelObject& key);
  void OpenPuzzle();
  void SetPuzzleActive(int puzzle, bool active);
  void SetPuzzleObjectsActive(bool active);
  void SomethingPlaced(GameEventData& data);
  void SomethingSolved(GameEventData& data);
  void LockPuzzleAway();

  std::vector<Ref<ObjectController>> m_completed;
};
