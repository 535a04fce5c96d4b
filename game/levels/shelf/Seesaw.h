#pragma once
#include "game/objects/ObjectController.h"

class DragObject;

// A board on a single bracket: it tips to the side where more weight stands, the more the further out. Once all stands
// on it, the animator beside this has a cat leap onto its right end, and calls Land; what stands on her side slides off
// from then on. In order as soon as the board has come to rest level with her on it.
class Seesaw : public ObjectController {
 public:
  struct Thing {
    Ref<DragObject> thing;
    float weight = 1;
    RECORD(thing, weight)
  };
  Ref<SceneObject> board;
  std::vector<Thing> things;      // in places on it
  float catsMoment = 0;           // as much as all of them have together on the left, the heavy ones furthest out
  std::string trigger = "Leaps";  // of the animator
  SETTINGS(ObjectController, board, things, catsMoment, trigger)
  OPERATIONS(ObjectController, Land, Rock)

  void Land();
  void Rock();  // as a cradle, for a while

 protected:
  void Started() override;
  void Update() override;

 private:
  float Moment() const;
  bool IsAtRest() const;

  float m_angle = 0, m_speed = 0;  // degrees, and degrees a second
  float m_rested = 0;              // seconds since everything has stood on it
  bool m_isCalled = false, m_bearsCat = false;
};
