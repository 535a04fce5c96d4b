/*
 * Works on the Dropdown of the same object: it steps through the options, hands out the rows of
 * the open list and plays the sounds. LateUpdate notices opening and closing by comparing with the
 * state it saw last, then tells the active menu.
 */
#include "game/menus/widgets/UIDropdown.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "game/audio/SoundFX.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(UIDropdown)

Dropdown* UIDropdown::Control() const { return object().Get<Dropdown>(); }

bool UIDropdown::DropdownOpen() const { return Control() && Control()->IsOpen(); }

// Also null when the open dropdown has no child of that name, or no ScrollView in it.
ScrollView* UIDropdown::dropdownList() const {
  const SceneObject* list = DropdownOpen() ? object().Child(Dropdown::kListName) : nullptr;
  return list ? list->GetInChildren<ScrollView>() : nullptr;
}

std::vector<RectTransform*> UIDropdown::PopulatedDropdownItems() const {
  std::vector<RectTransform*> items;
  const ScrollView* list = dropdownList();
  if (!list || !list->content) return items;
  // Rows that are switched off are left out, so an index in the result need not be the index of
  // the child.
  for (const SceneObject* row : list->content->object().Children())
    if (auto* item = row->Get<RectTransform>(); item && row->IsActive()) items.push_back(item);
  return items;
}

void UIDropdown::CloseDropdown() {
  if (DropdownOpen()) Control()->Close();
}

void UIDropdown::OnScroll() {
  if (SoundFX* sounds = SoundFX::Instance()) sounds->DragSound(scrollSFX, -1);
}

void UIDropdown::Step(int by) {
  Dropdown* control = Control();
  const int count = control ? static_cast<int>(control->options.size()) : 0;
  if (count == 0) return;
  // Adding count keeps the sum from going negative: with 4 options, a step back from 0 gives (0 -
  // 1 + 4) % 4 = 3, and a step on from 3 gives 0.
  control->SetValue((control->Value() + by + count) % count);
  SoundFX::Play(arrowSFX);
}

// The list opens and closes in many ways.
void UIDropdown::LateUpdate() {
  const bool isOpen = DropdownOpen();
  if (isOpen == std::exchange(m_wasOpen, isOpen)) return;
  SoundFX::Play(isOpen ? itemSelectedSFX : dropdownCloseSFX);
  Menu* menu = MenuManager::Instance()->ActiveMenu();
  // The new state is stored by now, so a change without an active menu is not reported later.
  if (!menu) return;
  if (isOpen) menu->DropdownOpened(*this);
  else menu->DropdownClosed();
}
