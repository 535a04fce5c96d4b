#include "game/levels/nutshells/Nutcracker.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/levels/nutshells/Nut.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Nutcracker)

void Nutcracker::Enabled() { GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(this, &Nutcracker::Touched); }

void Nutcracker::Touched(ClickTrigger&) {
  if (m_bite.IsRunning()) return;
  if (m_hasTried) return Beckons::AskAll(objectors);
  auto isThere = [](const Nut* nut) {
    return nut && nut->object().IsActive() && !nut->IsBroken() && !nut->isBeingHeld;
  };
  const auto nut = std::ranges::find_if(nuts, isThere);
  if (nut == nuts.end()) return;
  m_hasTried = true;
  m_bite = Bite(*nut);
}

Routine Nutcracker::Bite(Ref<Nut> nut) {
  constexpr float leap = 0.55f, squeeze = 0.35f, astride = 0.75f;
  auto& picture = object().Need<SpriteRenderer>();
  auto* sound = object().Get<ObjectSFX>();
  const SortingLayer hung = picture.sortingLayer;
  const int order = picture.sortingOrder;
  const Vec2 hook = object().LocalPosition().xy();
  GameCursor& hand = *GameCursor::Input();
  Helpers::SetRendererSortOrder(picture, hand.NextLayerIndex(), SortingLayer::Foreground);
  for (const Vec2 grip = hand.cursorWorldPos - hook; InputHelpers::InputGrab(); co_await NextFrame())
    object().SetLocalPosition(Vec3(hand.cursorWorldPos - grip, object().LocalPosition().z));
  const Bounds shell = nut->collider->WorldBounds();
  Hop(object(), {shell.centre.x, shell.Max().y + astride}, 1.5f, leap);
  co_await Seconds(leap);
  for (int i = 0; i < 3; ++i) {
    if (sound) sound->Collide();
    TheTweens.TurnBy(object(), i % 2 ? 9 : -9, squeeze, {.ease = Ease::Punch});
    if (nut && !nut->isBeingHeld && !nut->IsBroken()) {
      nut->LookAlarmed(true);
      TheTweens.TurnBy(nut->object(), i % 2 ? -3 : 3, squeeze, {.ease = Ease::Punch});
    }
    co_await Seconds(squeeze);
  }
  picture.sprite = bent;
  if (sound) sound->Collide();
  TheTweens.TurnBy(object(), 20, 0.6f, {.ease = Ease::Punch});
  co_await Seconds(0.6f);
  if (nut && !nut->isBeingHeld) nut->LookAlarmed(false);
  Hop(object(), hook, 1.2f, leap);
  co_await Seconds(leap);
  Helpers::SetRendererSortOrder(picture, order, hung);
  if (sound) sound->Collide();
  TheTweens.TurnBy(object(), 14, 1, {.ease = Ease::Punch});
  Beckons::AskAll(objectors);
}
