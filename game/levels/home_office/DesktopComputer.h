#pragma once
#include "engine/animation/AnimationClip.h"
#include "game/flow/Level.h"

class Animator;
class ComputerErrorsController;
class Hourglass;
struct GameEventData;

// A computer over whose keys a cat walks once: soon, or as soon as all else is solved and the hourglass is turned over
// in time. It is won by turning that over in time once the cat was there, and all that came of it is shut.
class DesktopComputer : public Level {
 public:
  float CatEventDelay = 2;         // seconds until the cat comes; 0 once it has
  float CatAnimSpeed = 2;          // of its animator
  Ref<SceneObject> ComputerIcons;  // what is there only while the error screen isn't
  Ref<SceneObject> ErrorScreen;
  Ref<Hourglass> HourGlass;
  Ref<::ComputerErrorsController> ComputerErrorsController;
  Asset<AnimationClip> CatAnim;  // for so long the cat has the computer for itself
  Ref<Animator> CatAnimator;     // its object is the cat, with all that it brings about
  SETTINGS(Level, CatEventDelay, CatAnimSpeed, ComputerIcons, ErrorScreen, HourGlass, ComputerErrorsController, CatAnim,
           CatAnimator)

  bool HasShownCat() const { return CatEventDelay <= 0; }
  bool IsCatAnimPlaying() const;
  void PlayCatAnim();

  bool CheckWinCondition(GameEventData& data) override;

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void CatHasGone();
  void ControllerSolved(GameEventData& data);
  bool IsAllButErrorsSolved() const;
};
