#include "game/services/MobileLicenseManager.h"

#include "engine/content/Content.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Tweens.h"
#include "engine/core/World.h"
#include "engine/platform/Device.h"
#include "game/flow/SaveChoice.h"
#include "game/flow/SaveFile.h"
#include "game/flow/SaveSystem.h"
#include "game/flow/SaveText.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/services/IntroManager.h"
#include "game/services/NotificationManager.h"

REGISTER_COMPONENT(MobileLicenseManager)

using Status = GameService::Status;

static constexpr const char* kSavedGame = "BRNDL_Data";
static constexpr const char* kGame = "MainScene";

static GameService& Service() { return *Device::Get().gameService; }

void MobileLicenseManager::Created() {
  notifications = object().Get<NotificationManager>();
  object().SetParent(nullptr);
  World::Get().KeepThroughScenes(object());
  m_localSave = SaveSystem::ReadFile();
  // The start is seen as the game was last, whichever save that goes on with.
  if (m_localSave && Device::Exists()) Device::Get().SetFullScreen(m_localSave->playerPrefs.fullscreen);
}

// ---- The start. All waits but that for the cloud are of game time.

void MobileLicenseManager::Started() { SignInToSocial(Service().HasNetwork() ? 3 : 4); }

Routine MobileLicenseManager::SignInToSocial(float timer) {
  constexpr float m_maxWaitForSignin = 9;
  co_await Until([this, end = TheClock.now + timer] { return m_isHurried || TheClock.now >= end; });
  Authenticate();
  for (float waited = 0; !m_signInCompleted && waited < m_maxWaitForSignin; waited += TheClock.frame)
    co_await NextFrame();
  if (!m_signInCompleted) {
    m_signInTimedOut = true;
    LogError("Signing in seems to have stalled. The game starts as if it had failed");
  }
  if (World::Get().SceneName() == kGame) co_return;
  m_isDecided = true;
  if (m_cloudSave && m_localSave) SaveConflictDectector();
  else LoadLevel(kGame, 1);
}

Task<> MobileLicenseManager::Authenticate() { co_await ProcessAuthentication(co_await Service().SignIn()); }

Task<> MobileLicenseManager::ProcessAuthentication(bool success) {
  if (m_signInTimedOut) co_return;
  if (success) co_await GetCloudData();
  else LogInfo("Failed to authenticate");
  co_await notifications->RequestNotificationAccess();
  notifications->RegisterNotificationChannel();
  m_signInCompleted = true;
}

void MobileLicenseManager::SaveConflictDectector() {
  if (m_localSave->guid == m_cloudSave->guid || !introManager) {
    LoadLevel(kGame, 1);  // SaveSystem::LoadGame takes the better one
    return;
  }
  introManager->LocalizeConflictResolver(*m_localSave, *m_cloudSave);
  introManager->OpenSaveConflictModal();
}

void MobileLicenseManager::Hurry() { m_isHurried = true; }
void MobileLicenseManager::UseLocalSave() { Choose(&MobileLicenseManager::TakeLocalSave); }
void MobileLicenseManager::UseCloudSave() { Choose(&MobileLicenseManager::TakeCloudSave); }

void MobileLicenseManager::Choose(void (MobileLicenseManager::*take)()) {
  if (!introManager) return;  // it has been chosen
  (this->*take)();
  introManager->CloseModal();
  m_isHurried = false;  // the album opens
  LoadLevel(kGame, 2);
}

Routine MobileLicenseManager::LoadLevel(std::string sceneToLoad, int loadDelay) {
  introManager = nullptr;
  co_await Until([this, end = TheClock.now + loadDelay] { return m_isHurried || TheClock.now >= end; });
  Content::Get().ChangeScene(sceneToLoad);
}

// ---- Which save

void MobileLicenseManager::TakeLocalSave() {
  if (!SaveChoice::IsCoveredBy(*m_cloudSave, *m_localSave)) KeepCloudText(m_cloudText);
  m_cloudSave = nullptr;
}

void MobileLicenseManager::TakeCloudSave() {
  if (!SaveChoice::IsCoveredBy(*m_localSave, *m_cloudSave)) SaveFile::Forget();  // which is then kept
  m_localSave = nullptr;
}

void MobileLicenseManager::KeepCloudText(const std::string& text) {
  if (!SaveSystem::Keep(text)) m_mayUpload = false;
}

// None when there is none. One that can't be read counts as none, and is kept for whoever can.
std::shared_ptr<SaveData> MobileLicenseManager::Unpack(const std::string& text) {
  m_isCloudKnown = true;
  if (text.empty()) return nullptr;
  ReadSave save = FromText(SaveSystem::Unobfuscate(text));
  if (!save.isDamaged) return save.data;
  LogError("The cloud's save is damaged");
  KeepCloudText(text);
  return nullptr;
}

// ---- The cloud's copy

Task<> MobileLicenseManager::GetCloudData() {
  constexpr float kPatience = 4;
  ReadCloud();
  if (!co_await InTime(m_cloudLoaded.Done(), kPatience))
    LogError("Cloud save load operation is taking too long and is possibly stuck. Allowing boot to proceed without it");
}

Task<> MobileLicenseManager::ReadCloud() {
  if (co_await Service().OpenSavedGame(kSavedGame) != Status::Success) co_return;
  const GameService::SavedGame game = co_await Service().ReadSavedGame(kSavedGame);
  // What comes after the decision must not replace the player's save unasked: the first upload looks at it again.
  if (SaveSystem::HasData()) co_return m_cloudLoaded.Complete(false);
  if (game.status == Status::Success) {
    std::shared_ptr<SaveData> save = Unpack(game.bytes);
    if (m_isDecided && m_localSave && save && save->guid != m_localSave->guid) {
      m_isCloudKnown = false;
      co_return;
    }
    m_cloudSave = save;
    m_cloudText = game.bytes;
    LogInfo("Cloud save load successful");
  } else LogError("Cloud save is not readable");
  m_cloudLoaded.Complete(game.status == Status::Success);
}

void MobileLicenseManager::SetCloudData(const std::string& saveString) {
  m_toUpload = saveString;
  if (!m_isUploading) Upload();
}

Task<> MobileLicenseManager::Upload() {
  constexpr float kPatience = 10;
  m_isUploading = true;
  while (!m_toUpload.empty() && m_mayUpload) {
    const bool isOpen = co_await InTime(Service().OpenSavedGame(kSavedGame), kPatience) == Status::Success;
    if (!isOpen || !(m_isCloudKnown || co_await MayReplaceCloud())) {
      LogError("Cloud save was not uploaded");
      break;
    }
    auto writing = Service().WriteSavedGame(kSavedGame, std::exchange(m_toUpload, {}));
    const Status status = (co_await InTime(writing, kPatience)).value_or(Status::Timeout);
    LogInfo("Cloud save upload completed with a status of: " + WordFor(status));
  }
  m_isUploading = false;
}

// Where the start could not look at the cloud's copy, the first upload does.
Task<bool> MobileLicenseManager::MayReplaceCloud() {
  constexpr float kPatience = 10;
  const auto game = co_await InTime(Service().ReadSavedGame(kSavedGame), kPatience);
  if (!game || game->status != Status::Success) co_return false;
  const std::shared_ptr<SaveData> cloud = Unpack(game->bytes);
  const SaveData& mine = *SaveSystem::data;
  if (cloud && (cloud->guid != mine.guid || SaveChoice::CloudGoesFirst(*cloud, mine))) {
    LogInfo("The cloud holds another save, or one with more progress: the next start decides");
    m_mayUpload = false;
  } else if (cloud && !SaveChoice::IsCoveredBy(*cloud, mine)) KeepCloudText(game->bytes);
  co_return m_mayUpload;
}

// ---- What the menus ask for

static UIModal* Dialog() {
  const MenuManager* menus = MenuManager::Instance();
  return menus ? static_cast<UIModal*>(menus->modalWindow) : nullptr;
}

bool MobileLicenseManager::UserIsSignedIn() const { return Device::Exists() && Service().IsSignedIn(); }
void MobileLicenseManager::OpenAchievementsUI() { Service().ShowAchievements(); }
void MobileLicenseManager::OpenOtherPuzzleModal() { Dialog()->ShowModal(otherGamesModal); }
void MobileLicenseManager::OpenNotificationPermissionWindow() { Dialog()->ShowModal(notificationPermissionModal); }

void MobileLicenseManager::GoToNotificationSettings() {
  Dialog()->Close();
  Device::Get().notifications->OpenSettings();
}

Task<> MobileLicenseManager::ShowReviewPrompt() {
  const std::shared_ptr<SaveData> save = SaveSystem::data;
  ReviewPrompt& prompt = *Device::Get().reviewPrompt;
  if (const std::string problem = co_await prompt.Request(); !problem.empty()) {
    LogError("review info request returned error from Google Play: " + problem);
  } else if (const std::string problem = co_await prompt.Show(); !problem.empty()) {
    LogError("review popup failed to materialize: " + problem);
  } else save->hasPromptedForReview = true;
}

Task<> MobileLicenseManager::RetryBoolMethodAsync(std::function<Task<bool>()> methodToRun, int maxRetries,
                                                  int waitTimeMillisec, int waitTimeStartup) {
  const auto pause = [](int milliseconds) { return RealSeconds(static_cast<float>(milliseconds) / 1000); };
  if (waitTimeStartup != 0) co_await pause(waitTimeStartup);
  for (int tries = 1; tries <= maxRetries && !co_await methodToRun(); ++tries)
    if (tries < maxRetries) co_await pause(waitTimeMillisec);
}
