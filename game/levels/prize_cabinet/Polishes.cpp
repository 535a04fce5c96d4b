#include "game/levels/prize_cabinet/Polishes.h"

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Polishes)

void Polishes::Started() { object().Get<DragObject>()->SetSortOrderAndZDepth(0); }  // it lies behind the cups at once

void Polishes::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelConditionMet>(this, &Polishes::LevelConditionMet);
}

void Polishes::Update() {
  const Vec2 at = object().Position().xy();
  const float moved = Length(at - std::exchange(m_was, at));
  if (!object().Get<DragObject>()->isBeingHeld) return;
  RubGlass(at, moved);
  for (Dull& dull : things) {
    if (!dull.thing->Interactable() || !dull.thing->collider->Contains(at) || dull.rubbed > rub) continue;
    dull.rubbed += moved;
    constexpr float kStroke = 0.4f;  // units
    if (dull.rubbed > rub) Shine(dull);
    else if (dull.rubbed > kStroke) dull.thing->renderer->sprite = dull.wiped;
  }
}

void Polishes::Shine(Dull& dull) {
  dull.rubbed = rub + 1;
  dull.thing->renderer->sprite = dull.bright;
  SoundFX::Play(sounds);
}

void Polishes::LevelConditionMet(GameEventData&) {
  constexpr float kNext = 0.35f;  // seconds
  float delay = 0;
  for (Dull& dull : things)
    if (dull.rubbed <= rub) TheTweens.Call(delay += kNext, {this, [this, &dull] { Shine(dull); }}, {.on = &object()});
}

void Polishes::RubGlass(Vec2 at, float moved) {
  for (CupboardCompartmentNested* door : doors) {
    if (door->Open() || !door->Inside->Contains(at)) continue;
    m_onGlass += moved;
    if (m_onGlass <= rub) return;
    m_onGlass = 0;
    SoundFX::Play(glassSounds);
    door->Rattle();
  }
}
