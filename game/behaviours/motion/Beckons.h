#pragma once
#include "engine/render/DrawPart.h"
#include "game/input/HandsRest.h"

class LevelObject;

// What is still missing, or waits for it, such as a lid, a door or a paw; or who minds how things are. As long as all
// that is said here holds, and the level isn't solved, its animator is called again and again, each time after a longer
// pause.
class Beckons : public DrawPart {
 public:
  std::vector<Ref<LevelObject>> others;  // all have their places; may name itself, too, which doesn't count
  bool inAnyPlace = false;               // which needn't be where they belong
  std::vector<Ref<LevelObject>> minds;   // the hand rests, and one of these is in a place that isn't its own
  bool mindsLoose = false;               // or wherever else the hand has put it down
  bool mindsEither = false;              // that, or what is said of the others, is enough
  int moves = 0;                         // the hand has moved something that often, and rests
  std::string trigger = "Beckon";
  std::string rest;    // a state of the animator: ends it once that holds no more, or the hand goes on; may be empty
  float after = 1.2f;  // seconds until the first time: the last thing has settled, and been seen
  float interval = 4;  // seconds between that and the second
  // Seconds that the hand rests after a change before its Level asks it to speak, whatever is said above, if nobody
  // else has: see BreaksSilence. 0 waits for ever.
  float patience = 0;
  bool onlyPatient = false;  // nothing is said above: it is called for no other reason
  bool evenSettled = false;  // also when all that was taken lies where it belongs, as when there is more to take
  // Once that is where it belongs, nothing is left to say. Moved last by the hand, it is the turn of whoever wants it.
  // May be empty.
  Ref<LevelObject> wants;
  bool tellsWhy = true;  // off: it only draws the eye, and somebody else still has to speak
  SETTINGS(DrawPart, others, inAnyPlace, minds, mindsLoose, mindsEither, moves, trigger, rest, after, interval,
           patience, onlyPatient, evenSettled, wants, tellsWhy)

  void Ask();  // at once: something has just been done that it minds
  static void AskAll(const std::vector<Ref<Beckons>>& objectors);
  static bool HasAnybodySpoken(const SceneObject& level, double withinSeconds);  // and told why
  // Neither is the level won, nor has it what it wants, nor is it itself in the hand or in its place.
  bool MaySpeak() const;
  double EnabledAt() const { return m_enabledAt; }  // as when the next step of a level begins

 protected:
  void Enabled() override;
  void Update() override;
  bool HandMoves() const { return m_hand.IsBroken(); }      // anything of the level
  float SecondsRested() const { return m_hand.Seconds(); }  // since it has done so
  double SpokeAt() const { return m_spokeAt; }              // and told why, by the clock; below 0 never
  LevelObject* LastMoved() const { return m_hand.LastMoved(); }
  virtual bool IsDue() const;  // (replace)
  virtual void Beckon();       // (extend)

 private:
  bool IsAstray(const LevelObject* thing) const;
  bool HaveOthersPlaces() const;
  bool IsLevelWon() const;
  void Speak();
  void Rest();

  float m_waits = 0;       // seconds until the next time
  int m_asked = 0;         // in vain
  bool m_isAsked = false;  // by Ask
  HandsRest m_hand;
  int m_moves = 0;
  double m_spokeAt = -1, m_enabledAt = -1;
};
