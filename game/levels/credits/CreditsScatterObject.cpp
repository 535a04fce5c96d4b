#include "game/levels/credits/CreditsScatterObject.h"

#include "engine/core/SceneObject.h"
#include "engine/maths/Random.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"

REGISTER_COMPONENT(CreditsScatterObject)

void CreditsScatterObject::Started() {
  if (LevelInterface* level = LevelInterface::Active()) level->SetupLevelObjects({this}, false, false);
}

void CreditsScatterObject::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &CreditsScatterObject::Clicked);
}

void CreditsScatterObject::Clicked() {
  Scatter();
  if (GameCursor* paw = GameCursor::Input()) paw->Release();
}

void CreditsScatterObject::Update() {
  const GameCursor* paw = GameCursor::Input();
  if (m_wasSwiped || !paw || !InputHelpers::InputGrab() || !paw->CursorIsHoveringLevelObject(*this)) return;
  if (paw->GetHoveredInteractiveObject()) Scatter();  // or the level takes no input now
}

static float Draw(Vec2 range) { return TheWhim.Float(range.x, range.y); }

void CreditsScatterObject::Scatter() {
  if (IsScattering()) TheTweens.CancelAll(object());
  m_wasSwiped = true;
  TheTweens.Call(swipeDelayTime, {this, [this] { m_wasSwiped = false; }});

  const float seconds = Draw(ScatterTimeRange), turns = Draw(ScatterSpinCountRange);
  const Heading way = HeadingOf(Draw(ScatterAngleRange));
  const Vec2 to = object().LocalPosition().xy() + way.Turned({Draw(ScatterDistRange), 0});
  TheTweens.TurnBy(object(), turns * 360, seconds);
  m_scatterTweenID = TheTweens.MoveLocal(object(), Vec3(to, 0), seconds, {.ease = ScatterTween});

  if (GameCursor* paw = GameCursor::Input(); paw && renderer) {
    Helpers::SetRendererSortOrder(*renderer, paw->layerIndex, true);
    paw->SetPickupLayerIndex(paw->layerIndex + 1);
  }
  SoundFX::Play(ScatterSfx);
  SetPlaced(true);
}
