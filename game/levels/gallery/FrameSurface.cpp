#include "game/levels/gallery/FrameSurface.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "game/audio/SoundFX.h"
#include "game/levels/gallery/Frame_RotateObject.h"

REGISTER_COMPONENT(FrameSurface)
REGISTER_COMPONENT(FrameSurfaceActivator)

void FrameSurface::TriggerBegin(Collider& other) {
  const Rigidbody* body = other.Body();
  if (!Frame || !body) return;
  const auto direction = body->Velocity().x < 0 ? DirectionType::Left : DirectionType::Right;
  if (ExitCollisionDirectionDependent && DirectionType != DirectionType::None && DirectionType != direction) return;
  Frame->OnSurfaceCollision(*this, body->object());
}

void FrameSurface::ContactBegin(const Contact&) { SoundFX::Play(CollisionSound); }

void FrameSurfaceActivator::Enabled() {
  if (Surface) Surface->object().SetActive(false);
}

void FrameSurfaceActivator::TriggerBegin(Collider&) {
  if (Surface) Surface->object().SetActive(true);
  object().SetActive(false);
}
