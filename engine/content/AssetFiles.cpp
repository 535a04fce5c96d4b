#include "engine/content/AssetFiles.h"

#include <algorithm>
#include <filesystem>

bool IsFile(const std::string& path) { return std::filesystem::exists(path); }

std::vector<std::string> NamesOfFiles(const std::string& folder, const std::string& ending) {
  std::vector<std::string> names;
  if (!std::filesystem::exists(folder)) return names;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder))
    if (entry.path().extension() == ending)
      names.push_back(std::filesystem::relative(entry.path(), folder).replace_extension().generic_string());
  std::sort(names.begin(), names.end());
  return names;
}
