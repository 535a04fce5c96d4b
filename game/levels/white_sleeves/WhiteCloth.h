#pragma once
#include "engine/core/Component.h"

class Particles;
class Powder;
class SpriteRenderer;

// White cloth, or fur, at a feast of colours. The first powder is all over it, and each further one mixes in. The
// DirtyObject beside it tells whether there is any.
class WhiteCloth : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> coats;
  Ref<Particles> dust;
  SETTINGS(Component, coats, dust)

  void Take(const Powder& powder);

 protected:
  void LateUpdate() override;

 private:
  std::size_t m_taken = 0;
};
