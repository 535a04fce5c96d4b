#pragma once
#include "engine/core/Component.h"

class DragObjectBase;

// Beside a Pencil: it draws as long as it is carried, each time a stroke of its own over all older ones, and it stays.
// Nothing tells such pencils apart before that. From then on, their worn leads do.
class DrawsStrokes : public Component {
 public:
  Ref<SceneObject> point;  // of its lead
  Ref<SceneObject> paper;  // gets the strokes; what is to be seen of them shows through its masks
  Color color;
  float width = 0.15f;
  SETTINGS(Component, point, paper, color, width)
  OPERATIONS(Component, ShowColour)

  void ShowColour();  // its lead is worn from now on

 protected:
  void Enabled() override;
  void Started() override;
  void LateUpdate() override;

 private:
  void Taken(DragObjectBase& pencil);
  void PutDown(DragObjectBase& pencil);

  Ref<SceneObject> m_stroke;  // that it is drawing
};
