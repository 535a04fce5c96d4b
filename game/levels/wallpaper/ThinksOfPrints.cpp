#include "game/levels/wallpaper/ThinksOfPrints.h"

#include "engine/core/SceneObject.h"
#include "game/mechanics/sliding/PanObject.h"

REGISTER_COMPONENT(ThinksOfPrints)

void ThinksOfPrints::Update() {
  for (const auto& strip : strips)
    if (strip->isBeingGrabbed) m_moved = strip;
  Beckons::Update();
}

bool ThinksOfPrints::IsDue() const { return m_moved && !m_moved->Placed() && Beckons::IsDue(); }

void ThinksOfPrints::Beckon() {
  for (std::size_t i = 0; i < strips.size(); ++i) wish->Children()[i]->SetActive(strips[i] == m_moved);
  Beckons::Beckon();
}
