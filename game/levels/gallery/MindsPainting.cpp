#include "game/levels/gallery/MindsPainting.h"

#include "game/levels/gallery/Frame_RotateObject.h"

REGISTER_COMPONENT(MindsPainting)

void MindsPainting::Update() {
  for (const auto& painting : paintings)
    if (painting->isBeingInteractedWith) m_turned = painting;
  Beckons::Update();
}

bool MindsPainting::IsDue() const { return m_turned && !m_turned->HangsRight() && Beckons::IsDue(); }
