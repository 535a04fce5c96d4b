#pragma once
#include "game/mechanics/dance/rings/TweenDescription.h"

class PanObject;
class RadialObject;
struct GameEventData;

// Two rings of round things that roll under the hand, each with a side that belongs up. Once all of the first ring are
// right, they make room, and the second ring comes. With that, the dance is solved.
class RadialSoupCansManager : public Component {
 public:
  Ref<RadialObject> firstRing, secondRing;  // of children with a PanObject below each; the second with runInit off
  float endRadius = 4;                      // of the first ring, when it has made room
  TweenDescription movementDesc;
  SETTINGS(Component, firstRing, secondRing, endRadius, movementDesc)

  bool isOnSecondRing = false;

 protected:
  void Enabled() override;

 private:
  void ObjectPlaced(GameEventData& data);
  static std::vector<PanObject*> CansOf(const RadialObject& ring);
  void MoveToNextPhase();
};
