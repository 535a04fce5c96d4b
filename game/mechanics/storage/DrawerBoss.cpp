#include "game/mechanics/storage/DrawerBoss.h"

#include "engine/core/Waits.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(DrawerBoss)

void DrawerBoss::Enabled() {
  Level::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(MainDrawer, this, &DrawerBoss::DrawerTouched);
}

void DrawerBoss::DrawerTouched(Drawer& touched) {
  if (touched.IsTransitioning()) return;
  touched.Jolt();
  if (touched.objectSFX) touched.objectSFX->Collide();
}

Routine DrawerBoss::WhenDrawerRests(float delay, Callback<> then) {
  if (delay > 0) co_await Seconds(delay);
  co_await Until([this] { return MainDrawer && MainDrawer->object().IsActive() && !MainDrawer->IsTransitioning(); });
  then();
}
