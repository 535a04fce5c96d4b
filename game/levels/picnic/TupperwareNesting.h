#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/ObjectController.h"

class AudioClip;
struct GameEventData;

// Boxes of food, each with a puzzle of its own. Once one is packed it shrinks, with all that are packed already, and
// the next larger one swings in around them. They twitch when something is put over them.
//
// All shrink and turn about their own positions, so these lie in the middle of their floors.
class TupperwareNesting : public ObjectController {
 public:
  struct StackPhase {
    Ref<ObjectController> objectController;  // on the box
    float scaleShrink = 1;            // what happens to all boxes when this one is packed: a factor of their size,
    float rotateAmount = 0;           // degrees to the right,
    float transitionSpeed = 1;        // and the seconds that it takes
    bool ignoreSortingGroup = false;  // off: it lies in front of all later ones
    RECORD(objectController, scaleShrink, rotateAmount, transitionSpeed, ignoreSortingGroup)
  };

  std::vector<StackPhase> tupperwareStacks;          // the innermost first
  float phaseTransitionDelay = 1;                    // seconds from when one is packed to that
  float stackReactScaleAmount = 1;                   // a factor, as far as they twitch
  float stackReactScaleSpeed = 1;                    // seconds of that
  std::vector<Asset<AudioClip>> phaseTransitionSFX;  // as one shrinks, but for the last time
  Asset<AudioClip> lastPhaseTransitionSFX;
  float transitionVolume = 1;
  bool doPlacedSound = false;  // the level's, for each one that is packed
  SETTINGS(ObjectController, tupperwareStacks, phaseTransitionDelay, stackReactScaleAmount, stackReactScaleSpeed,
           phaseTransitionSFX, lastPhaseTransitionSFX, transitionVolume, doPlacedSound)

  void Init();  // shows the first one alone

 protected:
  void Enabled() override;

 private:
  SceneObject& Stack(int index) const;
  void PhaseSolved(GameEventData& details);
  void Shrink(int index, const StackPhase& outgoing, bool isLast);
  void PutAway(const StackPhase& outgoing);
  void BringIn(const StackPhase& next, float seconds);
  void Finish(const StackPhase& last);
  void Twitch(GameEventData& details);

  int m_activeControllerIndex = 0;
  std::vector<Vec3> m_stackControllerScales;  // of those that have shrunk, until they do so again
};
