#pragma once
#include "game/levels/white_sleeves/ColouredHand.h"

class Dirtyables;
class LevelObject;
struct GameEventData;

// The powder at a feast of colours. It is one of the feast's things itself: 0 as long as the player's hand has its
// colour. Colour comes off on what that touches next; a clean hand wipes it off again.
class PowderTray : public Component {
 public:
  Ref<Dirtyables> feast;
  ColouredHand::Pictures colouredHand;
  SETTINGS(Component, feast, colouredHand)

  bool IsOnlyHandClean() const;  // everybody else has all colour

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;

 private:
  bool IsHandColoured() const;
  void Touched(LevelObject& thing);
  void CleanerTaken(LevelObject&) { WipeHand(); }
  void WipeHand();
  void StateChanged(LevelObject& thing, GameEventData& data);

  bool m_isWiping = false;
};
