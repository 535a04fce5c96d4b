#pragma once
#include "engine/audio/AudioClip.h"
#include "game/objects/DragObject.h"

// Pulled out and pushed in along a straight track: a tape measure, a telescope. How far it is out is its extension,
// from 0 to 1. Other things can keep it from going all the way.
class Expandable : public DragObject {
 public:
  INNER_ENUM(ExpandableState, STATIONARY, EXPANDING, CONTRACTING)
  // While something is in this state, it goes no farther in than the one and no farther out than the other.
  struct ExpansionRestriction {
    Ref<LevelObject> restrictingObject;
    std::string restrictingAttribute;  // a whole number or a switch among its settings, or Placed, Interactable, IsOpen
    int restrictingValue = 0;          // which that has then; on is 1
    float minRestriction = 0, maxRestriction = 1;
    RECORD(restrictingObject, restrictingAttribute, restrictingValue, minRestriction, maxRestriction)
  };

  Ref<SceneObject> compressedEndpoint, extendedEndpoint;  // the ends of its track, which don't move along with it
  std::vector<ExpansionRestriction> restrictions;
  float defaultMinimumAllowablePercent = 0, defaultMaximumAllowablePercent = 1;  // without any of them
  bool useStartingPercent = true;                                                // off: it begins where it lies
  float startingPercent = 0;
  bool snapToExpandablePresets = false;  // let go, it goes to the nearest of these extensions that it can reach
  std::vector<float> snapPoints;
  Ease snapEaseForExpand = Ease::OutBack;
  float snapSpeedForExpand = 1;  // seconds
  float snapOvershootForExpand = 1;
  std::vector<Asset<AudioClip>> expansionSFX, compressionSFX;  // heard as it slides; only if there are both
  SETTINGS(DragObject, compressedEndpoint, extendedEndpoint, restrictions, defaultMinimumAllowablePercent,
           defaultMaximumAllowablePercent, useStartingPercent, startingPercent, snapToExpandablePresets, snapPoints,
           snapEaseForExpand, snapSpeedForExpand, snapOvershootForExpand, expansionSFX, compressionSFX)

  // ---- State, readable by all
  float minimumAllowablePercent = 0, maximumAllowablePercent = 1;
  ExpandableState state = ExpandableState::STATIONARY;  // in the last physics step
  float distanceAsPercentage() const { return ExtensionAt(object().Position().xy()); }

  Vec2 BaseCompressPoint() const;
  Vec2 BaseExtendPoint() const;
  float ExtensionAt(Vec2 point) const;  // of the place on its track that is nearest to the point

  // ---- Until the next physics step
  void ConstrictExtension(float p) { maximumAllowablePercent = std::min(maximumAllowablePercent, p); }
  void ConstrictMaxCompression(float p) { minimumAllowablePercent = std::max(minimumAllowablePercent, p); }

  void DropObject(bool doDropSfx) override;

 protected:
  void Created() override;
  void PhysicsStep() override;
  bool playDragSound() const override;

 private:
  Vec2 PointAt(float extension) const;
  float Allowed(float extension) const;
  void UpdateAllowableRangeOfMotion();
  bool Applies(const ExpansionRestriction& restriction);
  void ReportOnce(const ExpansionRestriction& restriction, const std::string& message);
  bool HasOwnSounds() const { return !expansionSFX.empty() && !compressionSFX.empty(); }
  void PlaySound(ExpandableState before, float way);
  void SnapToPreset();
  void Snapped();

  float m_lastExtension = 0;  // at the end of the last physics step, as is the next one
  Vec2 m_lastPlace;
  std::vector<std::string> m_reported;
  TweenId m_presetTween = 0;
};
