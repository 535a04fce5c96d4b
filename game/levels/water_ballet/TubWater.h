#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"

class RadialDance;
struct GameEventData;

// The water of a dance. A heavy drop falls, and its ring carries it over the whole tub. It lies above the water before.
class TubWater : public Component {
 public:
  Ref<RadialDance> dance;
  Ref<SceneObject> ring;  // the mask within which it is seen, as large as it gets. What lies below it is its crest
  TweenDescription spreads{.time = 1.1f, .type = Ease::InOutQuad};
  SETTINGS(Component, dance, ring, spreads)

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void DanceEntered(GameEventData& data);
  void HasSpread();

  Vec3 m_size;
};
