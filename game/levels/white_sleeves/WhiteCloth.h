#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"

class Particles;
class Powder;
class SpriteRenderer;

// White cloth, or fur, at a feast of colours. Each powder covers the one before.
class WhiteCloth : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> coats;
  Ref<Particles> dust;
  SETTINGS(Component, coats, dust)

  void Take(const Powder& powder);
  bool IsWhite() const { return !m_hasColour; }
  bool IsLike(const WhiteCloth& other) const { return m_hasColour && other.m_hasColour && m_ink == other.m_ink; }

 private:
  bool m_hasColour = false;
  Color m_ink;
};
