#include "game/levels/gramophone/EndOfScale.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/turning/Knob.h"

REGISTER_COMPONENT(EndOfScale)

void EndOfScale::Started() { m_size = object().LocalScale().x; }

float EndOfScale::Lead() const {
  const float towards = 2 * knob->percent() - 1;
  return knob->KnobInSuccessRange() ? 0 : Clamp01(isUpper ? towards : -towards);
}

void EndOfScale::Update() {
  constexpr float kFaint = 0.45f, kSeen = 0.8f, kGrows = 0.2f, kMost = 0.6f;
  const float lead = Lead();
  const bool isMeant = lead > 0;
  const float size = m_size * (isMeant ? 1 + Lerp(kGrows, kMost, lead) : 1);
  object().SetLocalScale({size, size, 1});
  object().Get<SpriteRenderer>()->color.a = isMeant ? Lerp(kSeen, 1, lead) : kFaint;
  object().Get<Animator>()->SetBool("Moves", isMeant);
}
