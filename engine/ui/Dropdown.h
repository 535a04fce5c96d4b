#pragma once
#include "engine/ui/Selectable.h"

class Label;
class ScrollView;

// Shows one of several options, and all of them in a list while it is open.
class Dropdown : public Selectable {
 public:
  static constexpr const char* kListName = "Dropdown List";  // of the child that is there while it is open

  std::vector<std::string> options;
  Ref<Label> caption;  // shows the chosen option; may be empty
  // What the open list is copied from: an inactive child with a ScrollView, whose content holds one row, the pattern
  // for all. A row has a Toggle, which is on for the chosen option, and a Label.
  Ref<SceneObject> list;
  BoundEvent<int> changed;

  SETTINGS(Selectable, options, m_value, caption, list, changed)
  OPERATIONS(Selectable, SetValue, Open, Close)

  int Value() const { return m_value; }  // index of the chosen option
  void SetValue(int value);
  void SetValueWithoutNotice(int value);
  void RefreshShownValue();

  void Open();
  void Close();
  bool IsOpen() const { return m_open; }

  void PointerClicked() override;
  void SettingsAnimated() override { RefreshShownValue(); }

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  void Fill(SceneObject& rows);
  void Fit(ScrollView& view);

  int m_value = 0;
  Ref<SceneObject> m_open;
};
