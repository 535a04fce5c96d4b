#include "game/interludes/ObjectTranslationInterlude.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"

REGISTER_COMPONENT(ObjectTranslationInterlude)

void ObjectTranslationInterlude::OnTrigger() {
  if (TranslatedObject && StartPoint && EndPoint) {
    TranslatedObject->SetLocalPosition(StartPoint->LocalPosition());
    TheTweens.MoveLocal(*TranslatedObject, EndPoint->LocalPosition(), TranslationTime,
                        {.ease = TranslationTween, .delay = TranslationDelay});
  }
  // Not at the tween's end: a hand that takes the object stops it, and the level would wait for ever.
  TheTweens.Call(GetTranslationDuration(), {this, &Interlude::InterludeEventPerformed}, {.on = &object()});
}
