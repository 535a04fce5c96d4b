#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

class PanObjectBase;

// Runs round the house in a snow globe, always just ahead of whoever turns it. Turned back, it turns as well, and is
// ahead again. Only on the ice it can't: there it skids and doesn't get off. The further it is turned back there the
// nearer it slides, until it runs right into us and is placed. While one hesitates it swings back a little, again and
// again. Out of a hand that turns on, the globe slips back to where it was, and it slides a little, too: then it needs
// to be turned back less far.
class RunsAhead : public LevelObject {
 public:
  Ref<PanObjectBase> globe;
  Ref<SceneObject> ice;      // rides along with the globe
  float slippery = 0.7f;     // units to either side of its middle
  float corner = 2.1f;       // units beside the house, where it has just gone round it
  float turnedBack = 0.06f;  // rounds the other way that are meant, and no mere tremble
  // Of the globe, out of the hand.
  std::vector<Asset<AudioClip>> slipSounds;
  SETTINGS(LevelObject, globe, ice, slippery, corner, turnedBack, slipSounds)
  OPERATIONS(LevelObject, GoHome)

  void GoHome(float seconds);  // turns the globe to where its picture begins, with all that lies in it

 protected:
  void Started() override;
  void Update() override;

 private:
  void Follow(float step);
  void Run(bool isChased);
  float Nearness() const;  // on the ice: from 0, where it skids, to 1, where it runs into us
  void Meet();
  void SlipBack(float rounds);  // out of the hand
  void SwingBack();             // and on again
  void LayIce();

  float m_lastOffset = 0, m_iceHeight = 0;
  float m_side = 1;                 // on which it is ahead: 1 is the right
  float m_turnedBack = 0;           // rounds
  int m_slips = 0;                  // out of the hand, since it is on the ice
  bool m_isOnIce = false;           // still, once it is turned back there
  TweenId m_slip = 0, m_swing = 0;  // of the globe
  float m_hesitates = 0;            // seconds that nobody has turned it on the ice
  float m_runsFor = 0;              // seconds that it runs on
};
