#pragma once
#include "game/levels/crumb_street/BreadTagsRandomizerData.h"

class BoxCollider;
class SortingGroup;
class SpriteRenderer;

// The clip of a bread bag, one of a row that fits together: what sticks out at its sides, its notches, enters the
// neighbour there and cuts its own shape out of it.
class BreadTag : public Component {
 public:
  INNER_ENUM(FeatureType, Notch, Indent)
  using FeatureHeightType = BreadTagsRandomizerData::FeatureHeightType;
  using FeatureSideType = BreadTagsRandomizerData::FeatureSideType;

  struct Feature {  // at most one for each side and height
    Ref<SceneObject> gameObject;
    FeatureType featureType = FeatureType::Notch;
    FeatureSideType side = FeatureSideType::Right;
    FeatureHeightType height = FeatureHeightType::Mid;
    BreadTagsRandomizerData::OffsetPrefab offsetPrefab;

    int HashKey() const { return static_cast<int>(height) | static_cast<int>(side) << 8; }
    bool IsNotch() const { return featureType == FeatureType::Notch; }
    bool IsIndent() const { return featureType == FeatureType::Indent; }
    Vec2 Offset() const { return offsetPrefab.offset; }
  };
  struct SetupDetails {
    int index = 0;  // in the row, from the left
    Color color;
    BreadTagsRandomizerData::BreadTagSizeType size{};
    std::vector<Feature> features;
  };

  Ref<SceneObject> Notches, Indents;  // they hold what sticks out, and what is cut out
  SETTINGS(Component, Notches, Indents)

  SpriteRenderer* Image() const;  // its body
  BoxCollider& Outline() const;

  void Init(const SetupDetails& settings, const BreadTagsRandomizerData& setupData);
  std::vector<Feature> GetNotchesOnSide(FeatureSideType side) const;
  // Cuts it anew, while they stand beside it. What is cut out travels with it from then on.
  void SetNeighboursIndentations(const BreadTag* tagToLeft, const BreadTag* tagToRight);  // either may be null
  SceneObject* CutAt(Vec2 place) const;  // by the notch that stands there; null when there is none

 private:
  void SetupFeatures();
  void SetupFeature(Feature feature);
  void PositionFeature(const Feature& feature);
  void CreateNeighboursIndents();
  Vec3 GetIndentScale(bool xFlip) const;

  SetupDetails m_settings;
  Ref<const BreadTagsRandomizerData> m_setupData;
  std::vector<Feature> m_features, m_neighboursNotches;
  std::vector<Ref<SceneObject>> m_cuts;  // by those
};
