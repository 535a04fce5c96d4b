#pragma once
#include "engine/animation/AnimationClip.h"
#include "game/flow/Level.h"

class Animator;
class ComputerErrorsController;
class Hourglass;
struct GameEventData;

// A computer that takes its time: once all is solved, the hourglass has to run. The cat hasn't that patience, and walks
// over the keys. It is won as soon as all that comes of it is shut.
class DesktopComputer : public Level {
 public:
  float CatEventDelay = 1;         // seconds for which the cat has patience
  float CatAnimSpeed = 2;          // of its animator
  Ref<SceneObject> ComputerIcons;  // what is there only while the error screen isn't
  Ref<SceneObject> ErrorScreen;
  Ref<Hourglass> HourGlass;
  Ref<::ComputerErrorsController> ComputerErrorsController;
  Asset<AnimationClip> CatAnim;  // for so long the cat has the computer for itself
  Ref<Animator> CatAnimator;     // its object is the cat, with all that it brings about
  SETTINGS(Level, CatEventDelay, CatAnimSpeed, ComputerIcons, ErrorScreen, HourGlass, ComputerErrorsController, CatAnim,
           CatAnimator)

  bool HasShownCat() const { return m_hasShownCat; }

  bool CheckWinCondition(GameEventData& data) override;

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void LetCatWait();
  void PlayCatAnim();
  void CatHasGone();
  void ControllerSolved(GameEventData& data);
  bool IsAllButErrorsSolved() const;

  bool m_hasShownCat = false;
};
