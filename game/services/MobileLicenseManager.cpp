#include "game/services/MobileLicenseManager.h"

#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "game/flow/SaveSystem.h"

REGISTER_COMPONENT(MobileLicenseManager)

static constexpr const char* kSavedGame = "BRNDL_Data";

void MobileLicenseManager::Created() { m_localSave = SaveSystem::ReadFile(); }

bool MobileLicenseManager::UserIsSignedIn() const {
  return Device::Exists() && Device::Get().gameService->IsSignedIn();
}

void MobileLicenseManager::SetCloudData(const std::string& saveString) {
  m_toUpload = saveString;
  if (!m_isUploading) Upload();
}

Task<> MobileLicenseManager::Upload() {
  m_isUploading = true;
  while (!m_toUpload.empty()) {
    GameService& service = *Device::Get().gameService;
    if (co_await service.OpenSavedGame(kSavedGame) != GameService::Status::Success) {
      LogError("Cloud save was not uploaded");
      break;
    }
    GameService::Status status = co_await service.WriteSavedGame(kSavedGame, std::exchange(m_toUpload, {}));
    LogInfo("Cloud save upload completed with a status of: " + WordFor(status));
  }
  m_isUploading = false;
}
