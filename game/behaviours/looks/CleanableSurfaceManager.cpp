#include "game/behaviours/looks/CleanableSurfaceManager.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/ui/Canvas.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(CleanableSurfaceManager)

CleanableSurfaceManager& CleanableSurfaceManager::Instance() {
  auto* found = World::TheOne<CleanableSurfaceManager>();
  return found ? *found : *NewObject("CleanableSurfaceManager")->Add<CleanableSurfaceManager>();
}

void CleanableSurfaceManager::CreateCleanable(CleanableSurface& surface) {
  Asset<Sprite>* picture = surface.Picture();
  if (!picture || !*picture) return;
  if (surface.SurfaceDetails && surface.SurfaceDetails->Shown() == *picture) return;
  surface.SurfaceDetails = std::make_unique<SurfaceDetails>(**picture);
  *picture = surface.SurfaceDetails->Shown();
  std::erase_if(CleanableSurfaces, [&](const CleanableSurface* known) { return !known || known == &surface; });
  CleanableSurfaces.push_back(&surface);
}

bool CleanableSurfaceManager::IsCleaningObject(const SceneObject& object) const {
  return std::ranges::any_of(
      CleanableSurfaces, [&](const CleanableSurface* surface) { return surface && surface->WipeObject == &object; });
}

bool CleanableSurfaceManager::HasCleanedAll(const SceneObject& object) const {
  return std::ranges::all_of(CleanableSurfaces, [&](const CleanableSurface* surface) {
    return !surface || surface->WipeObject != &object || surface->IsCleaned();
  });
}

// ---- Each frame, once everything has moved

void CleanableSurfaceManager::LateUpdate() {
  const Ref<SceneObject> previousWiper = std::exchange(m_activeWiper, FindWiper());
  for (CleanableSurface* surface : std::vector(CleanableSurfaces))  // whoever hears of it may change the list
    if (surface && surface->IsRunning()) Follow(*surface, previousWiper);
}

SceneObject* CleanableSurfaceManager::FindWiper() const {
  auto wiped = std::ranges::find_if(CleanableSurfaces, [](const CleanableSurface* surface) {
    return surface && surface->IsRunning() && surface->IsBeingWiped();
  });
  return wiped == CleanableSurfaces.end() ? nullptr : (*wiped)->WipeObject;
}

// A fast hand may be far outside in one frame and far inside in the next: its way counts from where it was, and to
// where it has left.
void CleanableSurfaceManager::Follow(CleanableSurface& surface, const SceneObject* previousWiper) {
  SurfaceDetails& details = *surface.SurfaceDetails;
  if (!surface.IsWiperHeld()) return details.wiperWasAt.reset();
  const SceneObject& wiper = *surface.WipeObject;
  const Vec2 at = wiper.ToWorld(Vec3(surface.WipeOffset)).xy(), to = surface.PixelAt(at);
  const Vec2 from = std::exchange(details.wiperWasAt, to).value_or(to);
  if (&wiper != m_activeWiper && &wiper != previousWiper) return;

  const auto* canvas = surface.object().GetInParents<Canvas>();
  const float unitsPerPixel = canvas ? canvas->object().Scale().x : Helpers::PixelsToUnits(1);
  const float width = (surface.WipeSize > 0 ? surface.WipeSize : WipeSize) * unitsPerPixel;
  details.Wipe(from, to, Length(surface.PixelAt(at + Vec2{width, 0}) - to), surface.WipeStrength);
  if (surface.IsCleaned()) GameEventManager::AddGameEvent<GameEvent_SurfaceCleaned>({.CleanableSurface = &surface});
}

// ---- One surface

void CleanableSurfaceManager::SurfaceDetails::Wipe(Vec2 from, Vec2 to, float width, float strength) {
  m_picture.Wipe(from, to, width, strength);
  Measure();
}

void CleanableSurfaceManager::SurfaceDetails::Clear() {
  m_picture.Clear();
  Measure();
}

void CleanableSurfaceManager::SurfaceDetails::ResetDirt() {
  m_picture.Restore();
  CleanNormal = -1;
}

void CleanableSurfaceManager::SurfaceDetails::Measure() {
  const int dirty = m_picture.PartsWithInk();
  if (m_totalCount == 0) m_totalCount = dirty;
  if (dirty > 0) CleanNormal = 1 - static_cast<float>(dirty) / static_cast<float>(m_totalCount);
  else if (m_hasDirt) CleanNormal = 1;  // one stroke was enough
}
