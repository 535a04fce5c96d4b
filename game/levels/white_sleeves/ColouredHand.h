#pragma once
#include "engine/maths/DateTime.h"
#include "engine/render/Sprite.h"
#include "game/input/GameCursor.h"

// The player's hand, once there is colour on it: beside the GameCursor, which has other pictures for so long. It goes
// on after the level, until midnight.
class ColouredHand : public Component {
 public:
  struct Pictures {
    Asset<Sprite> hand, grab, point, pet1, pet2;
    RECORD(hand, grab, point, pet1, pet2)
  };

  SETTINGS(Component)

  static ColouredHand* OfPlayer();  // null while there is no hand

  void Colour(const Pictures& pictures);
  void Wipe();
  bool IsColoured() const { return m_isColoured; }

 protected:
  void Update() override;

 private:
  void Exchange();

  Pictures m_others;  // that it doesn't have now
  bool m_isColoured = false;
  DateTime m_day;
};
