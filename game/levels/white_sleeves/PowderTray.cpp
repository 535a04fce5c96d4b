#include "game/levels/white_sleeves/PowderTray.h"

#include <algorithm>
#include <array>
#include <span>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/white_sleeves/Powder.h"
#include "game/levels/white_sleeves/WhiteCloth.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "game/mechanics/cleaning/Dirtyables.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(PowderTray)

void PowderTray::Started() {
  if (ColouredHand* hand = ColouredHand::OfPlayer()) hand->Wipe();  // of the last feast
}

void PowderTray::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(feast->dirtyObjects, this, &PowderTray::Touched);
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(object(), this, &PowderTray::HandChanged);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(feast->cleanerObjects, this, &PowderTray::CleanerTaken);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(feast->cleanerObjects, this, &PowderTray::LetGo);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(object(), this, &PowderTray::LetGo);
}

void PowderTray::Disabled() {
  ColouredHand* hand = ColouredHand::OfPlayer();
  if (hand && !feast->IsSolved) hand->Wipe();
}

bool PowderTray::IsHandColoured() const { return object().Need<DirtyObject>().DirtyIndex() == 0; }

bool PowderTray::IsOnlyHandClean() const {
  const auto* tray = object().Get<DirtyObject>();
  return !IsHandColoured() && std::ranges::all_of(feast->dirtyObjects, [&](const Ref<DirtyObject>& it) {
    return it == tray || it->DirtyIndex() == 0;
  });
}

bool PowderTray::IsPowderInHand() const {
  return IsHandColoured() || std::ranges::any_of(feast->cleanerObjects, [](DragObject* it) { return it->isBeingHeld; });
}

void PowderTray::WipeHand() {
  if (IsHandColoured()) object().Need<DirtyObject>().Dirty();
}

void PowderTray::CleanerTaken(LevelObject& cleaner) {
  WipeHand();
  m_powder = cleaner.object().Get<Powder>();
}

void PowderTray::ReachInto(Powder& heap) {
  m_powder = &heap;
  print->object().SetPosition(Vec3(heap.object().Position().xy(), print->object().Position().z));
  print->color = heap.ink;
  if (ColouredHand* hand = ColouredHand::OfPlayer()) hand->Colour(heap.hand);
  object().Need<DirtyObject>().Clean();
}

void PowderTray::Touched(LevelObject& thing) {
  auto& touched = static_cast<DirtyObject&>(thing);
  if (&thing.object() == &object()) {
    const Vec2 at = GameCursor::Input()->cursorWorldPos;
    const auto distance = [at](const Powder* heap) { return Length(heap->object().Position().xy() - at); };
    return ReachInto(**std::ranges::min_element(heaps, {}, distance));
  }
  if (!IsHandColoured()) return thing.object().Need<Animator>().SetTrigger("Tickled");
  WipeHand();
  Colour(touched);
}

void PowderTray::Colour(DirtyObject& guest) {
  guest.object().Need<WhiteCloth>().Take(*m_powder);
  if (TwinBeside(guest)) SoundFX::Play(GetAsset<AudioClip>("puff"));
  else guest.object().Need<Animator>().SetTrigger("Blooms");
  for (std::size_t i = 1; i < feast->dirtyObjects.size(); ++i) Judge(*feast->dirtyObjects[i]);
}

// Who looks alike shakes in step, so that both are seen.
void PowderTray::Judge(DirtyObject& guest) {
  const bool hasTwin = TwinBeside(guest);
  auto& animator = guest.object().Need<Animator>();
  animator.SetBool("Has Twin", hasTwin);
  if (hasTwin) animator.Play("Shakes");
  const bool isContent = !guest.object().Need<WhiteCloth>().IsWhite() && !hasTwin;
  if (isContent == (guest.DirtyIndex() == 0)) return;
  isContent ? guest.Clean() : guest.Dirty();
}

DirtyObject* PowderTray::TwinBeside(const DirtyObject& guest) const {
  const std::span guests = std::span(feast->dirtyObjects).subspan(1);
  const std::size_t count = guests.size(), place = std::ranges::find(guests, &guest) - guests.begin();
  const auto& cloth = guest.object().Need<WhiteCloth>();
  std::array<DirtyObject*, 2> beside{guests[(place + 1) % count], guests[(place + count - 1) % count]};
  const auto distance = [&](const DirtyObject* it) {
    return Length(it->object().Position() - guest.object().Position());
  };
  std::ranges::sort(beside, {}, distance);
  const auto isTwin = [&](DirtyObject* it) { return it->object().Need<WhiteCloth>().IsLike(cloth); };
  const auto twin = std::ranges::find_if(beside, isTwin);
  return twin == beside.end() ? nullptr : *twin;
}

void PowderTray::HandChanged(LevelObject&, GameEventData&) {
  print->object().SetActive(IsHandColoured());
  ColouredHand* hand = ColouredHand::OfPlayer();
  if (hand && !IsHandColoured()) hand->Wipe();
}

// ---- Carrying it there, without letting go

DirtyObject* PowderTray::GuestUnderHand() const {
  const GameCursor* hand = GameCursor::Input();
  const auto isThere = [&](const DirtyObject* it) {
    return &it->object() != &object() && it->collider->Contains(hand->cursorWorldPos);
  };
  const auto guest = std::ranges::find_if(feast->dirtyObjects, isThere);
  return hand && guest != feast->dirtyObjects.end() ? &**guest : nullptr;
}

// Once the hand itself was the last one to take colour, it keeps that.
void PowderTray::LetGo(LevelObject&) {
  DirtyObject* guest = feast->IsSolved ? nullptr : GuestUnderHand();
  if (!guest) return;
  WipeHand();
  Colour(*guest);
}
