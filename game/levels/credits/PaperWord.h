#pragma once
#include "engine/core/Component.h"

// A word of letters that lie side by side, each on a piece of paper of its own.
class PaperWord : public Component {
 public:
  std::string word;   // in plain letters
  Template letter;    // with a Label somewhere in it
  float spacing = 1;  // units from one to the next
  Color ink;
  SETTINGS(Component, word, letter, spacing, ink)

 protected:
  void Started() override;
};
