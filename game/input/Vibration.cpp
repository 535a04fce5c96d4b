#include "game/input/Vibration.h"

#include "engine/core/World.h"

REGISTER_COMPONENT(Vibration)

Vibration* Vibration::Instance() {
  static Ref<Vibration> instance;
  if (!instance) instance = World::Get().Find<Vibration>();
  return instance;
}

void Vibration::Pulse(float, float) {}
void Vibration::Pickup() {}
void Vibration::Drag(float) {}
void Vibration::Rumble() {}
void Vibration::SFXVibration(const Asset<AudioClip>&) {}
