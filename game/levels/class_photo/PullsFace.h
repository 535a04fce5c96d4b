#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class DragObjectBase;
class SpriteRenderer;

// Whoever is picked up makes eyes, until they stand again.
class PullsFace : public Component {
 public:
  Ref<SpriteRenderer> face;
  Asset<Sprite> startled;
  SETTINGS(Component, face, startled)

 protected:
  void Enabled() override;

 private:
  void Taken(DragObjectBase&);
  void PutDown(DragObjectBase&);

  Asset<Sprite> m_usual;
};
