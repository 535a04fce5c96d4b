#include "game/levels/crumb_street/BreadTagsRandomizerData.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(BreadTagsRandomizerData)

const SceneObject* BreadTagsRandomizerData::GetNotchMaskPrefab(const OffsetPrefab& notch) const {
  for (const NotchMaskPrefabPair& pair : NotchMasks)
    if (notch.prefab && pair.notchPrefab == notch.prefab) return pair.maskPrefab;
  return nullptr;
}
