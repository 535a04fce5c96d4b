#pragma once
#include "engine/core/Component.h"

class Collider;

// A pair of sleeping eyes that has been laid on a head of another width: it tries to be as wide, and can't. Its
// animator is told "Widens" or "Narrows"; after a while once more.
class TriesOn : public Component {
 public:
  std::vector<Ref<Collider>> heads;  // from the narrowest to the widest
  Ref<Collider> own;                 // one of them
  SETTINGS(Component, heads, own)

 protected:
  void Update() override;

 private:
  float m_waits = 0;  // seconds until the next time
};
