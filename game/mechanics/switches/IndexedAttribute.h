#pragma once
#include <set>

#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class LevelObject;

// The state that a thing is in, counted from 0: which face a block shows, how dirty a boot is. It goes on step by step
// or at once; each kind shows it in its own way, and whoever follows it hears GameEvent_ObjectStateChange.
class IndexedAttribute : public Component {
 public:
  INNER_ENUM(IterationType, Clamp, Wrap, PingPong)  // a step beyond the ends: none, to the other end, or back again
  struct IndexedSFX {
    std::vector<Asset<AudioClip>> audioClips;  // one of them
    RECORD(audioClips)
  };
  struct Range {
    float min = 0, max = 0;  // both belong to it
  };

  int CurrentIndex = 0;
  bool LockIndex = false;           // it stays as it is
  Ref<LevelObject> attachedObject;  // whose state it is; the nearest around it when left empty
  IterationType iterationType = IterationType::Clamp;
  std::vector<IndexedSFX> indexedSFX;  // of each index, or one for all
  SETTINGS(Component, CurrentIndex, LockIndex, attachedObject, iterationType, indexedSFX)
  OPERATIONS(Component, SetIndex, Next, Prev)

  void SetIndex(int index);  // the only way to change it; what is not in its range is refused
  void Next() { SetIndex(CurrentIndex + m_iterationPolarity); }
  void Prev() { SetIndex(CurrentIndex - m_iterationPolarity); }

  int NumIndexes() const { return static_cast<int>(IndexRange().max) + 1; }
  bool AllIndexesUsed() const;                                      // each has been reached by a change
  const LevelObject* AttachedObject() const { return m_levelObj; }  // none until it has started
  bool IsAttachedToObject(const LevelObject* object) const { return object && m_levelObj == object; }
  void DoIndexedSFX(int index = -1);  // -1: of the present one

  // ---- Hooks of the kinds
  virtual Range IndexRange() const { return {}; }
  virtual void OnObjectStateChanged();  // after each change: shows it, then lets the base tell of it (extend)

 protected:
  void Started() override;  // finds its object; until then nobody hears of a change (extend)
  void ObjectStateChanged();

  Ref<LevelObject> m_levelObj;
  bool m_initialized = false;

 private:
  int m_iterationPolarity = 1;
  std::set<int> m_usedIndexes;
};
