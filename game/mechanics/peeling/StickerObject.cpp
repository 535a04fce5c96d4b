#include "game/mechanics/peeling/StickerObject.h"

#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/peeling/PluckObject.h"
#include "game/mechanics/peeling/StickToSurfaces.h"

REGISTER_COMPONENT(StickerObject)

void StickerObject::Created() {
  LevelObject::Created();
  pluckObj = object().Get<PluckObject>();
  stickToSurfaces = object().Get<StickToSurfaces>();
}

void StickerObject::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlucked>(pluckObj, this, &StickerObject::PeelSticker);
  GameEventManager::ListenToOwn<GameEvent_ObjectStickToSurface>(pluckObj, this, &StickerObject::StickSticker);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(pluckObj, this, &StickerObject::PluckObjectDropped);
  GameEventManager::ListenToItself<GameEvent_ObjectPlaced>(this, &StickerObject::StickerPlaced);
}

void StickerObject::Started() {
  if (!stickToSurfaces) stickToSurfaces = object().Add<StickToSurfaces>();
  stickToSurfaces->AddStickableSurfaces(stickableAreas);
}

bool StickerObject::IsSticking() const { return stickToSurfaces && stickToSurfaces->IsSticking(); }
bool StickerObject::PreventSelection() const {
  return pluckObj ? pluckObj->PreventSelection() : LevelObject::PreventSelection();
}

Collider* StickerObject::InsideStickableArea() const {
  for (Collider* area : stickableAreas)
    if (area && object().IsIn(area->object())) return area;
  for (Collider* area : stickableAreas)
    if (area && area->Contains(object().Position().xy())) return area;
  return nullptr;
}

// ---- Off and on

// Its first place in this grab is where it came off, so that the hand keeps it where it took it.
void StickerObject::PeelSticker(PluckObject& peeled) {
  insideValidAreas.clear();
  SetPlaced(false);
  if (SceneObject* content = RunningLevel::Content()) object().SetParent(content);
  peeled.SetInitialTransforms();
  peeled.ResetRigidbody();
  CancelSnap();
}

void StickerObject::StickSticker(PluckObject& stuck, GameEventData& data) {
  if (Collider* surface = data.Surface) {
    stuck.SetDropType(PluckObject::DropType::None);
    stuck.plucked = false;
    stuck.SetPluckPlacedState();
    SceneObject* thing = Helpers::FindParentWithTag(object(), "Object");
    stuck.bounceObjOnPluck = thing ? thing : &surface->object();
    stuck.DestroyRigidbody();
    if (Helpers::Contains(validAreas, surface)) insideValidAreas.push_back(surface);
    if (snapToSurface) Snap();
  }
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
}

void StickerObject::PluckObjectDropped(PluckObject&) {
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = this});
}

void StickerObject::StickerPlaced() {
  if (objectSFX && doPlacedSound) objectSFX->Placed();
}

// ---- Sliding into place

void StickerObject::Snap() {
  const Collider* surface = stickToSurfaces ? stickToSurfaces->ActiveSurface() : nullptr;
  if (snappableAreas == SnappableAreas::ValidSurfaces && !Helpers::Contains(insideValidAreas, surface)) return;
  if (snappableAreas == SnappableAreas::PlacementSurfaces && !Placed()) return;
  CancelSnap();
  snapTween = TheTweens.MoveLocal(object(), {}, snapSpeed, {.ease = Ease::OutCubic});
  snapRotateTween = TheTweens.TurnLocalTo(object(), 0, snapSpeed, {.ease = Ease::OutCubic});
}

void StickerObject::CancelSnap() {
  TheTweens.Cancel(snapTween);
  TheTweens.Cancel(snapRotateTween);
}
