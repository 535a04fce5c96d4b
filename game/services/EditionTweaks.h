#pragma once
#include "engine/core/Component.h"

// Small changes to a scene that several editions of the game share. Each settles as it is created.

// What this edition does without.
class DisableObject : public Component {
 public:
  bool m_DisableOnMobile = false, m_DisableOnStandardBRNDLApp = false;
  SETTINGS(Component, m_DisableOnMobile, m_DisableOnStandardBRNDLApp)

 protected:
  void Created() override;
};

// What has another place in this edition.
class RepositionObjectOnMobile : public Component {
 public:
  Vec3 newPositionFlagship;
  SETTINGS(Component, newPositionFlagship)

 protected:
  void Created() override;
};

// What an edition says in other words: once asked, the TextLocalizer beside it takes them.
class OverrideLocalizedStringRefForDLC : public Component {
 public:
  std::string m_trackedPropertyToUpdate = "text";  // of the TextLocalizer, in any case
  std::string m_overrideDlcTableRef, m_overrideDlcEntryRef;
  SETTINGS(Component, m_trackedPropertyToUpdate, m_overrideDlcTableRef, m_overrideDlcEntryRef)
  OPERATIONS(Component, OverrideLocalization)

  void OverrideLocalization();
};
