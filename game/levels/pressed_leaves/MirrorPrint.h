#pragma once
#include "engine/render/SpriteRenderer.h"

class LevelObject;
struct GameEventData;

// The picture of a thing, or of a part of it, comes off on the opposite page, pale and mirrored: that is where its twin
// belongs. The print appears once it or its twin was let go a second time, or with the first touch of what has no twin,
// and stays until the thing is placed or the hand takes another. When the hand rests for long, all that was laid
// elsewhere shows its print.
class MirrorPrint : public DrawPart {
 public:
  float opacity = 0.25f;
  SETTINGS(DrawPart, opacity)

  void Show(DrawOrder& list, const Surroundings& around) const override;

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  struct Shape : Drawable {
    const SpriteRenderer* sprite = nullptr;
    float opacity = 0;
    void Draw(Painter& painter, const Surroundings& around) const override;
  };

  const LevelObject* Thing() const;
  void PickedUp(GameEventData& data);
  void LetGo(GameEventData& data);
  bool WasTried() const;

  bool m_wasTaken = false;  // and nothing else since
  bool m_wasMoved = false;
  int m_tries = 0;
  float m_strength = 0;  // 0 to 1, on the way
  mutable Shape m_shape;
};
