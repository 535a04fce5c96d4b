#include "game/mechanics/sliding/ScrollFieldGroupsController.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/platform/Device.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/mechanics/sliding/ScrollField.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"
#include "game/mechanics/turning/RotateObject.h"

REGISTER_COMPONENT(ScrollFieldGroupsController)

static Vec2 HandAt() { return GameCursor::Input()->cursorWorldPos; }
static bool IsHandIn(const Collider* area) { return area && area->Contains(HandAt()); }

// ---- Its groups

void ScrollFieldGroupsController::Started() {
  RegisterObjectController();
  if (scrollFieldGroups.empty()) return LogError("ScrollFieldGroupsController has no Groups!");
  if (!m_initialised) Init(globalFieldDimensions);
}

void ScrollFieldGroupsController::Init(Vec2 dimensions, const std::vector<Ref<ScrollFieldGroup>>& randomFieldGroups,
                                       const std::vector<std::vector<Ref<ScrollField>>>& randomGroupsScrollFields) {
  globalFieldDimensions = dimensions;
  for (ScrollField* background : backgrounds) {
    background->Init(backgroundLayer, dimensions, zoomScaleRange);
    background->SetInteractive(false);
  }
  if (!randomFieldGroups.empty()) BringGroups(randomFieldGroups, randomGroupsScrollFields);

  SharedList<Ref<LevelObject>> fields;
  for (const ScrollFieldGroup* group : scrollFieldGroups)
    fields->insert(fields->end(), group->ScrollFields.begin(), group->ScrollFields.end());
  SetObjects(fields, LevelInterface::Active() && LevelInterface::Active()->IsRuzirEdoz());
  int order = layerIndexStart + static_cast<int>(fields->size());
  for (ScrollFieldGroup* group : scrollFieldGroups) {  // the first lies on top
    order -= static_cast<int>(group->ScrollFields.size());
    group->Init(order, dimensions, zoomScaleRange, {}, scrollSensitivity);
  }
  activeGroup = nullptr;
  ActivateNextGroup();
  const float range = zoomScaleRange.y - zoomScaleRange.x;
  if (zoomControl) zoomControl->SetPositionInRange(range == 0 ? 0 : (1 - zoomScaleRange.x) / range);
  if (zoomControl && zoomControl->objectSFX) zoomControl->objectSFX->CancelDragSound();  // nobody has turned it
  UpdateFieldsZoomScales();
  m_initialised = true;
}

void ScrollFieldGroupsController::BringGroups(const std::vector<Ref<ScrollFieldGroup>>& groups,
                                              const std::vector<std::vector<Ref<ScrollField>>>& fields) {
  if (ScrollFieldGroupsParent)
    for (SceneObject* old : std::vector(ScrollFieldGroupsParent->Children())) DestroyAtFrameEnd(old);
  for (std::size_t i = 0; i < groups.size(); ++i) {
    groups[i]->object().SetParent(ScrollFieldGroupsParent, Keep::Local);
    if (i < fields.size()) groups[i]->ScrollFields = fields[i];
  }
  scrollFieldGroups = groups;
}

int ScrollFieldGroupsController::GetGroupIndex(const ScrollFieldGroup* group) const {
  return Helpers::IndexOf(scrollFieldGroups, group);
}

ScrollFieldGroup* ScrollFieldGroupsController::GetNextGroup(const ScrollFieldGroup* group) const {
  const std::size_t next = GetGroupIndex(group) + 1;
  return next < scrollFieldGroups.size() ? scrollFieldGroups[next] : nullptr;
}

std::vector<SpriteRenderer*> ScrollFieldGroupsController::GetAllFieldObjects() const {
  std::vector<SpriteRenderer*> pictures;
  for (const ScrollFieldGroup* group : scrollFieldGroups)
    for (SpriteRenderer* picture : group->GetAllFieldObjects()) pictures.push_back(picture);
  return pictures;
}

void ScrollFieldGroupsController::ActivateNextGroup() {
  ScrollFieldGroup* next = GetNextGroup(activeGroup);
  if (next && activeGroup) activeGroup->object().SetActive(false);  // the last one stays to be seen
  activeGroup = next;
  for (ScrollFieldGroup* group : scrollFieldGroups) group->SetInteractive(group == next);
}

// ---- What happens to its fields

void ScrollFieldGroupsController::Enabled() {
  using This = ScrollFieldGroupsController;
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(ManagedObjects(), this, &This::OnPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectPositioned>(ManagedObjects(), this, &This::OnPositioned);
  GameEventManager::ListenToOwn<GameEvent_ObjectPositionedComplete>(ManagedObjects(), this, &This::OnPositionComplete);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &This::OnClicked);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(ManagedObjects(), this, &This::OnReleased);
}

void ScrollFieldGroupsController::OnClicked(GameEventData& data) {
  if (!IsHandIn(draggableArea) && !IsHandIn(glass)) return;
  if (zoomControl && data.LevelObject == zoomControl) m_readyToPushScroll = false;
  else if (auto* field = data.LevelObject.As<ScrollField>(); field && activeGroup)
    activeGroup->OnScrollFieldClicked(*field);
}

void ScrollFieldGroupsController::OnReleased(ScrollField& field) {
  if (activeGroup) activeGroup->OnScrollFieldReleased(field);
}

void ScrollFieldGroupsController::OnPositioned(ScrollField& field) {
  PositionScrollFieldGroup(&field, field.fieldPosition);
}

void ScrollFieldGroupsController::OnPositionComplete(ScrollField& field) {
  if (!activeGroup) return;
  activeGroup->OnScrollFieldPositionedComplete();
  if (activeGroup->IsGroupMember(field)) CheckPlaced(field);
}

// What has found its place slips out of the hand.
void ScrollFieldGroupsController::CheckPlaced(ScrollField& scrollField) {
  if (scrollField.Placed()) return;
  scrollField.CheckPlaced();
  GameCursor* cursor = GameCursor::Input();
  if (scrollField.Placed() && cursor->interactedObj) cursor->Release();
}

void ScrollFieldGroupsController::OnPlaced(ScrollField& field) {
  field.AlignSolution({this, [this, placed = Ref(&field)] {
                         if (placed) UpdateSolvedCondition(*placed);
                       }});
}

void ScrollFieldGroupsController::UpdateSolvedCondition(ScrollField& scrollField) {
  if (IsSolved) return;
  if (activeGroup && activeGroup->OnScrollFieldPlaced(scrollField)) ActivateNextGroup();
  Report(!activeGroup, 0);
}

void ScrollFieldGroupsController::PositionScrollFieldGroup(const ScrollField* scrollField, Vec2 position) {
  for (ScrollField* background : backgrounds) background->OnPositioned(scrollField, position);
  for (ScrollFieldGroup* group : scrollFieldGroups)
    if (group->object().IsActive() && group->IsEnabled()) group->OnScrollFieldPositioned(scrollField, position);
}

void ScrollFieldGroupsController::Update() {
  if (!m_initialised || !GameCursor::Input()) return;
  UpdateFieldsZoomScales();
  if (!IsSolved && level && level->interactable()) {
    ZoomOnInput();
    if (MayPush()) PushScrollFieldCursor(), PushScrollFieldInput();
  }
  if (IsHandIn(draggableArea)) m_readyToPushScroll = true;
}

// ---- Its zoom. Whether a field has found its place is looked at once the dial rests.

float ScrollFieldGroupsController::ZoomNormalized() const {
  const float range = zoomScaleRange.y - zoomScaleRange.x;
  return range == 0 ? 0 : Clamp01((zoomScale - zoomScaleRange.x) / range);
}

void ScrollFieldGroupsController::UpdateFieldsZoomScales() {
  if (!zoomControl) return;
  zoomScale = Lerp(zoomScaleRange.x, zoomScaleRange.y, zoomControl->PositionInRange());
  if (zoomScale != m_currentZoomScale) {
    for (ScrollField* background : backgrounds) background->SetZoomScale(zoomScale);
    for (ScrollFieldGroup* group : scrollFieldGroups) group->SetZoomScale(zoomScale);
    m_currentZoomScale = zoomScale;
    m_zoomScaleUpdated = true;
  } else if (m_zoomScaleUpdated && !zoomControl->isBeingInteractedWith) {
    m_zoomScaleUpdated = false;
    if (!activeGroup) return;
    for (const Ref<ScrollField>& field : std::vector(activeGroup->ScrollFields)) CheckPlaced(*field);
  }
}

float ScrollFieldGroupsController::ZoomInput() const {
  if (const float notches = Input::Exists() ? Input::Get().Wheel() : 0; notches != 0) return notches;
  const bool isCloser = InputHelpers::InputPrevObj(), isFarther = InputHelpers::InputNextObj();
  if (isCloser || isFarther) InputHelpers::wasFineTuned = true;  // let go, they choose nothing
  const float push = isCloser ? inputSmoothing / 10 : isFarther ? -inputSmoothing / 10 : InputHelpers::InputZoomAxis();
  constexpr float kRate = 60;  // frames a second, for which all three are meant
  return push != 0 ? push * kRate * TheClock.frame : InputHelpers::TouchZoom();
}

void ScrollFieldGroupsController::ZoomOnInput() {
  if (!activeGroup || !zoomControl) return;
  const float now = zoomControl->PositionInRange(), wanted = now + ZoomInput() / zoomSmoothing;
  if (wanted != now) {
    zoomControl->SetPositionInRange(wanted);
  } else if (m_controllerZoomActive && zoomControl->objectSFX) {
    zoomControl->objectSFX->Dropped();
  }
  m_controllerZoomActive = wanted != now;
}

// ---- Pushing the picture along

bool ScrollFieldGroupsController::MayPush() const {
  const bool isAtDial = zoomControl && (zoomControl->isBeingInteractedWith || IsHandIn(zoomControl->collider));
  const bool hasFocus = !Device::Exists() || Device::Get().HasFocus();
  return activeGroup && m_readyToPushScroll && !isAtDial && hasFocus && !GameCursor::Input()->CursorIsOutOfBounds();
}

void ScrollFieldGroupsController::PushScrollFieldCursor() {
  if (!doPushScroll) return;
  const Vec2 hand = HandAt();
  const Helpers::Edges view = Helpers::WorldScreenEdges();
  const Collider* lens = outsideLensPushScrollArea;
  if (!lens || lens->Contains(hand)) {
    const float distance = std::abs(hand.y - (hand.y < 0 ? view.bottom : view.top));
    const bool isInside = std::ranges::any_of(insideLensPushScrollAreas, IsHandIn);
    if (isInside && distance < distYThreshold) Push(hand, 1 - distance / distYThreshold);
  } else {
    const Vec2 farthest{view.right, 0};
    const float most = Length(farthest - lens->ClosestPoint(farthest));
    Push(hand, most > 0 ? std::min(Length(hand - lens->ClosestPoint(hand)) / most, 1.0f) : 1);
  }
}

void ScrollFieldGroupsController::PushScrollFieldInput() {
  if (!InputHelpers::SelectInDirection()) return;
  Push(Vec2(InputHelpers::InputSelectHorizontal(), InputHelpers::InputSelectVertical()) * axisPushAmt, 1);
}

// The farther from the middle, and the smaller the picture is, the faster.
void ScrollFieldGroupsController::Push(Vec2 input, float strength) {
  if (activeGroup->ScrollFields.empty()) return;
  const float speed = pushSpeed * Lerp(zoomScaleRange.y, zoomScaleRange.x, ZoomNormalized());
  const Vec2 wanted = activeGroup->fieldPosition + input * (TheClock.frame * strength * speed);
  const ScrollField& field = *activeGroup->ScrollFields[0];
  PositionScrollFieldGroup(nullptr, field.wrapPositions ? wanted : field.Reachable(wanted));
}
