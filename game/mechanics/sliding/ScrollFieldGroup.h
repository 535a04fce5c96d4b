#pragma once
#include "game/objects/LevelObject.h"

class ScrollField;
class SpriteRenderer;

// Fields that slide together as one picture. Those that have found their place stay; it is in its own once all have.
class ScrollFieldGroup : public LevelObject {
 public:
  std::vector<Ref<ScrollField>> ScrollFields;  // from the topmost to the lowest
  SETTINGS(LevelObject, ScrollFields)

  // ---- State, readable by all
  float ZoomScale = 1;
  Vec2 fieldPosition;                       // of the field that has moved last
  Vec2 FieldPositionsNormalSigned() const;  // -1 to 1 from edge to edge of the field

  // `layersStart` is the sorting order of its lowest field. With other fields it has those in place of its own.
  void Init(int layersStart, Vec2 globalDimensions, Vec2 zoomScaleRange,
            const std::vector<Ref<ScrollField>>& groupScrollFields, float scrollSensitivity);
  void SetZoomScale(float zoomScale);
  void SetInteractive(bool interactive);
  bool IsInteractive() const;  // any of its fields is
  bool IsGroupMember(const ScrollField& scrollField) const;
  std::vector<SpriteRenderer*> GetAllFieldObjects() const;  // null for what has no picture

  // ---- What its puzzle tells it
  void OnScrollFieldClicked(const ScrollField& scrollField);
  void OnScrollFieldPositioned(const ScrollField* scrollField, Vec2 position);
  void OnScrollFieldPositionedComplete();
  void OnScrollFieldReleased(const ScrollField& scrollField);
  bool OnScrollFieldPlaced(const ScrollField& scrollField);  // whether that was its last

 private:
  void DragSound();

  float m_scrollSensitivity = 1;  // of its sound
  Vec2 m_prevFieldsPosition;
};
