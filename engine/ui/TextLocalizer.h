#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/Component.h"

// Writes a text in the player's language into the Label beside it, and again when that changes.
class TextLocalizer : public Component {
 public:
  LocalizedText text;

  SETTINGS(Component, text)

  void SetText(LocalizedText another) { text = std::move(another), LanguageChanged(); }

 protected:
  void Enabled() override { LanguageChanged(); }
  void LanguageChanged() override;
};
