#include "game/levels/travel_desk/MagnifyingGlass.h"

#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MagnifyingGlass)

void MagnifyingGlass::Started() { m_home = object().LocalPosition(); }

void MagnifyingGlass::Disabled() {
  auto* glass = object().Get<DragObject>();
  if (!glass) return;
  glass->FlushTargets();
  glass->snapped = false;
  object().SetLocalPosition(m_home);
}

void MagnifyingGlass::Show() {
  for (std::size_t tried = 0; tried < things.size(); ++tried) {
    const Thing& next = things[m_called++ % things.size()];
    if (!next.finishedSign->IsActive()) return next.thing->Answer();
  }
}
