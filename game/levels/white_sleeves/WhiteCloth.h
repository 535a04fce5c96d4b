#pragma once
#include "engine/core/Component.h"

class Particles;
class Powder;
class SpriteRenderer;

// White cloth, or fur, at a feast of colours: every coat of powder keeps the colour that it was given. How many there
// are is told by the DirtyObject beside it.
class WhiteCloth : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> coats;  // the first one first
  Ref<Particles> dust;
  SETTINGS(Component, coats, dust)

  void Take(const Powder& powder);  // as its last coat

 protected:
  void LateUpdate() override;

 private:
  std::size_t Count() const;
};
