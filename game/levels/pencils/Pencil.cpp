/*
 * Stacks a pencil's sprites along its length and fits the collider to the stack. The setters of
 * top and length store their value and have UpdateVisual lay out the parts again; colours need no
 * layout. Created has to run first, as it fetches the collider and measures where the mark sits.
 */
#include "game/levels/pencils/Pencil.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"

REGISTER_COMPONENT(Pencil)

namespace {

float HalfHeight(const SpriteRenderer& part) { return part.sprite ? part.sprite->Units().y / 2 : 0; }
float HeightOf(const SpriteRenderer& part) { return part.object().LocalPosition().y; }
void Stand(const SpriteRenderer& part, float y) { part.object().SetLocalPosition({0, y, 0}); }

}  // namespace

void Pencil::Created() {
  m_collider = object().Get<BoxCollider>();
  // From the lower end up to the mark: a body 4 high at 0 with its mark at -1.5 gives 2 - 1.5 =
  // 0.5.
  m_hardnessDist = Body->size.y / 2 - (HeightOf(*Body) - HeightOf(*Hardness));
}

void Pencil::SetTopType(const PencilsRandomizerData::PencilTop& top) {
  m_pencilTop = top;
  UpdateVisual(false);
}

void Pencil::SetEraser(const Asset<Sprite>& eraser) { Eraser->sprite = eraser; }

void Pencil::SetBodyLength(float length, bool offsetVisual) {
  Body->size.y = length;
  UpdateVisual(offsetVisual);
}

void Pencil::SetBodyColour(Color colour) { Body->color = PencilTop->color = colour; }
void Pencil::SetLeadColour(Color colour) { Lead->color = colour; }

void Pencil::SetHardness(const Asset<Sprite>& mark) {
  Hardness->sprite = mark;
  SetHardnessEnabled(true);
}

void Pencil::SetHardnessEnabled(bool enabled) { Hardness->SetEnabled(enabled); }

void Pencil::UpdateVisual(bool offsetVisual) {
  const float half = Body->size.y / 2, middle = HeightOf(*Body);
  // Half heights come from the sprites, so these are set first; then collar and lead each build on
  // the part placed just before.
  Wood->sprite = m_pencilTop.pencilWoodenTop;
  Lead->sprite = m_pencilTop.pencilLead;
  Stand(*Eraser, middle - half - HalfHeight(*Eraser));
  Stand(*Wood, middle + half + HalfHeight(*Wood));
  Stand(*PencilTop, HeightOf(*Wood) - m_pencilTop.pencilTopHeight);
  Stand(*Lead, HeightOf(*PencilTop) + m_pencilTop.pencilLeadHeight);
  Stand(*Hardness, m_hardnessDist - half);

  const float top = HeightOf(*Lead) + HalfHeight(*Lead), bottom = HeightOf(*Eraser) - HalfHeight(*Eraser);
  SceneObject& visual = *object().Children().front();
  // Brings the lower end from the origin to -heightOffset: with bottom -3 and an offset of 2, down
  // is -1, and the picture rises by 1.
  const float down = offsetVisual ? bottom + RngData->heightOffset : 0;
  visual.SetLocalPosition(offsetVisual ? visual.LocalPosition() - Vec3{0, down, 0} : Vec3());
  m_collider->SetSize({m_collider->Size().x, top - bottom});
  m_collider->SetOffset({0, (top + bottom) / 2 - down});
}
