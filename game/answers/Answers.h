#pragma once
#include "game/answers/Beckons.h"
#include "game/audio/SoundMaterial.h"

class ClickTrigger;
class DragObjectBase;

// It answers a touch: with a motion, and the sound of what it is made of. With others, or things that it minds, it also
// beckons in the same way. It is only seen to move: nothing that lies on it is shaken off. What can be carried answers
// whoever only presses it.
// An animator that knows the trigger "Pressed", or what a ClickTriggerButtonVisual names, moves in its place; and the
// sounds of its ClickTrigger are heard in place of the material's. What it calls answers along with it.
class Answers : public Beckons {
 public:
  INNER_ENUM(Motion,
             None,    // stays still under what lies on it, and is only heard
             Rattle,  // rocks, and stands again
             Knock,   // large and heavy, hardly gives, and knocks twice
             Hop,     // leaves the ground twice, and lands hard
             Give,    // soft, is pressed flat for a moment
             Lean,    // into the hand, as a cat does
             Sway,    // hangs, and swings out
             Nudge,   // seen from above, slides a little and comes back
             Flick,   // a tail, a flag
             Heave)   // pushed up from below, held there for a moment, and dropped

  Motion motion = Motion::Rattle;
  float strength = 1;               // a factor
  SoundMaterial material;           // such as "china"; none: silent
  std::vector<Ref<Answers>> calls;  // what belongs to it, such as somebody's washing to their boots
  Ref<Beckons> says;                // who tells why nothing more comes of the touch, such as a thought
  SETTINGS(Beckons, motion, strength, material, calls, says)
  OPERATIONS(Beckons, Answer, Stir)

  void Answer();                           // moves, and is heard
  void Stir() { Stir(motion, strength); }  // only moves, such as from an animation that has its parts do more
  void Stir(Motion as, float strongly);    // this once in another way
  bool IsMoving() const { return m_moved >= 0; }

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Started() override;  // (replaces)
  void Enabled() override;
  void Update() override;
  bool IsDue() const override { return !(others.empty() && minds.empty()) && Beckons::IsDue(); }
  void Beckon() override { Answer(); }  // (replaces)

 private:
  void Touched(ClickTrigger& trigger);
  void LetGo(DragObjectBase& thing);
  void Move();
  void Call();
  void JoinIn();  // as if it had been touched itself

  float m_moved = -1;  // seconds since the motion began; below 0 it rests
  Motion m_motion = Motion::None;
  float m_strength = 0;
};
