/*
 * Keeps an index and runs each change through one path. SetIndex adjusts or refuses the wish, then
 * ObjectStateChanged notes the index, calls the hook that shows and announces it, and plays its
 * sound.
 */
#include "game/mechanics/switches/IndexedAttribute.h"

#include "engine/core/SceneObject.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(IndexedAttribute)

void IndexedAttribute::Started() {
  m_levelObj = attachedObject ? attachedObject : Ref(object().GetInParents<LevelObject>(Inactive::Included));
  m_initialized = true;
}

void IndexedAttribute::SetIndex(int index) {
  if (index == CurrentIndex || LockIndex) return;
  const Range range = IndexRange();
  const int last = static_cast<int>(range.max);
  // With a last index of 3, 4 becomes 0 and -1 becomes 3.
  if (iterationType == IterationType::Wrap && last >= 0) index = index < 0 ? last : index % (last + 1);
  if (iterationType == IterationType::PingPong) {
    // Reaching an end turns the direction, so this case arises only when the attribute stands at
    // the last index without having stepped there. With a last index of 3, the step to 4 then
    // becomes 2.
    const bool beganAtEnd = m_iterationPolarity > 0 && CurrentIndex == last && index == last + 1;
    if (beganAtEnd) m_iterationPolarity = -1, index = last - 1;
    if (index == 0 && m_iterationPolarity < 0) m_iterationPolarity = 1;
    else if (index == last && m_iterationPolarity > 0) m_iterationPolarity = -1;
  }
  const auto place = static_cast<float>(index);
  // Clamp relies on this: a step too far is dropped, not cut down to the nearest end.
  if (place < range.min || place > range.max) return;
  CurrentIndex = index;
  ObjectStateChanged();
}

void IndexedAttribute::ObjectStateChanged() {
  // The index at the start isn't noted until a change leads back to it, so AllIndexesUsed needs
  // that too.
  m_usedIndexes.insert(CurrentIndex);
  OnObjectStateChanged();
  DoIndexedSFX();
}

void IndexedAttribute::OnObjectStateChanged() {
  if (m_levelObj)
    GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = m_levelObj, .Index = CurrentIndex});
}

bool IndexedAttribute::AllIndexesUsed() const { return static_cast<int>(m_usedIndexes.size()) == NumIndexes(); }

void IndexedAttribute::DoIndexedSFX(int index) {
  if (index == -1) index = CurrentIndex;
  const std::size_t entry = indexedSFX.size() == 1 ? 0 : static_cast<std::size_t>(index);
  if (entry < indexedSFX.size()) SoundFX::Play(indexedSFX[entry].audioClips);
}
