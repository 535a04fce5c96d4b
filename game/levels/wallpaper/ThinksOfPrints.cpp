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
  Beckons::Update();
}

const PanObject* ThinksOfPrints::Lacking() const {
  const auto lacks = [](const PanObject* strip) { return !strip->Placed(); };
  const auto last = std::find_if(m_moved.rbegin(), m_moved.rend(), lacks);
  if (last != m_moved.rend()) return *last;
  constexpr float longPause = 5;  // seconds
  const bool mayBeStuck = std::ranges::count_if(strips, lacks) == 1 || SecondsRested() > longPause;
  const auto first = std::ranges::find_if(strips, lacks);
  return mayBeStuck && first != strips.end() ? &**first : nullptr;
}

bool ThinksOfPrints::IsDue() const { return Lacking() && Beckons::IsDue(); }

void ThinksOfPrints::Beckon() {
  const PanObject* lacking = Lacking();
  for (std::size_t i = 0; i < strips.size(); ++i) wish->Children()[i]->SetActive(strips[i] == lacking);
  object().SetPosition(flying->IsActive() ? flying->Position() : m_lying);
  Beckons::Beckon();
}
