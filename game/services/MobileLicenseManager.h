#pragma once
#include <memory>

#include "engine/core/Component.h"
#include "engine/core/Routine.h"
#include "engine/core/Task.h"
#include "game/flow/SaveData.h"

class IntroManager;
class NotificationManager;
class UIModalContent;

// The device's services: the player's account, the cloud's copy of the save, reminders and the review prompt. It is
// there before the game and lives to the end. In the boot scene it prepares the saves that the game can start with, and
// then starts it, whatever the services answer, or don't.
class MobileLicenseManager : public Component {
 public:
  Ref<IntroManager> introManager;                   // of the boot scene; none from when the game is on its way
  Ref<UIModalContent> notificationPermissionModal;  // reminders are off for this game
  Ref<UIModalContent> otherGamesModal;              // none while there are no others
  SETTINGS(Component, introManager, notificationPermissionModal, otherGamesModal)
  OPERATIONS(Component, UseLocalSave, UseCloudSave, GoToNotificationSettings)

  Ref<NotificationManager> notifications;  // beside it

  // ---- The saves
  std::shared_ptr<SaveData> m_localSave;  // none when there is no file, or none that can be read
  std::shared_ptr<SaveData> m_cloudSave;  // likewise in the cloud, or when it could not be asked in time
  std::string m_cloudText;                // as it was read

  // The game goes on with one of the two. What only the other one holds is kept beside the save.
  void TakeLocalSave();
  void TakeCloudSave();
  void UseLocalSave();  // the player's own choice, which ends the boot scene
  void UseCloudSave();
  void Hurry();  // the start: it waits for what answers, and not for whoever may want to look around

  void SetCloudData(const std::string& saveString);  // as the cloud's copy, when the one before has got there

  // ---- What the menus ask for
  bool UserIsSignedIn() const;
  void OpenAchievementsUI();
  void OpenOtherPuzzleModal();
  void OpenNotificationPermissionWindow();
  void GoToNotificationSettings();
  Task<> ShowReviewPrompt();  // once in the life of a save

  // Until it answers with true; milliseconds.
  static Task<> RetryBoolMethodAsync(std::function<Task<bool>()> methodToRun, int maxRetries, int waitTimeMillisec,
                                     int waitTimeStartup = 0);

 protected:
  void Created() override;
  void Started() override;

 private:
  Routine SignInToSocial(float timer);
  Task<> Authenticate();
  Task<> ProcessAuthentication(bool success);
  Task<> GetCloudData();
  Task<> ReadCloud();
  std::shared_ptr<SaveData> Unpack(const std::string& text);
  void SaveConflictDectector();
  void Choose(void (MobileLicenseManager::*take)());
  Routine LoadLevel(std::string sceneToLoad, int loadDelay);

  Task<> Upload();
  Task<bool> MayReplaceCloud();
  void KeepCloudText(const std::string& text);

  bool m_signInTimedOut = false;   // a later answer counts no more
  bool m_signInCompleted = false;  // with all that goes with it
  bool m_isDecided = false;        // which save the game starts with
  bool m_isHurried = false;

  Completion<bool> m_cloudLoaded;
  bool m_isCloudKnown = false;  // what lies there has been looked at
  bool m_mayUpload = true;      // false: it holds what must not be lost, and the next start decides
  std::string m_toUpload;       // the newest text that still waits
  bool m_isUploading = false;
};
