#include "game/mechanics/arrangements/PlaceableObject.h"

#include <cmath>

#include "engine/physics/PolygonCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(PlaceableObject)

void PlaceableObject::Init(Asset<Sprite> sprite, bool symmetrical) {
  Symmetrical = symmetrical;
  if (renderer) renderer->sprite = sprite;
  ResetCollider();
}

void PlaceableObject::ResetCollider() {
  DestroyNow(collider);
  collider = object().Add<PolygonCollider>();
}

// ---- Its mirror image

void PlaceableObject::SetPartner(PlaceableObject& partner) {
  m_partner = &partner;
  partner.m_partner = this;
  partner.m_isMirrorImage = true;
  partner.object().SetParent(object().Parent(), Keep::Local);
  partner.object().SetLocalRotation(-object().LocalRotation());
  for (float& angle : partner.pickupAngles) angle = -angle;
  if (partner.renderer && partner.renderer->object().Scale().x > 0) {
    SceneObject& picture = partner.renderer->object();
    const Vec3 scale = picture.LocalScale();
    picture.SetLocalScale({-scale.x, scale.y, scale.z});
  }
  SyncColliders(partner);
}

void PlaceableObject::SyncColliders(PlaceableObject& partner) const {
  const auto* own = collider.As<PolygonCollider>();
  auto* others = partner.collider.As<PolygonCollider>();
  if (own && others) others->SetPaths(own->Paths());
}

bool PlaceableObject::IsSymmetricallyPositioned(float maxDist) const {
  const Vec2 place = object().Position().xy();
  if (Symmetrical) return std::abs(place.x) <= maxDist;
  if (!m_partner) {
    LogError("No partner found for " + object().name);
    return false;
  }
  const Vec2 opposite = m_partner->object().Position().xy();
  return Length(place - Vec2{-opposite.x, opposite.y}) <= maxDist;
}

Bounds PlaceableObject::GetConfinementAreaBounds() const {
  return ConfinementArea && ConfinementArea->IsEnabled() ? ConfinementArea->WorldBounds()
                                                         : Helpers::WorldScreenBounds(false);
}

// ---- Its exact place

void PlaceableObject::Snap(Vec2 snapPos, Callback<PlaceableObject&> onSnapped, bool mute) {
  TheTweens.CancelAll(object());
  if (!SnapOnDrop) return;
  Snapped = true;
  if (!mute && objectSFX) objectSFX->SnapSound(true, SnapSpeed);
  auto tell = [this](float, float) { GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = this}); };
  auto arrive = [this, onSnapped] {
    GameEventManager::AddGameEvent<GameEvent_ObjectSnapped>({.LevelObject = this});
    onSnapped(*this);
  };
  m_snap = TheTweens.Move(
      object(), Vec3(snapPos), SnapSpeed,
      {.ease = Ease::OutBack, .overshoot = SnapOvershoot, .onStep = {this, tell}, .onComplete = {this, arrive}});
}

void PlaceableObject::OnPickup() {
  UnSnap();
  if (!m_partner) return;
  m_partner->UnSnap();
  m_partner->SetPlaced(false);
}
