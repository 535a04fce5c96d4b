#pragma once
#include "game/interludes/Interlude.h"

class UIModalContent;

// A last card over the level. Its button performs the interlude.
class QRModalInterlude : public Interlude {
 public:
  Ref<UIModalContent> modalContent;
  SETTINGS(Interlude, modalContent)

  void OnTrigger() override;
  void OnPerformed() override;
};
