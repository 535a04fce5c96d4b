#include "game/levels/credits/CreditsScatterObject.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"

using Extensions::RandomRange;

REGISTER_COMPONENT(CreditsScatterObject)

void CreditsScatterObject::Started() {
  m_home = object().LocalPosition();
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
  const bool isHovered = paw && paw->CursorIsHoveringLevelObject(*this) && paw->GetHoveredInteractiveObject();
  if (auto* animator = object().Get<Animator>(); animator && isHovered != m_isHovered)
    animator->SetBool("Hovered", isHovered);
  m_isHovered = isHovered;
  if (isHovered && !m_wasSwiped && InputHelpers::InputGrab()) Scatter();
}

void CreditsScatterObject::Scatter() {
  if (IsScattering()) TheTweens.CancelAll(object());
  m_wasSwiped = true;
  TheTweens.Call(swipeDelayTime, {this, [this] { m_wasSwiped = false; }});

  const float seconds = RandomRange(TheWhim, ScatterTimeRange), turns = RandomRange(TheWhim, ScatterSpinCountRange);
  const Heading way = HeadingOf(RandomRange(TheWhim, ScatterAngleRange));
  const Vec2 to = object().LocalPosition().xy() + way.Turned({RandomRange(TheWhim, ScatterDistRange), 0});
  TheTweens.TurnBy(object(), turns * 360, seconds);
  m_scatterTweenID = TheTweens.MoveLocal(object(), Vec3(to, 0), seconds, {.ease = ScatterTween});
  constexpr float kDrifts = 2;  // seconds
  if (driftsBack)
    m_scatterTweenID = TheTweens.MoveLocal(object(), m_home, kDrifts, {.ease = Ease::InOutSine, .delay = seconds});

  if (GameCursor* paw = GameCursor::Input(); paw && renderer)
    Helpers::SetRendererSortOrder(*renderer, paw->NextLayerIndex(), true);
  SoundFX::Play(ScatterSfx);
  SetPlaced(true);
}
