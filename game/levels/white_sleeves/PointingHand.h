#pragma once
#include <optional>

#include "engine/render/DrawPart.h"
#include "engine/render/Sprite.h"

class PowderTray;

// The hand of somebody at a feast of colours. As long as they are white, it reaches for the powder that the player has.
// It turns away from whoever looks just like them. Once the player's hand is the only clean one, it points at that, and
// follows it.
class PointingHand : public DrawPart {
 public:
  Ref<PowderTray> tray;
  Asset<Sprite> open, points;  // none: a paw, which only turns to the player's
  float facing = 0;            // degrees, where it points as drawn
  float reach = 40;            // degrees that it turns to either side
  SETTINGS(DrawPart, tray, open, points, facing, reach)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  float TurnTo(Vec2 at) const;  // degrees, from how it is drawn
  std::optional<Vec2> ReachesFor() const;

  float m_turn = 0;
};
