#pragma once
#include "engine/core/Component.h"

// What one dialog says.
class UIModalContent : public Component {
 public:
  std::string title;
  std::string message;
  SETTINGS(Component, title, message)
};

// The dialog that asks or tells the player something, above everything else.
class UIModal : public Component {
 public:
  OPERATIONS(Component, Close)

  UIModalContent* Content() const { return m_content; }  // null while it is closed
  void ShowModal(UIModalContent* content);
  void Close();

 private:
  Ref<UIModalContent> m_content;
};
