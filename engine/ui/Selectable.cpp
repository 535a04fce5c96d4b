#include "engine/ui/Selectable.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/Material.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(Selectable)

// Ink that has faded towards the paper, by _Fade from 0 to 1. Unlike half-transparent parts, faded ones hide what they
// cover.
static const Shader s_faded("Faded", "uniform float _Fade;", R"(
  vec4 ink = texture(_MainTex, spot) * tint;
  return vec4(mix(ink.rgb, vec3(0.992, 0.957, 0.89) * ink.a, _Fade), ink.a);)");

bool Selectable::IsInteractable() const {
  if (!interactable) return false;
  for (const CanvasGroup* group : object().AllInParents<CanvasGroup>(Inactive::Included))
    if (!group->interactable) return false;
  return true;
}

Graphic* Selectable::TargetGraphic() const { return targetGraphic ? &*targetGraphic : object().Get<Graphic>(); }

void Selectable::PointerPressed(Vec2) {
  if (!IsInteractable()) return;
  m_isPressed = true;
  if (EventSystem::Exists()) EventSystem::Get().Select(&object());
}

// ---- Its look, which follows its state a little behind

Color Selectable::WantedTint(bool isFree) const {
  bool isSelected = EventSystem::Exists() && EventSystem::Get().Selected() == &object();
  bool isUnderPointer = isFree && m_isOver;
  Color tint = !interactable                   ? colors.disabled
               : m_isPressed && isUnderPointer ? colors.pressed
               : isSelected                    ? colors.selected
               : isUnderPointer                ? colors.highlighted
                                               : colors.normal;
  float by = colors.multiplier;
  return {tint.r * by, tint.g * by, tint.b * by, tint.a};
}

void Selectable::Enabled() { Settle(1e9f); }
void Selectable::Update() { Settle(TheClock.realFrame); }
void Selectable::Disabled() { m_isOver = m_isPressed = false; }

void Selectable::Settle(float seconds) {
  bool isFree = IsInteractable();
  float swelling = !isFree || !swells ? 1 : m_isPressed && m_isOver ? 0.97f : m_isOver ? 1.04f : 1;
  m_swelling = Approach(m_swelling, swelling, seconds);
  m_locked = Approach(m_locked, interactable ? 0 : 1, seconds);
  if (m_locked > 0 && !m_faded) m_faded = std::make_shared<Material>(s_faded);
  if (m_faded) m_faded->Set("_Fade", 0.55f * m_locked);

  Graphic* graphic = transition == ControlTransition::Tint ? TargetGraphic() : nullptr;
  if (!graphic) return;
  float part = Approach(0, 1, seconds, 3 / std::max(colors.fadeSeconds, 1e-3f));
  m_tint = Lerp(m_tint, WantedTint(isFree), part);
  graphic->SetTint(m_tint);
}

void Selectable::FadeWhenLocked(Surroundings& around) const {
  if (m_locked > 0) around.material = m_faded.get();
}

void Selectable::Surround(DrawOrder&, Surroundings& around) const {
  FadeWhenLocked(around);
  RectTransform* rect = object().Get<RectTransform>();
  if (m_swelling != 1 && rect) around.Swell(m_swelling, around.place(rect->Area().Centre()));
}
