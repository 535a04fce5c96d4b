#pragma once
#include "game/interludes/Interlude.h"

class Animator;

// Animations that play one after another, or all at once.
class AnimSequenceInterlude : public Interlude {
 public:
  INNER_ENUM(SequenceType, Chain, Simultaneous)

  std::string startTrigger = "Start";       // sets off each of them
  std::vector<Ref<Animator>> animSequence;  // with the sounds that lie beside them
  SequenceType sequenceType = SequenceType::Chain;

  SETTINGS(Interlude, startTrigger, animSequence, sequenceType)
  OPERATIONS(Interlude, ProceedToNextAnim, DoAllAnims)

  // A chain goes on when the end of an animation calls this, with the trigger of the next. After the last one, or
  // without a trigger, the scene has been performed.
  void ProceedToNextAnim(const std::string& triggerKey);
  void DoAllAnims(const std::string& triggerKey);  // and leaves them eventEndDelay to play

  void OnTrigger() override;
  void OnComplete() override { ReturnInput(); }

  void ExpectStart() const;  // tells when the startTrigger leads nowhere

 protected:
  void Started() override;

 private:
  int m_seqIndex = 0;  // of the next one in the chain
};
