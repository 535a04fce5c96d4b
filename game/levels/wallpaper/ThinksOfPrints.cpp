#include "game/levels/wallpaper/ThinksOfPrints.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/mechanics/sliding/PanObject.h"

REGISTER_COMPONENT(ThinksOfPrints)

void ThinksOfPrints::Started() { m_lying = object().Position(); }

void ThinksOfPrints::Update() {
  for (const auto& strip : strips)
    if (strip->isBeingGrabbed) m_moved = strip;
  Beckons::Update();
}

const PanObject* ThinksOfPrints::Lacking() const {
  if (!m_moved || !m_moved->Placed()) return m_moved;
  const auto lacks = [](const PanObject* strip) { return !strip->Placed(); };
  return std::ranges::count_if(strips, lacks) == 1 ? &**std::ranges::find_if(strips, lacks) : nullptr;
}

bool ThinksOfPrints::IsDue() const { return Lacking() && Beckons::IsDue(); }

void ThinksOfPrints::Beckon() {
  for (std::size_t i = 0; i < strips.size(); ++i) wish->Children()[i]->SetActive(&*strips[i] == Lacking());
  object().SetPosition(flying->IsActive() ? flying->Position() : m_lying);
  Beckons::Beckon();
}
