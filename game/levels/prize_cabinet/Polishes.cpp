#include "game/levels/prize_cabinet/Polishes.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/prize_cabinet/CupboardCompartmentNested.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Polishes)

void Polishes::Started() {
  object().Need<DragObject>().SetSortOrderAndZDepth(0);  // it lies behind the cups at once
  RegisterObjectController();
}

void Polishes::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &Polishes::SomethingSolved);
}

void Polishes::Update() {
  const Vec2 at = object().Position().xy();
  const float moved = Length(at - std::exchange(m_was, at));
  if (!IsHeld()) return;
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
  Report(std::ranges::all_of(things, [this](const Dull& one) { return one.rubbed > rub; }));
}

// ---- What is put away without it

bool Polishes::IsHeld() const { return object().Need<DragObject>().isBeingHeld; }

std::vector<const DragObject*> Polishes::DullBehind(const CupboardCompartmentNested& door) const {
  std::vector<const DragObject*> found;
  for (const Dull& dull : things)
    if (dull.rubbed <= rub && door.ContainsObject(*dull.thing)) found.push_back(dull.thing);
  return found;
}

bool Polishes::IsMissed(const CupboardCompartmentNested& door) const { return !DullBehind(door).empty(); }

void Polishes::StirFor(const CupboardCompartmentNested& door) const {
  for (const DragObject* thing : DullBehind(door)) thing->object().Need<Answers>().Answer();
  object().Need<Answers>().Answer();
}

// Whoever has put all away hears of it at once.
void Polishes::SomethingSolved(GameEventData&) {
  constexpr float untilItRests = 0.3f;  // seconds
  for (CupboardCompartmentNested* door : doors) {
    auto ask = [this, door] { IsMissed(*door) ? door->object().Need<Beckons>().Ask() : void(); };
    TheTweens.Call(untilItRests, {this, ask}, {.on = &object()});
  }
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
