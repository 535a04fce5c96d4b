#pragma once
#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/render/Sprite.h"

class Beckons;
class ClickTrigger;
class Nut;

// Touched, it comes along with the hand, and let go it leaps onto the nut and bites with all its might. That bends it,
// and it goes back to its hook for good.
class Nutcracker : public Component {
 public:
  std::vector<Ref<Nut>> nuts;           // it takes the first that is there and whole
  Asset<Sprite> bent;                   // how it looks afterwards
  std::vector<Ref<Beckons>> objectors;  // who know a better way
  SETTINGS(Component, nuts, bent, objectors)

 protected:
  void Enabled() override;

 private:
  void Touched(ClickTrigger& trigger);
  Routine Bite(Ref<Nut> nut);

  Routine m_bite;
  bool m_hasTried = false;
};
