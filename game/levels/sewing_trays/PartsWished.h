#pragma once
#include <vector>

#include "engine/maths/Vector.h"
#include "game/answers/Reason.h"

// What a patient thinks of: its children are pictures of the parts that MissesItsOwn names, in their order, and those
// that are still missing are there. The last one lies in the middle. Once it has all, its own picture is there.
class PartsWished : public Reason {
 public:
  SETTINGS(Reason)

  void Show() override;

 protected:
  void Started() override;

 private:
  std::vector<Vec3> m_places;  // of the pictures
};
