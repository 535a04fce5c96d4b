#pragma once
#include "game/answers/Reason.h"

class Collider;
struct GameEventData;

// A hole in a lining, through which something has slipped. It is sewn up as soon as that is out; until then nothing
// else stays on the bump, which stirs when that is all that is still missing.
class Tear : public Reason {
 public:
  Ref<Collider> bump;
  std::string mends = "Mend";  // what its animator is told then
  SETTINGS(Reason, bump, mends)

  bool Holds() const override;

 protected:
  void Enabled() override;

 private:
  void Taken(GameEventData& data);
  void Dropped(GameEventData& data);

  bool m_isMended = false;
};
