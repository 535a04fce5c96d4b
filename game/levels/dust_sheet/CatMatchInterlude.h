#pragma once
#include "game/interludes/ObjectTranslationInterlude.h"

class IndexedCatAnimationManager;

// An invisible cat has been found: what lay over it slides off, it is seen, and joins the others.
class CatMatchInterlude : public ObjectTranslationInterlude {
 public:
  Ref<IndexedCatAnimationManager> catIndex;
  Ref<SceneObject> found;  // comes to where the moved object lies; may be empty
  SETTINGS(ObjectTranslationInterlude, catIndex, found)

  void OnTrigger() override;
};
