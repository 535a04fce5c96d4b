#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Dropdown;
class RectTransform;
class ScrollView;

// Beside a Dropdown: its sounds, its place among what keys and stick choose, and arrows that step through its options.
class UIDropdown : public Component {
 public:
  Asset<AudioClip> itemSelectedSFX, dropdownCloseSFX, arrowSFX;
  SETTINGS(Component, itemSelectedSFX, dropdownCloseSFX, arrowSFX)
  OPERATIONS(Component, LeftArrowClicked, RightArrowClicked, CloseDropdown)

  bool DropdownOpen() const;
  ScrollView* dropdownList() const;                            // null while it is closed
  std::vector<RectTransform*> PopulatedDropdownItems() const;  // what it lays out; none while it is closed
  void CloseDropdown();
  void LeftArrowClicked() { Step(-1); }  // from the first option to the last
  void RightArrowClicked() { Step(1); }

 protected:
  void LateUpdate() override;

 private:
  Dropdown* Control() const;
  void Step(int by);

  bool m_wasOpen = false;
};
