#pragma once
#include "engine/render/DrawPart.h"
#include "engine/ui/PointerEvents.h"

class Graphic;
class Material;

// What a control's picture is multiplied with.
struct ControlColors {
  Color normal, highlighted, pressed, selected, disabled;
  float multiplier = 1;
  float fadeSeconds = 0.1f;

  RECORD(normal, highlighted, pressed, selected, disabled, multiplier, fadeSeconds)
};

ENUM(ControlTransition, None, Tint)

// Something to press. It swells a little under the pointer, gives way when pressed and fades towards paper while it is
// locked itself: menus that take no input while they come and go look as always. Its size for the pointer stays the
// same.
class Selectable : public DrawPart, public IPointerHover, public IPointerPress {
 public:
  bool interactable = true;
  bool swells = true;
  ControlTransition transition = ControlTransition::Tint;
  ControlColors colors;
  Ref<Graphic> targetGraphic;  // what the colours tint; empty: the object's own

  SETTINGS(DrawPart, interactable, swells, transition, colors, targetGraphic)

  bool IsInteractable() const;  // as are all canvas groups above it
  Graphic* TargetGraphic() const;
  bool IsPressed() const { return m_isPressed; }

  void PointerEntered() override { m_isOver = true; }
  void PointerLeft() override { m_isOver = false; }
  void PointerPressed(Vec2 at) override;
  void PointerReleased() override { m_isPressed = false; }

  void Surround(DrawOrder& order, Surroundings& around) const override;

 protected:
  void Enabled() override;
  void Update() override;
  void Disabled() override;
  float Swelling() const { return m_swelling; }  // a factor
  void FadeWhenLocked(Surroundings& around) const;

 private:
  Color WantedTint(bool isFree) const;
  void Settle(float seconds);

  bool m_isOver = false, m_isPressed = false;
  float m_swelling = 1;
  float m_locked = 0;  // 0 to 1, on the way
  Color m_tint;
  std::shared_ptr<Material> m_faded;
};
