#include "game/levels/steamed_window/SteamedPane.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"

REGISTER_COMPONENT(SteamedPane)

void SteamedPane::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &SteamedPane::LevelLeaves);
}

void SteamedPane::Update() {
  const CleanableSurface& steam = object().Need<CleanableSurface>();
  AudioSource& rain = object().Need<AudioSource>();
  const float clear = steam.SurfaceDetails ? Clamp01(steam.SurfaceDetails->CleanNormal) : 0;
  rain.volume = Approach(rain.volume, m_isLeaving ? 0 : clear * loudness, TheClock.frame, 3);
  DrawByFinger();
  if (!std::exchange(m_wasClean, steam.IsCleaned()) && m_wasClean) object().Need<ObjectSFX>().Placed();
}

void SteamedPane::DrawByFinger() {
  const CleanableSurface& steam = object().Need<CleanableSurface>();
  const GameCursor& hand = *GameCursor::Input();
  const bool draws = RunningLevel::IsInteractable() && InputHelpers::InputGrab() && !hand.isHoldingDragObject &&
                     object().Need<Collider>().Contains(hand.cursorWorldPos);
  if (!draws) return m_fingerWasAt.reset();
  const Vec2 to = steam.PixelAt(hand.cursorWorldPos);
  const float width = Length(steam.PixelAt(hand.cursorWorldPos + Vec2{fingerWidth, 0}) - to);
  steam.SurfaceDetails->Wipe(m_fingerWasAt.value_or(to), to, width, 1);
  m_fingerWasAt = to;
  object().Need<ObjectSFX>().DragSound();
}
