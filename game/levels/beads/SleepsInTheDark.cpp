#include "game/levels/beads/SleepsInTheDark.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(SleepsInTheDark)

void SleepsInTheDark::Started() { RegisterObjectController(); }

const SleepsInTheDark::Glow* SleepsInTheDark::Above() const {
  const auto& lights = *row->ObjectsInShuffle();
  if (lights.empty()) return nullptr;  // they are not strung yet
  const LevelObject* middle = lights[lights.size() / 2];
  return &*std::ranges::find_if(glows, [&](const Glow& glow) { return Helpers::Contains(glow.lights, middle); });
}

void SleepsInTheDark::Update() {
  auto& cat = object().Need<Animator>();
  if (const Glow* above = Above(); above != m_above) {
    m_above = above;
    cat.SetTrigger(above->does);
    Report(above == &glows.front());
  }
  if (row->IsSolved && !IsSolved && !m_hasMinded) {
    cat.SetTrigger("Minds");
    night->SetTrigger("BreaksOff");
  }
  m_hasMinded = row->IsSolved;
}
