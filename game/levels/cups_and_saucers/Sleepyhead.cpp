#include "game/levels/cups_and_saucers/Sleepyhead.h"

#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/levels/cups_and_saucers/LeansUntilMatched.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Sleepyhead)

bool Sleepyhead::StandsStraight() const { return object().Need<LeansUntilMatched>().IsMatched(); }

void Sleepyhead::Refuses() { object().Need<Answers>().Answer(); }

void Sleepyhead::Drinks(int strength, const Color& tea) {
  auto& face = object().Need<SpriteRenderer>();
  steam->color = tea;
  m_rattles = strength > needs;
  if (strength < needs) return;
  face.sprite = m_rattles ? wired : awake;
  if (!m_rattles) Shine(2.5f);
}

void Sleepyhead::NodsOff() {
  m_rattles = false;
  steam->color = steam->color.Faded(0);
  object().Need<SpriteRenderer>().sprite = object().Need<DragObjectBase>().initialSprite;
  Shine(0);
}

void Sleepyhead::Shine(float reach) {
  auto& lamp = object().Need<Lamp>();
  TheTweens.Value(lamp.reach, reach, 0.4f, {.onStep = {&lamp, [&lamp](float now, float) { lamp.reach = now; }}});
}

void Sleepyhead::Update() {
  if (m_rattles && !object().Need<Answers>().IsMoving()) Refuses();
}
