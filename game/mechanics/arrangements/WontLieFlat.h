#pragma once
#include "engine/render/DrawPart.h"

// What lies across another one comes to lie askew, and rocks again and again.
class WontLieFlat : public DrawPart {
 public:
  float degrees = 9;
  SETTINGS(DrawPart, degrees)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  float m_since = 0;  // seconds that it has been lying like this
};
