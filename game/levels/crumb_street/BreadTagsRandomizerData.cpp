#include "game/levels/crumb_street/BreadTagsRandomizerData.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"

REGISTER_COMPONENT(BreadTagsRandomizerData)

const BreadTagsRandomizerData::NotchSet* BreadTagsRandomizerData::GetTagsNotchSet(BreadTagSizeType size,
                                                                                  FeatureHeightType height,
                                                                                  FeatureSideType side) const {
  const NotchSet* otherSide = nullptr;
  for (const NotchSet& set : NotchSets) {
    if (set.size != size || set.height != height || set.offsetSprites.empty()) continue;
    if (set.side == side) return &set;
    if (!otherSide) otherSide = &set;
  }
  return otherSide;
}

const SceneObject* BreadTagsRandomizerData::GetNotchMaskPrefab(const OffsetPrefab& notch) const {
  for (const NotchMaskPrefabPair& pair : NotchMasks)
    if (notch.prefab && pair.notchPrefab == notch.prefab) return pair.maskPrefab;
  return nullptr;
}
