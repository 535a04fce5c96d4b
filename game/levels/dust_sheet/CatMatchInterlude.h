#pragma once
#include "game/interludes/ObjectTranslationInterlude.h"

class IndexedCatAnimationManager;

// Invisible cats have been found: what lay over them slides off, they are seen, and join the others.
class CatMatchInterlude : public ObjectTranslationInterlude {
 public:
  Ref<IndexedCatAnimationManager> catIndex;
  Ref<SceneObject> found;  // comes to where the moved object lies; may be empty
  SETTINGS(ObjectTranslationInterlude, catIndex, found)

  void OnTrigger() override;
};
