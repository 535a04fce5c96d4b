#pragma once
#include "engine/core/Component.h"

class Sprite;
class SpriteRenderer;

// A cup that isn't quite awake. Tea as strong as it needs opens its eyes, and lights its Lamp; it sleeps through any
// weaker one, and rattles with a stronger one.
class Sleepyhead : public Component {
 public:
  int needs = 0;  // how strong, from 0
  Asset<Sprite> awake, wired;
  Ref<SpriteRenderer> steam;  // in the colour of what it has drunk
  SETTINGS(Component, needs, awake, wired, steam)

  bool StandsStraight() const;  // or the tea would run out
  void Refuses();
  void Drinks(int strength, const Color& tea);
  void NodsOff();  // and looks as it did at first

 protected:
  void Update() override;

 private:
  void Shine(float reach);

  bool m_rattles = false;
};
