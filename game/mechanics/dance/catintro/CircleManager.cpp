#include "game/mechanics/dance/catintro/CircleManager.h"

#include <algorithm>

#include "engine/render/Material.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/dance/catintro/ColorRegistry.h"

static const Shader s_ring("Ring", "uniform float _Hole;",
                           "float far = length(inPicture - 0.5) * 2.0, edge = fwidth(far);"
                           "return tint * clamp((1.0 - far) / edge, 0.0, 1.0) *"
                           " clamp((far - _Hole) / edge + 1.0, 0.0, 1.0);");

CircleManager::CircleManager(const SceneObject& circle, SceneObject& back, SceneObject& front, int count,
                             ColorRegistry* colors)
    : m_circle(&const_cast<SceneObject&>(circle)), m_back(&back), m_front(&front), m_colors(colors), m_count(count) {}

SpriteRenderer* CircleManager::LoanCircle(CircleType type) {
  SceneObject* container = type == CircleType::Background ? m_back : m_front;
  if (!m_circle || !container || static_cast<int>(container->Children().size()) >= m_count) return nullptr;
  return Instantiate(*m_circle, container)->Get<SpriteRenderer>();
}

void CircleManager::Show(SpriteRenderer& circle, const CircleProperties& properties) const {
  const float outer = std::max(0.0f, properties.radius + properties.outerThickness);
  const float inner = std::max(0.0f, properties.radius - properties.innerThickness);
  circle.color = m_colors ? m_colors->MapColor(properties.color) : properties.color;
  circle.OwnMaterial().Set("_Hole", outer > 0 ? inner / outer : 0);
  circle.object().SetLocalScale({2 * outer, 2 * outer, 1});
}

SpriteRenderer* CircleManager::BeginCircleAnim(const CircleAnimDetails& details, Callback<> onComplete) {
  SpriteRenderer* circle = LoanCircle(details.circleType);
  if (!circle) return nullptr;
  auto step = [this, circle, details](float part, float) {
    auto between = [part](float from, float to) { return Lerp(from, to, part); };
    const CircleProperties &a = details.start, &b = details.end;
    Show(*circle, {Lerp(a.color, b.color, part), between(a.radius, b.radius),
                   between(a.innerThickness, b.innerThickness), between(a.outerThickness, b.outerThickness)});
  };
  auto end = [circle, onComplete, persists = details.persist] {
    if (!persists) DestroyAtFrameEnd(&circle->object());
    if (onComplete) onComplete();
  };
  step(0, 0);
  TheTweens.Value(0, 1, details.time,
                  {.ease = Ease::OutSine,
                   .delay = details.delay,
                   .onStep = {circle, step},
                   .onComplete = {circle, end},
                   .on = &circle->object()});
  return circle;
}

void CircleManager::MoveForgroundToBackground() {
  if (!m_back || !m_front) return;
  for (SceneObject* circle : std::vector(m_back->Children())) DestroyNow(circle);
  for (SceneObject* circle : std::vector(m_front->Children())) circle->SetParent(m_back, Keep::Local);
}
