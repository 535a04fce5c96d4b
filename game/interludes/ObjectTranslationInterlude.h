#pragma once
#include "engine/core/Ease.h"
#include "game/interludes/Interlude.h"

// One thing moves from here to there: a curtain falls, a piece is pushed.
class ObjectTranslationInterlude : public Interlude {
 public:
  Ref<SceneObject> StartPoint;  // both lie beside the object in the tree: their local positions count
  Ref<SceneObject> EndPoint;
  Ref<SceneObject> TranslatedObject;
  float TranslationTime = 1;  // seconds
  float TranslationDelay = 1;
  Ease TranslationTween = Ease::InOutBack;

  SETTINGS(Interlude, StartPoint, EndPoint, TranslatedObject, TranslationTime, TranslationDelay, TranslationTween)

  float GetTranslationDuration() const { return TranslationTime + TranslationDelay; }

  void OnTrigger() override;
};
