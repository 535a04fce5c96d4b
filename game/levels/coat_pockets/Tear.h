#pragma once
#include "game/behaviours/motion/Beckons.h"

class Collider;
struct GameEventData;

// A hole in a lining, through which something has slipped. It is sewn up as soon as that is out; until then nothing
// else stays on the bump, which stirs when that is all that is still missing.
class Tear : public Beckons {
 public:
  Ref<Collider> bump;
  std::string mends = "Mend";  // what its animator is told then
  SETTINGS(Beckons, bump, mends)

 protected:
  void Enabled() override;
  bool IsDue() const override;

 private:
  void Taken(GameEventData& data);
  void Dropped(GameEventData& data);

  bool m_isMended = false;
};
