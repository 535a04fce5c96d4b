#pragma once
#include "engine/core/Component.h"
#include "engine/ui/Selectable.h"

class Label;

// The colours and letters of a dialog that looks different from the others.
class UIModalDisplayStyle : public Component {
 public:
  struct ModalComponentSetting {
    Color textColor;
    float fontSize = 42;
    bool bold = false;
    RECORD(textColor, fontSize, bold)
  };

  Color panelColor, confirmButtonColor, declineButtonColor;  // times their pictures
  ModalComponentSetting headline, content, confirmText, declineText, footer;
  ControlColors closeButtonColors;
  SETTINGS(Component, panelColor, confirmButtonColor, declineButtonColor, headline, content, confirmText, declineText,
           footer, closeButtonColors)

  static void ApplyComponentSetting(const ModalComponentSetting& setting, Label& label);
};
