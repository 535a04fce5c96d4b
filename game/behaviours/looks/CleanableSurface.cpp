#include "game/behaviours/looks/CleanableSurface.h"

#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(CleanableSurface)

Asset<Sprite>* CleanableSurface::Picture() const { return SpriteRenderer ? &SpriteRenderer->sprite : nullptr; }
Color* CleanableSurface::Ink() const { return &SpriteRenderer->color; }
Vec2 CleanableSurface::PixelAt(Vec2 point) const { return SpriteRenderer->PixelAt(point); }

void CleanableSurface::Enabled() {
  if (SurfaceDetails) CleanableSurfaceManager::Instance().CreateCleanable(*this);
}

// Its picture is copied once it is really seen: those of hidden menus would take long, and much memory.
void CleanableSurface::Started() {
  CleanableSurfaceManager::Instance().CreateCleanable(*this);
  m_surfaceCollider = object().Get<Collider>();
  m_surfaceSFX = object().Get<ObjectSFX>();
}

void CleanableSurface::Update() {
  if (m_surfaceSFX && IsBeingWiped()) m_surfaceSFX->DragSound();
  if (ClearOnThresholdMet && IsCleaned()) FadeWhatIsLeft();
}

void CleanableSurface::FadeWhatIsLeft() {
  constexpr float seconds = 0.6f;
  if (SurfaceDetails->CleanNormal == 1) return;
  Ink()->a -= TheClock.realFrame / seconds;
  if (Ink()->a > 0) return;
  SurfaceDetails->Clear();
  Ink()->a = 1;
}

bool CleanableSurface::IsWiperHeld() const {
  const auto* thing = CanBeWiped() ? WipeObject->Get<DragObjectBase>() : nullptr;
  return thing && thing->isBeingHeld;
}

bool CleanableSurface::IsBeingWiped() const {
  return IsWiperHeld() && m_surfaceCollider->Contains(WipeObject->Position().xy());
}

void CleanableSurface::ResetDirt() {
  if (!SurfaceDetails) return;
  SurfaceDetails->ResetDirt();
  Ink()->a = 1;
}
