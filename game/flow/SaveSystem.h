#pragma once
#include "engine/core/Task.h"
#include "game/flow/SaveData.h"

// Keeps the one SaveData, writes it and chooses it at the start.
class SaveSystem {
 public:
  static inline std::shared_ptr<SaveData> data;  // none until the game has started

  static bool HasData() { return data != nullptr; }
  static bool IsFirstPlay() { return !data || (data->lastPlayedLevels.empty() && !data->newGamePlus); }
  static Awaitable<void> DataLoaded() { return s_loaded.Done(); }  // over at once when there is a save

  static SaveData& LoadGame();  // one of those that the services manager holds, or a new one
  static bool SaveGame();       // false when it failed, which the player is told
  static void DeleteSaveData();
  static void Forget();  // back to the state before LoadGame; the file stays

  static void SetSaveGuid(int seed = 0);  // gives the save its identity, once
  static int GenerateSaveGuid(std::uint64_t id = 0);

  static std::string GetSavePath(bool debug = false);  // in the present scene; the player's in MainScene
  // The player's, whatever the scene. None when there is none, or none that can be read.
  static std::shared_ptr<SaveData> ReadFile();
  static bool Keep(const std::string& text);  // beside it; false when there is no room

  // The text that is stored, and back. The shift is part of the file's format.
  static std::string Obfuscate(const std::string& text);
  static std::string Unobfuscate(const std::string& text);

 private:
  static inline Completion<> s_loaded;
};
