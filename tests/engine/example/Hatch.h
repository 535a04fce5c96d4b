#pragma once
#include "engine/core/Component.h"

class Latch;

ENUM(OpenSide, Up, Down, Left, Right)

// Slides out of its cupboard when one of its latches is pulled.
class Hatch : public Component {
 public:
  float openDistance = 1.5f;  // how far it comes out, in units
  float slideSeconds = 0.4f;
  OpenSide side = OpenSide::Down;
  std::vector<Ref<Latch>> latches;  // may be empty: then only scripts open it

  SETTINGS(Component, openDistance, slideSeconds, side, latches)
  OPERATIONS(Component, Open, Close)

  void Open();
  void Close();
  bool IsOpen() const { return m_isOpen; }

 protected:
  void Started() override;

 private:
  void SlideTo(Vec3 place);

  Vec3 m_closedPlace;
  int m_slide = 0;
  bool m_isOpen = false;
};
