#include "game/services/EditionTweaks.h"

#include <strings.h>

#include "engine/core/SceneObject.h"
#include "engine/ui/TextLocalizer.h"

REGISTER_COMPONENT(DisableObject)
REGISTER_COMPONENT(RepositionObjectOnMobile)
REGISTER_COMPONENT(OverrideLocalizedStringRefForDLC)

void DisableObject::Created() { object().SetActive(!m_DisableOnMobile && !m_DisableOnStandardBRNDLApp); }

void RepositionObjectOnMobile::Created() { object().SetLocalPosition(newPositionFlagship); }

void OverrideLocalizedStringRefForDLC::OverrideLocalization() {
  auto* localizer = object().Get<TextLocalizer>();
  if (!localizer || strcasecmp(m_trackedPropertyToUpdate.c_str(), "text") != 0) return;
  localizer->SetText({m_overrideDlcTableRef, m_overrideDlcEntryRef});
}
