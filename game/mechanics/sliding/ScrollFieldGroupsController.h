#pragma once
#include "game/objects/ObjectController.h"

class Collider;
class LevelObject;
class RotateObject;
class ScrollField;
class ScrollFieldGroup;
class SpriteRenderer;
struct GameEventData;

// Pictures under a lens. The hand slides all fields of a group together, and a dial makes them larger or smaller; each
// that finds its place stays there, the others go on. Once a group is complete the next one comes, until none is left.
class ScrollFieldGroupsController : public ObjectController {
 public:
  Ref<Collider> draggableArea;                           // the lens: a press beside it doesn't count
  Ref<Collider> glass;                                   // but on this, where it sticks out; may be empty
  Ref<RotateObject> zoomControl;                         // the dial. Wheel, keys, triggers and two fingers turn it too
  std::vector<Ref<ScrollField>> backgrounds;             // they go along, and have no place of their own
  Ref<SceneObject> ScrollFieldGroupsParent;              // of the groups that a daily puzzle brings
  std::vector<Ref<ScrollFieldGroup>> scrollFieldGroups;  // in the order in which they come

  // ---- Near the edges the hand pushes the picture along, the faster the farther out it is
  bool doPushScroll = false;
  Ref<Collider> outsideLensPushScrollArea;               // it pushes beyond this area; may be empty
  std::vector<Ref<Collider>> insideLensPushScrollAreas;  // in these it pushes near the upper and the lower edge
  float distYThreshold = 0.5f;                           // so near
  float pushSpeed = 2;
  float axisPushAmt = 2;  // of a stick

  float inputSmoothing = 1;            // how far the buttons for the next and the previous thing turn the dial
  float zoomSmoothing = 100;           // notches of the wheel from one end of the dial to the other
  int backgroundLayer = 1;             // sorting order of the backgrounds
  int layerIndexStart = 1;             // and of the lowest group
  Vec2 zoomScaleRange{4, 0.25f};       // how large all is with the dial at its lower and at its upper end
  Vec2 globalFieldDimensions{50, 50};  // of each field
  float scrollSensitivity = 1;         // of the groups' sound
  SETTINGS(ObjectController, draggableArea, glass, zoomControl, backgrounds, ScrollFieldGroupsParent, scrollFieldGroups,
           doPushScroll, outsideLensPushScrollArea, insideLensPushScrollAreas, distYThreshold, pushSpeed, axisPushAmt,
           inputSmoothing, zoomSmoothing, backgroundLayer, layerIndexStart, zoomScaleRange, globalFieldDimensions,
           scrollSensitivity)

  // ---- State, readable by all
  float zoomScale = 0;
  Ref<ScrollFieldGroup> activeGroup;  // none once all are complete

  // Once. A daily puzzle brings its own groups, with the fields of each.
  void Init(Vec2 dimensions, const std::vector<Ref<ScrollFieldGroup>>& randomFieldGroups = {},
            const std::vector<std::vector<Ref<ScrollField>>>& randomGroupsScrollFields = {});
  int GetGroupIndex(const ScrollFieldGroup* group) const;               // -1 when there is none
  ScrollFieldGroup* GetNextGroup(const ScrollFieldGroup* group) const;  // null after the last
  std::vector<SpriteRenderer*> GetAllFieldObjects() const;
  float ZoomNormalized() const;  // 0 to 1 from one end of its range to the other
  void AllowPushScroll(bool activate) { m_readyToPushScroll = activate; }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void BringGroups(const std::vector<Ref<ScrollFieldGroup>>& groups,
                   const std::vector<std::vector<Ref<ScrollField>>>& fields);
  void ActivateNextGroup();
  void UpdateSolvedCondition(ScrollField& scrollField);
  void CheckPlaced(ScrollField& scrollField);

  void UpdateFieldsZoomScales();
  void ZoomOnInput();
  float ZoomInput() const;

  bool MayPush() const;
  void PushScrollFieldCursor();
  void PushScrollFieldInput();
  void Push(Vec2 input, float strength);
  void PositionScrollFieldGroup(const ScrollField* scrollField, Vec2 position);

  void OnClicked(GameEventData& data);
  void OnReleased(ScrollField& field);
  void OnPositioned(ScrollField& field);
  void OnPositionComplete(ScrollField& field);
  void OnPlaced(ScrollField& field);

  bool m_initialised = false;
  float m_currentZoomScale = 0;     // as the fields have it
  bool m_zoomScaleUpdated = false;  // nobody has looked since whether any has found its place
  bool m_controllerZoomActive = false;
  bool m_readyToPushScroll = false;  // the hand has been in the lens
};
