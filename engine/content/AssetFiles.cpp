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

std::string NearestName(const std::string& file, const std::string& name,
                        const std::function<bool(const std::string&)>& has) {
  for (std::size_t end = file.rfind('/'); end != file.npos && end > 0; end = file.rfind('/', end - 1))
    if (std::string own = file.substr(0, end + 1) + name; has(own)) return own;
  return name;
}

std::string WithoutFolder(const std::string& name) { return name.substr(name.rfind('/') + 1); }

std::vector<std::string> NamesOfAssets(const std::string& content, const std::string& in, const std::string& ending) {
  std::vector<std::string> names;
  for (const std::string& file : NamesOfFiles(content, ending)) {
    const std::string name = WithoutFolder(file), folder = "/" + file.substr(0, file.size() - name.size());
    if (in.empty()) names.push_back(file);
    else if (folder.ends_with("/" + in)) names.push_back(folder.substr(1, folder.size() - in.size() - 1) + name);
  }
  return names;
}

void ReportMissing(const char* kind, const std::string& name, const std::vector<std::string>& known) {
  LogError(NotKnown(kind, name, known));
}
