#pragma once
#include <algorithm>

#include "game/mechanics/dance/pieces/SpokePiece.h"

// One of a bunch of forks that hang together: whoever pulls at one has them all.
class ForkMovement : public SpokePiece {
 public:
  Ref<LevelObject> transitionInAfterPhase;  // they grow once this is placed; left empty they are there
  TweenDescription entranceDesc;
  SETTINGS(SpokePiece, transitionInAfterPhase, entranceDesc)

 protected:
  void Started() override;
  void Enabled() override;
  float Limited(float place) const override { return std::min(place, m_rest); }

 private:
  void Grow(LevelObject&);

  Vec3 m_scale;
  float m_rest = 0;  // its place on the spoke at first: there the bunch is closed
};
