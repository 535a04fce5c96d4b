/*
 * Holds the running game's one save, from the choice at the start to each write. LoadGame takes a
 * save from the services or makes a new one, fills in what it lacks and completes s_loaded, on
 * which DataLoaded waits. SaveGame turns data into shifted JSON, hands it to SaveFile and then
 * offers the same text to the cloud. SetSaveGuid uses data unchecked, so there must be a save
 * before it is called.
 */
#include "game/flow/SaveSystem.h"

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/maths/DateTime.h"
#include "engine/maths/Random.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "game/audio/AudioManager.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/flow/ErrorHandler.h"
#include "game/flow/GameManager.h"
#include "game/flow/SaveChoice.h"
#include "game/flow/SaveFile.h"
#include "game/flow/SaveText.h"
#include "game/helpers/Dates.h"
#include "game/services/MobileLicenseManager.h"

// ---- The start

static std::shared_ptr<SaveData> Choose(MobileLicenseManager& services) {
  // Without a cloud save the local one is returned even if it is null, and LoadGame then starts a
  // new save.
  if (!services.m_cloudSave) return services.m_localSave;
  if (!services.m_localSave) {
    LogInfo("No local save exists, use remote");
    return services.m_cloudSave;
  }
  LogInfo("Both saves exist, use one with most progress");
  if (SaveChoice::CloudGoesFirst(*services.m_cloudSave, *services.m_localSave)) {
    services.TakeCloudSave();
    return services.m_cloudSave;
  }
  services.TakeLocalSave();
  return services.m_localSave;
}

// Where there is no device or no audio yet, the defaults of Prefs stay.
static void TakeSettingsOfDevice(SaveData::Prefs& prefs) {
  if (Device::Exists()) prefs.fullscreen = Device::Get().IsFullScreen();
  if (!GameManager::Instance()->audio) return;
  prefs.musicVolume = AudioManager::GetVolume("Music");
  prefs.sfxVolume = AudioManager::GetVolume("SFX");
}

static void TellPlayer(ErrorHandler::ErrorType error, const std::string& reason) {
  if (ErrorHandler* handler = ErrorHandler::Instance()) handler->DisplayErrorModal(error, reason);
}

SaveData& SaveSystem::LoadGame() {
  GameManager& game = TheGame();
  // A save that is already in data stays, so a second call chooses nothing anew.
  if (MobileLicenseManager* services = game.MobileLicenseManager; services && !data) data = Choose(*services);
  if (!data) {
    LogInfo("Save data not found in " + GetSavePath() + ", creating new save file");
    // Must be asked before ResetLevelData, which writes a file itself. A file that exists here
    // gave no usable save, so the player is told.
    if (SaveFile::Exists(GetSavePath())) TellPlayer(ErrorHandler::ErrorType::LoadFailed, Files::Folder());
    data = std::make_shared<SaveData>();
    // Comes before ResetLevelData so that the first write already holds these settings.
    TakeSettingsOfDevice(data->playerPrefs);
    data->ResetLevelData();
    GameEventManager::AddGameEvent<GameEvent_NewSaveGame>();
  } else if (std::exchange(data->isOnlyPart, false)) {
    // The exchange has cleared the mark, so loading the same data again doesn't repeat the
    // message.
    TellPlayer(ErrorHandler::ErrorType::LoadedInPart, Files::Folder());
  }
  // A save without a guid but with a CompleteCount other than 0 keeps guid 0 and only raises the
  // manager's flag. Otherwise SetSaveGuid runs, which leaves an existing guid alone.
  if (data->guid == 0 && data->HasCompletedRuzirEdoz() && game.RuzirEdozManager)
    game.RuzirEdozManager->RequiresBadgesResolution = true;
  else SetSaveGuid();
  // Done before s_loaded completes, so that those who wait for the data find a campaign level in
  // it.
  if (!data->HasCampaignLevelCompletionData()) data->AddFirstLevelToCompletionData();
  s_loaded.Complete();
  return *data;
}

void SaveSystem::Forget() {
  data = nullptr;
  // A fresh completion makes later waits last until the next LoadGame.
  s_loaded = {};
}

void SaveSystem::SetSaveGuid(int seed) {
  if (data->guid == 0) data->guid = seed ? seed : GenerateSaveGuid();
}

// The remainder keeps the last nine digits, which fit in an int: 12345678901 gives 345678901. An
// id of 0 stands for none and gives a random number.
int SaveSystem::GenerateSaveGuid(std::uint64_t id) {
  return id ? static_cast<int>(id % 1000000000) : TheRandom.Int(100000000, 1000000000);
}

// ---- The file

std::string SaveSystem::GetSavePath(bool debug) {
  // In MainScene this gives "/save1.json", or "/save-debug1.json" for debug; in other scenes
  // "/save.json" and "/save-debug.json".
  return Files::Folder() + "/save" + (debug ? "-debug" : "") + (World::Get().SceneName() == "MainScene" ? "1" : "") +
         ".json";
}

static void Upload(const std::string& text) {
  GameManager* game = GameManager::Instance();
  MobileLicenseManager* services = game ? game->MobileLicenseManager : nullptr;
  if (services && services->UserIsSignedIn()) services->SetCloudData(text);
  else LogInfo("User not signed in, save not uploaded");
}

bool SaveSystem::SaveGame() {
  if (!data) return false;
  // Time and version are set before ToText, so that the text contains them.
  data->saveTimestamp = Helpers::DateToString(DateTime::Now(), true);
  if (Device::Exists()) data->version = Device::Get().version;
  try {
    const std::string text = Obfuscate(ToText(*data));
    SaveFile::Write(GetSavePath(), text);
    // Reached only when the write did not throw, so the cloud gets no text that the device failed
    // to store.
    Upload(text);
  } catch (const std::exception& error) {
    LogError(std::string("The game can't be saved: ") + error.what());
    TellPlayer(ErrorHandler::ErrorType::SaveFailed, error.what());
    return false;
  }
  LogInfo("Game Saved to: " + GetSavePath());
  return true;
}

// Must stay the same as what GetSavePath() gives in MainScene.
static std::string PlayersPath() { return Files::Folder() + "/save1.json"; }

std::shared_ptr<SaveData> SaveSystem::ReadFile() { return SaveFile::Read(PlayersPath()); }

bool SaveSystem::Keep(const std::string& text) {
  try {
    SaveFile::Keep(PlayersPath(), text);
    return true;
  } catch (const std::exception& error) {
    LogError(error.what());
    return false;
  }
}

void SaveSystem::DeleteSaveData() {
  for (bool debug : {false, true}) {
    if (!SaveFile::Exists(GetSavePath(debug))) continue;
    SaveFile::Delete(GetSavePath(debug));
    LogInfo(debug ? "Debug Save data deleted" : "Save data deleted");
  }
}

// ASCII stays below 128 when it is shifted by one, and needs no other encoding.
static std::string Shifted(std::string text, int by) {
  for (char& letter : text) letter = static_cast<char>(letter + by);
  return text;
}
// For example "{", 123 in ASCII, is stored as "|", 124. Both directions must shift by the same
// amount, or stored saves no longer parse.
std::string SaveSystem::Obfuscate(const std::string& text) { return Shifted(text, 1); }
std::string SaveSystem::Unobfuscate(const std::string& text) { return Shifted(text, -1); }
