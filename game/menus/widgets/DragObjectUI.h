#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

struct GameEventData;

// Something in a menu that the hand picks up and carries, such as the eraser. Its tag is "Grabbable".
class DragObjectUI : public Component {
 public:
  float pickupRotateSpeed = 0.25f;  // seconds in which it turns a little as it is taken, and as it is laid down
  float pickupScale = 1;            // while it is held
  SETTINGS(Component, pickupRotateSpeed, pickupScale)

  bool IsBeingHeld() const { return m_isBeingHeld; }

 protected:
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  void Grabbed(GameEventData& data);
  void Released(GameEventData& data);
  void LayDown();
  void Turn();

  bool m_isBeingHeld = false;
  Vec2 m_initialScale{1, 1};
  TweenId m_turn = 0;
};
