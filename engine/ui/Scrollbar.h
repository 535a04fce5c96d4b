#pragma once
#include "engine/ui/HandleControl.h"
#include "engine/ui/StackLayout.h"

// Shows which part of something long is in view, and moves it: 0 is the left or upper end. A ScrollView sets its size.
class Scrollbar : public HandleControl {
 public:
  StackDirection direction = StackDirection::Down;

  SETTINGS(HandleControl, direction)

  float Size() const { return m_size; }  // what part is in view
  void SetSize(float size);

  void PointerPressed(Vec2 at) override;
  void Dragged(Vec2 to) override;

 protected:
  void ShowValue() override;

 private:
  float Along(Vec2 world) const;  // 0 to 1 from the start

  float m_size = 1;
  float m_grabbedAt = 0;  // from the handle's start
};
