#include "game/levels/gramophone/EndOfScale.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/turning/Knob.h"

REGISTER_COMPONENT(EndOfScale)

void EndOfScale::Started() { m_size = object().LocalScale().x; }

float EndOfScale::Lead() const {
  const float towards = 2 * knob->percent() - 1;
  return Clamp01(isUpper ? towards : -towards);
}

void EndOfScale::Update() {
  constexpr float smallest = 0.2f, largest = 1.6f, clear = 0.12f, stirs = 0.4f;
  const float lead = Lead(), size = m_size * Lerp(smallest, largest, lead);
  object().SetLocalScale({size, size, 1});
  object().Need<SpriteRenderer>().color.a = Clamp01(lead / clear);
  object().Need<Animator>().SetBool("Moves", lead > stirs);
}
