#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// Something in a menu that the hand picks up and carries, such as the eraser.
class DragObjectUI : public Component {
 public:
  bool IsBeingHeld() const { return m_isBeingHeld; }

 protected:
  void Enabled() override;

 private:
  void Grabbed(GameEventData& data);
  void Released(GameEventData& data);

  bool m_isBeingHeld = false;
};
