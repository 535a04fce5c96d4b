#pragma once
#include "engine/render/DrawPart.h"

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
  // So many seconds after the hand has changed something, it is called once, whatever is said above: unless somebody
  // has spoken meanwhile, or all that was taken lies where it belongs. 0 waits for ever.
  float patience = 0;
  bool onlyPatient = false;  // nothing is said above: it is called for no other reason
  bool evenSettled = false;  // that says nothing: what was taken belongs anywhere
  // Once that is where it belongs, nothing is left to say. Moved last by the hand, it is the turn of whoever wants it.
  // May be empty.
  Ref<LevelObject> wants;
  bool tellsWhy = true;  // off: it only draws the eye, and somebody else still has to speak
  SETTINGS(DrawPart, others, inAnyPlace, minds, mindsLoose, mindsEither, moves, trigger, rest, after, interval,
           patience, onlyPatient, evenSettled, wants, tellsWhy)

  void Ask();  // at once: something has just been done that it minds
  static void AskAll(const std::vector<Ref<Beckons>>& objectors);

 protected:
  static bool SitsWell(const LevelObject& thing);  // in its place, and not as a misfit
  void Enabled() override;
  void Update() override;
  bool HandMoves() const { return m_handMoves; }    // anything of the level
  float SecondsRested() const { return m_rested; }  // since it has done so
  virtual bool IsDue() const;                       // (replace)
  virtual void Beckon();                            // (extend)

 private:
  static bool IsSettled(const LevelObject& thing);
  bool IsAstray(const LevelObject* thing) const;
  bool HaveOthersPlaces() const;
  bool IsLevelWon() const;
  bool IsHeldOrSettled() const;
  bool IsPatienceOver() const;
  void CountMoves();
  void Speak();
  void Rest();

  float m_waits = 0;       // seconds until the next time
  int m_asked = 0;         // in vain
  bool m_isAsked = false;  // by Ask
  int m_moves = 0;
  bool m_handMoves = false;
  float m_rested = 0;        // seconds since the hand has let go
  double m_spokeAt = -1;     // by the clock
  Ref<LevelObject> m_moved;  // what it has let go
};
