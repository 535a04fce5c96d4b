#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

// Lets a musician's animator know whether he is "Free" of his cracker, and whether he "Plays" in his place. Once
// taken, he is as large as he was made, though the level finds him crouching, and in front of all crackers.
class BandMember : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Created() override;
  void Update() override;

 private:
  Vec3 m_size;
};
