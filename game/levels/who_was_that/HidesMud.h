#pragma once
#include "game/answers/Reason.h"

class LevelObject;
class PawPrintsCloth;

// What lies on paw prints can't keep them to itself: as soon as it hides all of these that are left, it stirs now and
// then, and whenever the cloth is wiped over them in vain.
class HidesMud : public Reason {
 public:
  std::vector<Ref<LevelObject>> prints;
  Ref<PawPrintsCloth> cloth;
  SETTINGS(Reason, prints, cloth)

  bool Holds() const override;

 protected:
  void Update() override;

 private:
  bool IsWipedOver() const;

  bool m_wasWipedOver = false;
};
