#include "game/mechanics/sliding/ScrollFieldGroup.h"

#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(ScrollFieldGroup)

void ScrollFieldGroup::Init(int layersStart, Vec2 globalDimensions, Vec2 zoomScaleRange,
                            const std::vector<Ref<ScrollField>>& groupScrollFields, float scrollSensitivity) {
  object().SetLocalScale({1, 1, 1});
  m_scrollSensitivity = scrollSensitivity;
  if (!groupScrollFields.empty()) ScrollFields = groupScrollFields;
  for (std::size_t i = ScrollFields.size(); i-- > 0;)
    ScrollFields[i]->Init(layersStart++, globalDimensions, zoomScaleRange);
}

void ScrollFieldGroup::SetZoomScale(float zoomScale) {
  ZoomScale = zoomScale;
  for (ScrollField* field : ScrollFields) field->SetZoomScale(zoomScale);
}

void ScrollFieldGroup::SetInteractive(bool interactive) {
  for (ScrollField* field : ScrollFields) field->SetInteractive(interactive && !field->Placed());
}

bool ScrollFieldGroup::IsInteractive() const {
  return std::ranges::any_of(ScrollFields, [](const ScrollField* field) { return field->IsInteractive(); });
}

bool ScrollFieldGroup::IsGroupMember(const ScrollField& scrollField) const {
  return Helpers::Contains(ScrollFields, &scrollField);
}

Vec2 ScrollFieldGroup::FieldPositionsNormalSigned() const {
  return ScrollFields.empty() ? Vec2() : fieldPosition / (ScrollFields[0]->dimensions * 0.5f);
}

std::vector<SpriteRenderer*> ScrollFieldGroup::GetAllFieldObjects() const {
  std::vector<SpriteRenderer*> pictures;
  for (const ScrollField* field : ScrollFields)
    for (const SceneObject* thing : field->object().Children()) pictures.push_back(thing->Get<SpriteRenderer>());
  return pictures;
}

// ---- What its puzzle tells it

void ScrollFieldGroup::OnScrollFieldClicked(const ScrollField& scrollField) {
  for (ScrollField* field : ScrollFields) field->OnScrollFieldClicked(scrollField);
  if (objectSFX && IsGroupMember(scrollField)) objectSFX->PickedUp();
}

void ScrollFieldGroup::OnScrollFieldReleased(const ScrollField& scrollField) {
  for (ScrollField* field : ScrollFields) field->OnScrollFieldReleased(scrollField);
  if (objectSFX && IsGroupMember(scrollField)) objectSFX->Dropped();
}

void ScrollFieldGroup::OnScrollFieldPositioned(const ScrollField* scrollField, Vec2 position) {
  for (ScrollField* field : ScrollFields) field->OnPositioned(scrollField, position);
  fieldPosition = position;
  DragSound();
  m_prevFieldsPosition = position;
}

void ScrollFieldGroup::OnScrollFieldPositionedComplete() { DragSound(); }

void ScrollFieldGroup::DragSound() {
  if (objectSFX) objectSFX->DragSound(Length(fieldPosition - m_prevFieldsPosition) * m_scrollSensitivity);
}

bool ScrollFieldGroup::OnScrollFieldPlaced(const ScrollField& scrollField) {
  if (Placed() || !IsGroupMember(scrollField)) return false;
  SetPlaced(AreAllPlaced(ScrollFields));
  return Placed();
}
