#pragma once
#include "game/objects/ObjectController.h"

class GridObject;
class LevelObject;

// Somebody who always lives on the top floor: whichever box stands highest, they soon leap onto it, and into their own
// as soon as none is higher. Its animator has "Home" then. In order while they are at home.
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
  GridObject* Highest() const;
  Vec2 PlaceOn(const GridObject& box) const;
  void LeapTo(GridObject& box);

  Ref<GridObject> m_home;  // for now
  Vec2 m_from;
  float m_leapt = 1;  // how much of the last leap is done
  float m_longs = 0;  // seconds since another box has stood higher
};
