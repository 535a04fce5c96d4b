#pragma once
#include "game/objects/LevelObject.h"

class IndexedSprite;

// Something that gets dirty and clean again in steps, as the IndexedSprite beside it shows them: 0 is the cleanest.
class DirtyObject : public LevelObject {
 public:
  SETTINGS(LevelObject)

  int DirtyIndex() const;  // -1 without any pictures
  void Dirty();            // a step dirtier, with the sound of being put down
  void Clean();            // a step cleaner, with that of being taken

 protected:
  void Started() override;

 private:
  Ref<IndexedSprite> m_indexedSprite;
};
