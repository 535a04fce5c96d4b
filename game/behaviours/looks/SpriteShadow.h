#pragma once
#include "engine/render/SpriteRenderer.h"

// The flat shadow of the sprite on the same object. It lies right below it, and falls the same way however the thing is
// turned. What is drawn as one thing casts its shadow as one: on nothing that belongs to it. Beside a Lamp it
// falls away from that, and the thing has a bright rim on the other side.
class SpriteShadow : public DrawPart {
 public:
  Vec2 shadowOffset{0.15f, -0.1f};  // units, times the sprite's scale
  float shadowOpacity = 0.2f;
  Ref<SceneObject> objectToShadow;  // what it is part of; empty: the nearest one tagged "Object", or else its own
  bool deactivateOnPlaced = false;  // none while that is placed
  SETTINGS(DrawPart, shadowOffset, shadowOpacity, objectToShadow, deactivateOnPlaced)

  float distance = 1;  // times the offset; more for what is lifted

  void Show(DrawOrder& list, const Surroundings& around) const override;

 private:
  struct Shape : Drawable {
    const SpriteRenderer* sprite = nullptr;
    const SpriteShadow* shadow = nullptr;
    float lamplight = 0;
    Vec2 toRim;  // from the shadow
    void Draw(Painter& painter, const Surroundings& around) const override;
  };

  const SceneObject& ShadowedObject() const;
  bool IsPlaced() const;

  mutable Shape m_shape;
};
