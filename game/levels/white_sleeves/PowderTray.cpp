#include "game/levels/white_sleeves/PowderTray.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "game/mechanics/cleaning/Dirtyables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(PowderTray)

void PowderTray::Started() {
  if (ColouredHand* hand = ColouredHand::OfPlayer()) hand->Wipe();  // of the last feast
}

void PowderTray::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(feast->dirtyObjects, this, &PowderTray::Touched);
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(feast->dirtyObjects, this, &PowderTray::StateChanged);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(feast->cleanerObjects, this, &PowderTray::CleanerTaken);
}

void PowderTray::Disabled() {
  ColouredHand* hand = ColouredHand::OfPlayer();
  if (hand && !feast->IsSolved) hand->Wipe();
}

bool PowderTray::IsHandColoured() const { return object().Get<DirtyObject>()->DirtyIndex() == 0; }

bool PowderTray::IsOnlyHandClean() const {
  const auto* tray = object().Get<DirtyObject>();
  return !IsHandColoured() &&
         std::ranges::all_of(feast->dirtyObjects, [&](DirtyObject* it) { return it == tray || it->DirtyIndex() == 0; });
}

void PowderTray::WipeHand() {
  if (IsHandColoured()) object().Get<DirtyObject>()->Dirty();
}

void PowderTray::Touched(LevelObject& thing) {
  auto& touched = static_cast<DirtyObject&>(thing);
  if (&thing.object() == &object()) return touched.Clean();
  if (IsHandColoured() && touched.DirtyIndex() > 0) {
    touched.Clean();
    return WipeHand();
  }
  m_isWiping = true;
  if (!IsHandColoured()) touched.Dirty();
  m_isWiping = false;
  thing.object().Get<Animator>()->SetTrigger("Pales");
}

void PowderTray::StateChanged(LevelObject& thing, GameEventData&) {
  if (&thing.object() != &object()) {
    if (!m_isWiping) thing.object().Get<Animator>()->SetTrigger("Blooms");
    return;
  }
  ColouredHand* hand = ColouredHand::OfPlayer();
  if (!hand) return;
  if (IsHandColoured()) hand->Colour(colouredHand);
  else hand->Wipe();
}
