#include "game/services/MobileLicenseManager.h"

#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(MobileLicenseManager)

void MobileLicenseManager::Created() { m_localSave = SaveSystem::ReadFile(); }
