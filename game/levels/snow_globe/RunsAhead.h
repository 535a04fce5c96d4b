#pragma once
#include "game/objects/LevelObject.h"

class Animator;
class PanObjectBase;

// Runs round the house in a snow globe, always just ahead of whoever turns it. Turned back after a chase, it runs right
// into them: then it is placed. Turned back too early it slips, and gets away. It is seen to be dizzy once it is time.
class RunsAhead : public LevelObject {
 public:
  Ref<PanObjectBase> globe;
  float chase = 0.5f;         // rounds that it is chased before
  float slip = 0.1f;          // after so many it slips, at least
  float turnedBack = 0.125f;  // rounds the other way that are meant, and no mere tremble
  Vec2 corner;                // to either side, where it has just gone round the house, and where it waits at rest
  SETTINGS(LevelObject, globe, chase, slip, turnedBack, corner)
  OPERATIONS(LevelObject, GoHome)

  void GoHome(float seconds);  // turns the globe to where its picture begins, with all that lies in it

 protected:
  void Started() override;
  void Update() override;

 private:
  void Follow(float step);
  void Run(bool isChased);

  float m_lastOffset = 0;
  float m_side = 1;                      // on which it is ahead: 1 is the right
  float m_chased = 0, m_turnedBack = 0;  // rounds
  float m_seenSide = 1;                  // where it still lies after a slip
  float m_runsFor = 0, m_liesFor = 0;    // seconds that it runs on, or lies there
};
