#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Dropdown;
class RectTransform;
class ScrollView;

// Beside a Dropdown: its sounds, its place among what keys and stick choose, and arrows that step through its options.
class UIDropdown : public Component {
 public:
  Asset<AudioClip> itemSelectedSFX, dropdownCloseSFX, arrowSFX, scrollSFX;
  SETTINGS(Component, itemSelectedSFX, dropdownCloseSFX, arrowSFX, scrollSFX)
  OPERATIONS(Component, LeftArrowClicked, RightArrowClicked, CloseDropdown, OnScroll)

  bool DropdownOpen() const;
  ScrollView* dropdownList() const;                            // null while it is closed
  std::vector<RectTransform*> PopulatedDropdownItems() const;  // what it lays out; none while it is closed
  void CloseDropdown();
  void OnScroll();                       // its list moves
  void LeftArrowClicked() { Step(-1); }  // from the first option to the last
  void RightArrowClicked() { Step(1); }

 protected:
  void LateUpdate() override;

 private:
  Dropdown* Control() const;
  void Step(int by);

  bool m_wasOpen = false;
};
