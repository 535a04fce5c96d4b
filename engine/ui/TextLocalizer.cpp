#include "engine/ui/TextLocalizer.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Label.h"

REGISTER_COMPONENT(TextLocalizer)

void TextLocalizer::LanguageChanged() {
  if (auto* label = object().Get<Label>(); label && !text.IsEmpty()) label->text = text.Text();
}
