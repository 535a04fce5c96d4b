#pragma once
#include "engine/core/Component.h"

class HintMenu;
class RectTransform;
struct GameEventData;

// The corners of the notepad's pages: dragged across, or only touched, they turn them.
class HintPageDraggable : public Component {
 public:
  Ref<HintMenu> hintMenu;
  Ref<RectTransform> PageDraggable, BackPageDraggable;    // to the next page, and back
  Ref<SceneObject> NextHintControl, PreviousHintControl;  // each corner is there while its control is
  float distToFlip = 0.25f;                               // units from the farthest point that the hand had reached
  SETTINGS(Component, hintMenu, PageDraggable, BackPageDraggable, NextHintControl, PreviousHintControl, distToFlip)

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Grabbed(GameEventData& data);
  void Released(GameEventData& data);
  void Turn();

  Ref<RectTransform> m_held;
  Vec2 m_grabbedAt;
  float m_farthestXVal = 0;
};
