/*
 * Stores a save as two files of the same text, the save itself and its copy, and sets unfamiliar
 * texts aside before they are overwritten. Write replaces the copy and then the save, and Replace
 * hands the old text to Keep first. Keep lets a text go only if its hash is in s_known, which
 * SaveIn fills with texts read whole and Replace with texts it writes. Read turns to the copy when
 * the save is damaged or missing.
 */
#include "game/flow/SaveFile.h"

#include <set>

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "game/flow/SaveSystem.h"
#include "game/flow/SaveText.h"

static constexpr const char* kCopy = ".tmp";

static std::set<std::size_t> s_known;  // the hashes of what this run has read in full or written
static std::size_t Hash(const std::string& text) { return std::hash<std::string>()(text); }

void SaveFile::Forget() { s_known.clear(); }

static std::optional<std::string> TextIn(const std::string& path) {
  try {
    return Files::Read(path);
  } catch (const std::exception& error) {
    LogError(error.what());
    return {};
  }
}

static ReadSave SaveIn(const std::string& path) {
  std::string text = TextIn(path).value_or("");
  ReadSave save = FromText(SaveSystem::Unobfuscate(text));
  // The hash is of the stored text, still shifted, because Keep compares it with what lies in the
  // file.
  if (save.isWhole) s_known.insert(Hash(text));
  return save;
}

void SaveFile::Keep(const std::string& path, const std::optional<std::string>& text) {
  if (text && s_known.contains(Hash(*text))) return;
  std::string kept;
  // Takes the first free number, unless an earlier one already holds this text: with another text
  // in ".kept1" and no ".kept2", it goes to ".kept2".
  for (int number = 1; Files::Exists(kept = path + ".kept" + std::to_string(number)); ++number)
    if (text && TextIn(kept) == text) return;
  if (text) Files::Write(kept, *text);
  else Files::SetAside(path, kept);
  LogWarning("Another save is kept as " + kept);
}

static void Replace(const std::string& path, const std::string& text) {
  if (Files::Exists(path)) SaveFile::Keep(path, TextIn(path));
  s_known.insert(Hash(text));
  Files::Write(path, text);
}

void SaveFile::Write(const std::string& path, const std::string& text) {
  // If this throws, the save itself has not been touched.
  Replace(path + kCopy, text);
  Replace(path, text);
}

bool SaveFile::Exists(const std::string& path) { return Files::Exists(path) || Files::Exists(path + kCopy); }

// The copy goes first: alone it would be taken for a save that was lost.
void SaveFile::Delete(const std::string& path) {
  Files::Delete(path + kCopy);
  Files::Delete(path);
}

std::shared_ptr<SaveData> SaveFile::Read(const std::string& path) {
  if (!Exists(path)) return nullptr;
  const std::string problem = Files::Exists(path) ? "damaged" : "missing";
  ReadSave save = SaveIn(path);
  // A save with unknown members passes here too, but its hash was not noted, so the next write
  // keeps it.
  if (!save.isDamaged) return save.data;
  ReadSave copy = SaveIn(path + kCopy);
  LogError("The save is " + problem + (copy.isDamaged ? ", and its copy can't be read" : "; its copy takes its place"));
  if (copy.isDamaged) {
    std::shared_ptr<SaveData> part = save.data ? save.data : copy.data;
    if (part) part->isOnlyPart = true;
    return part;
  }
  try {
    // Replace first sets the damaged save aside, if there is one.
    Replace(path, *Files::Read(path + kCopy));
  } catch (const std::exception& error) { LogError(error.what()); }  // the next write tries again
  return copy.data;
}
