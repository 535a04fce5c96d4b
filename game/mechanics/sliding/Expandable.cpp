#include "game/mechanics/sliding/Expandable.h"

#include <functional>
#include <map>
#include <optional>

#include "engine/core/Log.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/storage/IContainerLid.h"

REGISTER_COMPONENT(Expandable)

void Expandable::Created() {
  DragObject::Created();
  minimumAllowablePercent = defaultMinimumAllowablePercent;
  maximumAllowablePercent = defaultMaximumAllowablePercent;
  if (useStartingPercent) object().SetPosition(Vec3(PointAt(startingPercent)));
  m_lastExtension = distanceAsPercentage();
  m_lastPlace = object().Position().xy();
}

// ---- Its track

static Vec2 PlaceOf(const SceneObject* end) { return end ? end->Position().xy() : Vec2(); }
Vec2 Expandable::BaseCompressPoint() const { return PlaceOf(compressedEndpoint); }
Vec2 Expandable::BaseExtendPoint() const { return PlaceOf(extendedEndpoint); }

Vec2 Expandable::PointAt(float extension) const {
  return Lerp(BaseCompressPoint(), BaseExtendPoint(), Clamp01(extension));
}

float Expandable::ExtensionAt(Vec2 point) const {
  return Clamp01(Helpers::VectorInverseLerp(Vec3(BaseCompressPoint()), Vec3(BaseExtendPoint()), Vec3(point)));
}

float Expandable::Allowed(float extension) const {
  return Clamp(extension, Clamp01(minimumAllowablePercent), Clamp01(maximumAllowablePercent));
}

void Expandable::PhysicsStep() {
  DragObject::PhysicsStep();
  UpdateAllowableRangeOfMotion();
  const float extension = Allowed(distanceAsPercentage());
  const Vec2 place = PointAt(extension);
  object().SetPosition(Vec3(place, object().Position().z));

  constexpr float tremble = 0.001f;
  const float change = extension - m_lastExtension;
  const ExpandableState before = state;
  state = std::abs(change) <= tremble ? ExpandableState::STATIONARY
          : change > 0                ? ExpandableState::EXPANDING
                                      : ExpandableState::CONTRACTING;
  PlaySound(before, Length(place - m_lastPlace));
  m_lastExtension = extension;
  m_lastPlace = place;
}

// ---- What keeps it from going all the way

void Expandable::UpdateAllowableRangeOfMotion() {
  minimumAllowablePercent = defaultMinimumAllowablePercent;
  maximumAllowablePercent = defaultMaximumAllowablePercent;
  for (const ExpansionRestriction& restriction : restrictions) {
    if (!Applies(restriction)) continue;
    ConstrictExtension(restriction.maxRestriction);
    ConstrictMaxCompression(restriction.minRestriction);
  }
}

// What restrictions can ask for beside settings.
using Member = std::function<std::optional<int>(const LevelObject&)>;

template <class Class, class Type> static Member Of(Type Class::* member) {
  return [member](const LevelObject& object) -> std::optional<int> {
    const auto* own = dynamic_cast<const Class*>(&object);
    return own ? std::optional<int>(std::invoke(member, *own)) : std::nullopt;
  };
}

static const std::map<std::string, Member, std::less<>> s_members{
    {"Placed", Of(&LevelObject::Placed)},
    {"Interactable", Of(&LevelObject::Interactable)},
    {"Selectable", Of(&LevelObject::Selectable)},
    {"AreDependenciesPlaced", Of(&LevelObject::AreDependenciesPlaced)},
    {"isBeingHeld", Of(&DragObjectBase::isBeingHeld)},
    {"isActive", Of(&DragObjectBase::isActive)},
    {"isDropping", Of(&DragObjectBase::isDropping)},
    {"wasInteractedWith", Of(&DragObjectBase::wasInteractedWith)},
    {"IsOpen", Of(&IContainerLid::IsOpen)}};

bool Expandable::Applies(const ExpansionRestriction& restriction) {
  const LevelObject* other = restriction.restrictingObject;
  if (!other) return false;
  const std::string& name = restriction.restrictingAttribute;
  int value = 0;
  const std::vector<Field>& settings = other->Class().Settings();
  auto setting = std::find_if(settings.begin(), settings.end(), [&](const Field& field) { return field.name == name; });
  if (setting != settings.end()) {
    const void* field = reinterpret_cast<const char*>(static_cast<const Component*>(other)) + setting->offset;
    if (setting->type == &FieldTypeOf<bool>::value) value = *static_cast<const bool*>(field);
    else if (setting->type == &FieldTypeOf<int>::value) value = *static_cast<const int*>(field);
    else return ReportOnce(restriction, "does not support restrictions based on non-bool, non-int value "), false;
  } else if (const auto member = s_members.find(name); member != s_members.end() && member->second(*other)) {
    value = *member->second(*other);
  } else {
    ReportOnce(restriction, "counts as 0 what it doesn't know: ");
  }
  return value == restriction.restrictingValue;
}

void Expandable::ReportOnce(const ExpansionRestriction& restriction, const std::string& message) {
  const std::string what = restriction.restrictingObject->Title() + "." + restriction.restrictingAttribute;
  if (Helpers::Contains(m_reported, what)) return;
  m_reported.push_back(what);
  LogError("Expandable restriction " + message + what);
}

// ---- Its sounds

bool Expandable::playDragSound() const { return DragObject::playDragSound() && !HasOwnSounds(); }

void Expandable::PlaySound(ExpandableState before, float way) {
  if (!HasOwnSounds() || !objectSFX || !isBeingHeld || state == ExpandableState::STATIONARY) return;
  if (state != before) objectSFX->CancelDragSound();
  const bool expands = state == ExpandableState::EXPANDING;
  objectSFX->DragSound(way, Extensions::RandomElement(TheWhim, expands ? expansionSFX : compressionSFX));
}

// ---- Let go

void Expandable::DropObject(bool doDropSfx) {
  DragObject::DropObject(doDropSfx);
  if (snapToExpandablePresets) SnapToPreset();
}

// It never swings beyond what keeps it back.
void Expandable::SnapToPreset() {
  constexpr float kAsGoodAsThere = 0.01f;
  const float now = distanceAsPercentage();
  float to = 0, nearest = 1;
  for (const float preset : snapPoints) {
    const float distance = std::abs(preset - now);
    if (distance < nearest && std::abs(Allowed(preset) - preset) < kAsGoodAsThere) to = preset, nearest = distance;
  }
  auto step = [this, now, way = Allowed(to) - now](float part, float) {
    object().SetPosition(Vec3(PointAt(Allowed(now + way * part)), object().Position().z));
  };
  TheTweens.Cancel(m_presetTween);
  m_presetTween = TheTweens.Value(0, 1, snapSpeedForExpand,
                                  {.ease = snapEaseForExpand,
                                   .overshoot = snapOvershootForExpand,
                                   .onStep = {this, step},
                                   .onComplete = {this, &Expandable::Snapped},
                                   .on = &object()});
}

void Expandable::Snapped() { GameEventManager::AddGameEvent<GameEvent_ObjectSnapped>({.LevelObject = this}); }
