#pragma once
#include "game/levels/pencils/PencilsRandomizerData.h"

class BoxCollider;
class SpriteRenderer;

// How a pencil looks, with its point up. Its parts lie in the object's first child, and stay one above the other,
// whatever length or point it is given. The object's box is as high as all of them.
class Pencil : public Component {
 public:
  Ref<SpriteRenderer> Body;  // sliced; its height is the pencil's length
  Ref<SpriteRenderer> Eraser;
  Ref<SpriteRenderer> Lead;
  Ref<SpriteRenderer> PencilTop;  // the painted collar, in the colour of the body
  Ref<SpriteRenderer> Wood;       // bare, between collar and lead
  Ref<SpriteRenderer> Hardness;   // the mark on the body; keeps its distance from the lower end
  Ref<PencilsRandomizerData> RngData;
  SETTINGS(Component, Body, Eraser, Lead, PencilTop, Wood, Hardness, RngData)

  void SetTopType(const PencilsRandomizerData::PencilTop& top);  // and back to its place
  void SetEraser(const Asset<Sprite>& eraser);                   // which the next change of length or point moves
  void SetBodyLength(float length, bool offsetVisual);
  void SetBodyColour(Color colour);
  void SetLeadColour(Color colour);
  void SetHardness(const Asset<Sprite>& mark);
  void SetHardnessEnabled(bool enabled);

  // With `offsetVisual` it moves down until its lower end is where those of all such pencils are. That counts from
  // where it is, so its point is set first.
  void UpdateVisual(bool offsetVisual);

 protected:
  void Created() override;

 private:
  PencilsRandomizerData::PencilTop m_pencilTop;
  Ref<BoxCollider> m_collider;
  float m_hardnessDist = 0;  // above the lower end
};
