#pragma once
#include "game/behaviours/motion/Beckons.h"

class LevelObject;
class PawPrintsCloth;

// What lies on paw prints can't keep them to itself: as soon as it hides all of these that are left, it stirs now and
// then, and whenever the cloth is wiped over them in vain.
class HidesMud : public Beckons {
 public:
  std::vector<Ref<LevelObject>> prints;
  Ref<PawPrintsCloth> cloth;
  SETTINGS(Beckons, prints, cloth)

 protected:
  void Update() override;
  bool IsDue() const override;

 private:
  bool IsWipedOver() const;

  bool m_wasWipedOver = false;
};
