#include "game/flow/SaveFile.h"

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "game/flow/SaveSystem.h"
#include "game/flow/SaveText.h"

static constexpr const char* kCopy = ".tmp";

static std::optional<std::string> TextIn(const std::string& path) {
  try {
    return Files::Read(path);
  } catch (const std::exception& error) {
    LogError(error.what());
    return {};
  }
}

static ReadSave SaveIn(const std::string& path) { return FromText(SaveSystem::Unobfuscate(TextIn(path).value_or(""))); }

static void Keep(const std::string& path) {
  std::optional<std::string> text = TextIn(path);
  std::string kept;
  for (int number = 1; Files::Exists(kept = path + ".kept" + std::to_string(number)); ++number)
    if (text && TextIn(kept) == text) return;
  Files::Copy(path, kept);
  LogWarning("What can't be read of " + path + " is kept as " + kept);
}

static void Replace(const std::string& path, const std::string& text) {
  if (Files::Exists(path) && !SaveIn(path).isWhole) Keep(path);
  Files::Write(path, text);
}

void SaveFile::Write(const std::string& path, const std::string& text) {
  Replace(path + kCopy, text);
  Replace(path, text);
}

std::shared_ptr<SaveData> SaveFile::Read(const std::string& path) {
  if (!Files::Exists(path)) return nullptr;
  if (ReadSave save = SaveIn(path); save.data) return save.data;
  ReadSave copy = SaveIn(path + kCopy);
  LogError("The save can't be read" +
           std::string(copy.data ? "; its copy takes its place" : ", and neither can its copy"));
  if (!copy.data) return nullptr;
  try {
    Replace(path, *Files::Read(path + kCopy));
  } catch (const std::exception& error) { LogError(error.what()); }  // the next write tries again
  return copy.data;
}
