#pragma once
#include "game/objects/Draggables.h"

class AudioClip;
class QueueMusic;

// Lids fly in, and none fits, so all of them go onto the pile. It shakes under each, and somebody curses; with the last
// one all falls.
class TupperwareLids : public Draggables {
 public:
  Vec2 transitionSpeed{1, 1};        // seconds in which the lids come, and the pile falls
  Vec2 transitionDelay{1, 1};        // steps before the first lid comes, and seconds before the pile falls
  float transitionInStagger = 1;     // seconds of a step, in each of which another lid comes
  Ref<SceneObject> tupperwareStack;  // the pile
  float stackShakeSpeed = 1;         // seconds from one side to the other
  float stackShakeAmount = 10;       // degrees
  Ref<SceneObject> noiseContainer;   // the curse
  float noiseDuration = 1;           // seconds
  bool debugLids = false;            // they come at once
  std::vector<Asset<AudioClip>> lidsTransitionInSfx;  // one of them for each that comes
  std::vector<Asset<AudioClip>> lidsIncorrectSfx;     // for the first that is put down, the second...
  std::vector<Ref<QueueMusic>> lidsMusicQueues;       // likewise
  Asset<AudioClip> lidsFallSfx;
  SETTINGS(Draggables, transitionSpeed, transitionDelay, transitionInStagger, tupperwareStack, stackShakeSpeed,
           stackShakeAmount, noiseContainer, noiseDuration, debugLids, lidsTransitionInSfx, lidsIncorrectSfx,
           lidsMusicQueues, lidsFallSfx)

  bool transitioningOut = false;

  void TransitionIn();
  void TransitionOut();  // once
  bool HasLidOnPile() const;
  bool HasBegun() const { return m_hasBegun; }  // with a lid

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void FlyIn(DragObject& lid, Vec3 home, float delay);
  void LidPlaced(DragObject& lid);
  Routine Shake();
  void Curse();
  void Fall();

  std::vector<Vec3> m_homes;  // of the lids, where they come to
  Routine m_shake;
  TweenId m_turn = 0, m_silence = 0, transitionOutTween = 0;
  int m_lidPlacedIndex = 0;
  bool m_hasBegun = false;
};
