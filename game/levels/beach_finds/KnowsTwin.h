#pragma once
#include "engine/render/DrawPart.h"

class PlaceableObject;
struct GameEventData;

// How a find on the towel answers. The closer the hand brings it to where it would lie opposite its twin, the more both
// of them tremble; what has no twin does so near the line. Laid down right beside each other, or opposite but
// at another height, twins shake themselves. Lying right, they try to get up, and so do all others that do, once there
// is a head.
class KnowsTwin : public DrawPart {
 public:
  SETTINGS(DrawPart)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Dropped(GameEventData& data);
  void Placed(GameEventData& data);
  float Nearness() const;  // of the place that it or its twin is looking for: 0 to 1
  const PlaceableObject* Head() const;
  const PlaceableObject& Find() const;

  float m_trembling = 0;              // 0 to 1, on the way
  float m_refuses = 0, m_getsUp = 0;  // seconds that are left of it
};
