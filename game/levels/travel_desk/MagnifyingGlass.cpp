#include "game/levels/travel_desk/MagnifyingGlass.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MagnifyingGlass)

void MagnifyingGlass::Started() { m_home = object().LocalPosition(); }

void MagnifyingGlass::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(object(), this, &MagnifyingGlass::LeftOn);
}

void MagnifyingGlass::LeftOn(DragObject& glass) {
  constexpr float enlarged = 1.8f, lens = 1.2f, grows = 0.9f;
  for (const Thing& seen : things) {
    SceneObject& thing = seen.thing->object();
    if (seen.finishedSign->IsActive() || Length((thing.Position() - glass.object().Position()).xy()) > lens) continue;
    seen.thing->Answer();
    TheTweens.Scale(thing, {enlarged, enlarged, 1}, grows, {.ease = Ease::OutBack});
  }
}

void MagnifyingGlass::Disabled() {
  for (const Thing& seen : things) {
    TheTweens.CancelAll(seen.thing->object());
    seen.thing->object().SetLocalScale({1, 1, 1});
  }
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
