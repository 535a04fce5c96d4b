#pragma once
#include <memory>
#include <optional>
#include <string>

struct SaveData;

// The save on the device, and beside it the copy ".tmp" of the same text for the day on which the save is damaged or
// missing. Nothing is lost: before another text takes the place of one that this run has neither read in full nor
// written, that one is kept as ".kept1", ".kept2" and so on.
namespace SaveFile {

void Write(const std::string& path, const std::string& text);  // throws when it fails; the old save is whole then
std::shared_ptr<SaveData> Read(const std::string& path);       // none when there is none, or none that can be read
bool Exists(const std::string& path);                          // or at least its copy
void Delete(const std::string& path);                          // with its copy; what was kept stays
void Forget();                                                 // the game doesn't go on from what it has read

// Keeps a text beside the save, which may come from elsewhere. Without a text, the file itself: it can't be read.
void Keep(const std::string& path, const std::optional<std::string>& text);

}  // namespace SaveFile
