#pragma once
#include <memory>
#include <string>

struct SaveData;

// The save on the device, and beside it the copy ".tmp" of the same text for the day on which the save is damaged.
// Nothing is lost: what can't be read in full is kept as ".kept1", ".kept2" and so on before another text takes its
// place.
namespace SaveFile {

void Write(const std::string& path, const std::string& text);  // throws when it fails; the old save is whole then
std::shared_ptr<SaveData> Read(const std::string& path);       // none when there is none, or none that can be read

}  // namespace SaveFile
