#pragma once
#include "game/objects/DragObjectBase.h"

class Animator;

// A cat that nobody can hurry. There is no hand until it has finished what it does first; then it lets itself be
// stroked, once, and keeps the hand.
class CatInterludeLevelObject : public DragObjectBase {
 public:
  INNER_ENUM(CatVisualState, Sit, Pet, Blink, Yawn, Clean, Lick, Knock, Paws, Stretch, Start)
  struct AnimationLengths {
    std::string name;  // of a state
    float length = 0;  // seconds until the next one
    RECORD(name, length)
  };

  std::vector<Ref<Collider>> petColliders;         // where it can be stroked; the first is also its own
  std::vector<CatVisualState> preIntroOrder;       // what it does first, each a trigger of its body,
  std::vector<CatVisualState> stateOrder;          // and then again and again, while it waits
  std::vector<AnimationLengths> animationLengths;  // of the first ones, and of the rest before them, Start
  float SecondsBetweenChangesPostIntroMinimum = 3, SecondsBetweenChangesPostIntroMaximum = 3;  // of the others
  bool startRandomizedDelayTime = false;                                                       // these for all of them
  Ref<Animator> CatBodyAnimator;
  Ref<SceneObject> hand;  // drawn in place of the player's own, once it has stroked the cat; may be empty
  // ---- Something else that moves meanwhile, such as its tail
  Ref<Animator> CatAuxAnimator;
  bool usingAuxAnimator = false, auxAnimatorRepeats = false;
  std::string auxAnimTrigger = "Tail Flick";
  float secondsBetweenAuxiliaryAnimator = 4;
  SETTINGS(DragObjectBase, petColliders, preIntroOrder, stateOrder, animationLengths,
           SecondsBetweenChangesPostIntroMinimum, SecondsBetweenChangesPostIntroMaximum, startRandomizedDelayTime,
           CatBodyAnimator, hand, CatAuxAnimator, usingAuxAnimator, auxAnimatorRepeats, auxAnimTrigger,
           secondsBetweenAuxiliaryAnimator)

  // ---- State, readable by all
  bool mouseAvailable = false;  // there is a hand to stroke it with
  bool catPet = false;
  bool postIntroAnimFinished = false;
  CatVisualState previousState = CatVisualState::Start;

  void Init() override;

 protected:
  void Started() override;
  void Enabled() override;   // (replaces)
  void Disabled() override;  // (replaces)
  void Update() override;

 private:
  float SecondsToNextState() const;
  void ScheduleNextState();
  void NextState();
  void ScheduleAuxiliary();
  void Clicked(GameEventData& data);

  std::size_t m_animIndex = 0;  // of the next state in its list
};
