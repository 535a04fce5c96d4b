#include "game/levels/wallpaper/ThinksOfPrints.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/mechanics/sliding/PanObject.h"

REGISTER_COMPONENT(ThinksOfPrints)

void ThinksOfPrints::Started() { m_lying = object().Position(); }

void ThinksOfPrints::Update() {
  for (const Ref<PanObject>& strip : strips) {
    if (!strip->isBeingGrabbed || (!m_moved.empty() && m_moved.back() == strip)) continue;
    std::erase(m_moved, strip);
    m_moved.push_back(strip);
  }
}

const PanObject* ThinksOfPrints::Lacking() const {
  const auto lacks = [](const PanObject* strip) { return !strip->Placed(); };
  const auto last = std::find_if(m_moved.rbegin(), m_moved.rend(), lacks);
  if (last != m_moved.rend()) return *last;
  const auto first = std::ranges::find_if(strips, lacks);
  return first != strips.end() ? &**first : nullptr;
}

bool ThinksOfPrints::Holds() const { return Lacking(); }

void ThinksOfPrints::Show() {
  const PanObject* lacking = Lacking();
  for (std::size_t i = 0; i < strips.size(); ++i) wish->Children()[i]->SetActive(strips[i] == lacking);
  object().SetPosition(flying->IsActive() ? flying->Position() : m_lying);
}
