#include "game/levels/credits/PaperWord.h"

#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/ui/Label.h"

REGISTER_COMPONENT(PaperWord)

void PaperWord::Started() {
  if (!letter) return;
  float x = -spacing * (static_cast<float>(word.size()) - 1) / 2;
  for (const char sign : word) {
    const float at = std::exchange(x, x + spacing);
    if (sign == ' ') continue;
    SceneObject& paper = *Instantiate(*letter, &object());
    paper.name = sign;
    paper.SetLocalPosition({at, 0, 0});
    if (auto* label = paper.GetInChildren<Label>()) label->text = sign, label->color = ink;
  }
}
