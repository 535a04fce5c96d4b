#pragma once
#include <memory>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "game/flow/SaveData.h"

// The device's services. It lives from the first scene to the end, and holds the saves that the game can start with.
class MobileLicenseManager : public Component {
 public:
  std::shared_ptr<SaveData> m_localSave;  // none when there is no file, or none that can be read
  std::shared_ptr<SaveData> m_cloudSave;  // none when the player is not signed in

  bool UserIsSignedIn() const;
  void SetCloudData(const std::string& saveString);  // as the cloud's copy, when the one before has got there

 protected:
  void Created() override;

 private:
  Task<> Upload();

  std::string m_toUpload;  // the newest text that still waits
  bool m_isUploading = false;
};
