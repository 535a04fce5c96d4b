#pragma once
#include "engine/core/Component.h"

// What a row of BreadTags is made of.
class BreadTagsRandomizerData : public Component {
 public:
  INNER_ENUM(BreadTagSizeType, Small, Medium, Large, Huge)
  struct OffsetPrefab {  // a notch
    Template prefab;     // with a SpriteRenderer and a BoxCollider
    Vec2 offset;         // from where its side and height put it
    RECORD(prefab, offset)
  };
  struct NotchMaskPrefabPair {
    Template notchPrefab, maskPrefab;  // the second is what the first cuts out of its neighbour
    RECORD(notchPrefab, maskPrefab)
  };

  float RowPositionScreenNormal = 0.5f;   // where the row stands, from the view's lower edge to its upper one
  std::vector<Template> BreadTagPrefabs;  // by size; each with a BreadTag
  float IndentScale = 1.15f;              // of what is cut out
  std::vector<NotchMaskPrefabPair> NotchMasks;
  SETTINGS(Component, RowPositionScreenNormal, BreadTagPrefabs, IndentScale, NotchMasks)

  const SceneObject* GetNotchMaskPrefab(const OffsetPrefab& notch) const;  // null for one that cuts nothing
};
