#pragma once
#include "game/objects/ObjectController.h"

class GridObject;
class LevelObject;

// Somebody who always lives on the top floor: whichever box stands highest, they soon leap onto it, and into their own
// as soon as none is higher. Once all boxes are in order, but their own stands lower, they move in and leap up with it.
// Its animator has "Home" then. In order while they are at home.
class LivesOnTop : public ObjectController {
 public:
  std::vector<Ref<GridObject>> boxes;
  Ref<GridObject> own;
  Ref<SceneObject> guest;  // what is seen of them on others; its animator hears "Leaps"
  SETTINGS(ObjectController, boxes, own, guest)

  bool AreOn(const LevelObject* box) const;

 protected:
  void Started() override;
  void Update() override;

 private:
  struct Leap {
    Vec2 from;
    float done = 1;  // how much of it; below 0 it is about to begin
    Vec2 GoOn(Vec2 to, float height);
  };

  GridObject* Highest() const;
  Vec2 PlaceOn(const GridObject& box) const;
  bool ComesDownOnThem(const GridObject& box) const;
  void LeapTo(GridObject& box);
  void TakeOwnUpTo(const GridObject& highest);

  Ref<GridObject> m_home;  // for now
  Leap m_leap, m_leapOfOwn;
  float m_longs = 0;  // seconds since they have wanted to be elsewhere
};
