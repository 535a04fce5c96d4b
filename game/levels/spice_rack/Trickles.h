#pragma once
#include "game/answers/Reason.h"
#include "game/levels/spice_rack/JarsContainer.h"

class Particles;

// Nearly all of a row's powder runs on from jar to jar: where it doesn't, some of the higher one trickles into the
// lower one.
class Trickles : public Reason {
 public:
  Ref<JarsContainer> board;
  std::vector<Ref<Particles>> grains;  // for one such place each: more aren't minded
  SETTINGS(Reason, board, grains)

  bool Holds() const override;
  void Show() override;

 protected:
  void Update() override;

 private:
  struct Step {
    Ref<SpiceJar> higher, lower;
  };
  std::vector<Step> Steps() const;

  float m_seconds = 0;  // that it goes on
};
