#pragma once
#include "engine/core/Component.h"

class Sprite;

// What a row of BreadTags is made of; and, for days that build another one each, from what they choose.
class BreadTagsRandomizerData : public Component {
 public:
  INNER_ENUM(BreadTagSizeType, Small, Medium, Large, Huge)
  struct OffsetPrefab {  // a notch
    Template prefab;     // with a SpriteRenderer and a BoxCollider
    Vec2 offset;         // from where its side and height put it
    RECORD(prefab, offset)
  };
  INNER_ENUM(FeatureHeightType, Top, Mid, Bot)
  INNER_ENUM(FeatureSideType, Left, Right)
  struct NotchSet {  // for tags of that size
    BreadTagSizeType size{};
    FeatureSideType side = FeatureSideType::Right;
    FeatureHeightType height = FeatureHeightType::Mid;
    std::vector<OffsetPrefab> offsetSprites;
    float reach = 1;  // one in the middle stands somewhere along so much of that side, or nearly
    RECORD(size, side, height, offsetSprites, reach)
  };
  struct Front {  // what a house of that size may look like: a wall that takes any ink, and what is carved into it
    BreadTagSizeType size{};
    Asset<Sprite> wall, carved;
    RECORD(size, wall, carved)
  };
  struct Gift {
    Asset<Sprite> good, taker;
    RECORD(good, taker)
  };
  struct NotchMaskPrefabPair {
    Template notchPrefab, maskPrefab;  // the second is what the first cuts out of its neighbour
    RECORD(notchPrefab, maskPrefab)
  };

  float RowPositionScreenNormal = 0.5f;   // where the row stands, from the view's lower edge to its upper one
  std::vector<Template> BreadTagPrefabs;  // by size; each with a BreadTag
  float IndentScale = 1.15f;              // of what is cut out
  std::vector<NotchMaskPrefabPair> NotchMasks;

  // ---- Only for those days
  Vec2Int CountRange{5, 7};      // tags, and as many crumbs
  Vec2 StartTiltRange{-32, 32};  // of tags and crumbs, in degrees
  std::vector<Asset<Sprite>> CrumbSprites;
  std::vector<NotchSet> NotchSets;  // where there is none, nothing sticks out
  std::vector<Color> BackgroundColorExclusions;
  std::vector<Front> fronts;
  std::vector<Gift> gifts;
  std::vector<Asset<Sprite>> hands, cloths, breads, dwellers;
  SETTINGS(Component, RowPositionScreenNormal, BreadTagPrefabs, IndentScale, NotchMasks, CountRange, StartTiltRange,
           CrumbSprites, NotchSets, BackgroundColorExclusions, fronts, gifts, hands, cloths, breads, dwellers)

  // That of the other side where this one has none; null without either.
  const NotchSet* GetTagsNotchSet(BreadTagSizeType size, FeatureHeightType height, FeatureSideType side) const;
  const SceneObject* GetNotchMaskPrefab(const OffsetPrefab& notch) const;  // null for one that cuts nothing
};
