#include "game/levels/dust_sheet/CatMatchInterlude.h"

#include "engine/core/SceneObject.h"
#include "game/levels/dust_sheet/IndexedCatAnimationManager.h"

REGISTER_COMPONENT(CatMatchInterlude)

void CatMatchInterlude::OnTrigger() {
  if (found && TranslatedObject) found->SetPosition(TranslatedObject->Position());
  if (catIndex)
    TheTweens.Call(catIndex->AddCat(), {&*catIndex, &IndexedCatAnimationManager::DoCatProcession},
                   {.on = &catIndex->object()});
  ObjectTranslationInterlude::OnTrigger();
}
