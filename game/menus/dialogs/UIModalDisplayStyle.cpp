#include "game/menus/dialogs/UIModalDisplayStyle.h"

#include "engine/ui/Label.h"

REGISTER_COMPONENT(UIModalDisplayStyle)

void UIModalDisplayStyle::ApplyComponentSetting(const ModalComponentSetting& setting, Label& label) {
  label.color = setting.textColor;
  label.size = setting.fontSize;
  label.bold = setting.bold;
}
