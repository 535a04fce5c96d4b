#pragma once
#include "engine/core/Tweens.h"

class ColorRegistry;
class SpriteRenderer;

// Discs and rings that grow about the middle, some behind a scene and some in front of it.
class CircleManager {
 public:
  enum class CircleType { Foreground, Background };
  struct CircleProperties {
    Color color;
    float radius = 0;          // units
    float innerThickness = 0;  // from there inwards; as much as the radius, or more, makes a disc
    float outerThickness = 0;  // and outwards
  };
  struct CircleAnimDetails {
    CircleType circleType = CircleType::Background;
    CircleProperties start, end;
    float time = 1, delay = 0;  // seconds
    bool persist = false;       // it stays in the end
  };

  // `circle` is a template with a square picture in the material "ring".
  CircleManager() = default;
  CircleManager(const SceneObject& circle, SceneObject& back, SceneObject& front, int count, ColorRegistry* colors);

  // Null when as many as there may be are seen already.
  SpriteRenderer* BeginCircleAnim(const CircleAnimDetails& details, Callback<> onComplete = {});
  SpriteRenderer* LoanCircle(CircleType type);  // for somebody else to show
  void Show(SpriteRenderer& circle, const CircleProperties& properties) const;
  void MoveForgroundToBackground();  // whatever grows in front goes on behind, where all else ends

 private:
  Ref<SceneObject> m_circle, m_back, m_front;
  Ref<ColorRegistry> m_colors;
  int m_count = 0;  // on each side
};
