#pragma once
#include "engine/render/Sprite.h"
#include "game/objects/LevelObject.h"

class Animator;
class PanObjectBase;
class SpriteRenderer;

// Runs round the house in a snow globe, always just ahead of whoever turns it. Turned back, it turns as well, and is
// ahead again. Only on the ice it can't: there it is seen to skid, and turned back there it runs right into us and is
// placed.
class RunsAhead : public LevelObject {
 public:
  Ref<PanObjectBase> globe;
  Ref<SceneObject> ice;               // rides along with the globe
  float slippery = 0.7f;              // units to either side of its middle
  float corner = 2.1f;                // units beside the house, where it has just gone round it
  float turnedBack = 0.06f;           // rounds the other way that are meant, and no mere tremble
  Ref<Animator> thought;              // of somebody who would like to meet it: comes up once it is left alone
  Ref<SpriteRenderer> wish;           // in that, as seen when it is on the left
  std::vector<Asset<Sprite>> wishes;  // one at each time, in turn
  Asset<Sprite> wishOnIce;            // in their place there
  SETTINGS(LevelObject, globe, ice, slippery, corner, turnedBack, thought, wish, wishes, wishOnIce)
  OPERATIONS(LevelObject, GoHome)

  void GoHome(float seconds);  // turns the globe to where its picture begins, with all that lies in it

 protected:
  void Started() override;
  void Update() override;

 private:
  void Follow(float step);
  void Run(bool isChased);
  void LayIce();
  void IsThoughtOf(bool isChased);

  float m_lastOffset = 0, m_iceHeight = 0;
  float m_side = 1;        // on which it is ahead: 1 is the right
  float m_turnedBack = 0;  // rounds
  bool m_isOnIce = false;  // still, once it is turned back there
  float m_runsFor = 0;     // seconds that it runs on
  float m_untilThought = 0;
  std::size_t m_thoughts = 0;  // of its wishes, so far
};
