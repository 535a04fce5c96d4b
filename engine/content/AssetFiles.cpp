#include "engine/content/AssetFiles.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"

bool IsFile(const std::string& path) {
  std::error_code cannotTell;  // of a name that is too long
  return std::filesystem::is_regular_file(path, cannotTell);
}

std::vector<std::string> NamesOfFiles(const std::string& folder, const std::string& ending) {
  std::vector<std::string> names;
  std::error_code isMissing;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder, isMissing))
    if (entry.path().extension() == ending && IsFile(entry.path().string()))
      names.push_back(entry.path().lexically_relative(folder).replace_extension().generic_string());
  std::sort(names.begin(), names.end());
  return names;
}

void ReportMissing(const char* kind, const std::string& name, const std::vector<std::string>& known) {
  LogError(NotKnown(kind, name, known));
}
