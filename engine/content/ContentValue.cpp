#include "engine/content/ContentValue.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

#include "engine/content/AssetFiles.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"

// Where the parser gives up, since it doesn't say; strings may count a bracket too much.
static std::ptrdiff_t LineOfDepth(const std::string& text, int depth) {
  std::size_t at = 0;
  for (int open = 0; at < text.size() && open < depth; ++at)
    if (text[at] == '[' || text[at] == '{') ++open;
    else if (text[at] == ']' || text[at] == '}') --open;
  return 1 + std::count(text.begin(), text.begin() + static_cast<std::ptrdiff_t>(at), '\n');
}

std::optional<Json::Value> ContentFile::Load() {
  const std::filesystem::path path = std::filesystem::path(content.Folder()) / name;
  if (!IsFile(path.string())) {
    std::error_code isMissing;
    if (std::filesystem::exists(path, isMissing)) LogError(name + ": this is no ordinary file");
    return {};
  }
  std::ifstream stream(path);
  text.assign(std::istreambuf_iterator<char>(stream), {});

  Json::CharReaderBuilder builder;
  builder["rejectDupKeys"] = true;
  builder["failIfExtra"] = true;
  constexpr int kDeepest = 200;
  builder["stackLimit"] = kDeepest;
  Json::Value json;
  std::string problem;
  std::unique_ptr<Json::CharReader> reader(builder.newCharReader());
  try {
    if (reader->parse(text.data(), text.data() + text.size(), &json, &problem)) return json;
  } catch (const std::exception&) {
    LogError(name + ":" + std::to_string(LineOfDepth(text, kDeepest)) + ": this is nested too deep");
    return {};
  }
  int line = 0;
  std::sscanf(problem.c_str(), "* Line %d", &line);  // then the message, on a line of its own
  problem.erase(0, problem.find("\n  ") + 3);
  LogError(name + ":" + std::to_string(line) + ": " + problem.substr(0, problem.find('\n')));
  return {};
}

bool ReadFile(const std::string& name, const std::function<void(const ContentValue& top)>& read) {
  ContentFile file{Content::Get(), name};
  std::optional<Json::Value> json = file.Load();
  if (json) read({file, *json, nullptr, std::filesystem::path(name).stem()});
  return json.has_value();
}

std::string ContentValue::Way() const { return above ? above->Way() + " > " + title : title; }

std::string ContentValue::Line() const {
  return file.name + ":" +
         std::to_string(1 + std::count(file.text.begin(), file.text.begin() + json.getOffsetStart(), '\n'));
}

void ContentValue::Report(const std::string& way, const std::string& what) const {
  const std::string mistake = Line() + ": " + way + ": " + what;
  if (file.reported.insert(mistake).second) LogError(mistake);
}

void ContentValue::Wrong(const std::string& what) const { Report(Way(), what); }

void ContentValue::Expected(const char* kind) const {
  Json::StreamWriterBuilder writer;
  writer["indentation"] = "";
  writer["commentStyle"] = "None";
  std::string got = Json::writeString(writer, json);
  Wrong(std::string("expected ") + kind + ", got " + (got.size() > 40 ? got.substr(0, 37) + "..." : got));
}

void ContentValue::UnknownName(const char* kind, const std::vector<std::string>& known) const {
  std::vector<std::string> names = known;
  const std::string own = file.name.substr(0, file.name.rfind('/') + 1);
  for (const std::string& name : known)
    if (name.starts_with(own)) names.push_back(name.substr(own.size()));  // as it may be called here
  Wrong(NotKnown(kind, json.asString(), names));
}

void ContentValue::UnknownKey(const char* kind, const std::vector<std::string>& known) const {
  Report(above->Way(), NotKnown(kind, title, known));
}

std::vector<ContentValue> ContentValue::Members() const {
  std::vector<std::string> names = json.getMemberNames();
  std::sort(names.begin(), names.end(), [this](const std::string& a, const std::string& b) {
    return json[a].getOffsetStart() < json[b].getOffsetStart();
  });
  std::vector<ContentValue> members;
  for (const std::string& name : names) members.emplace_back(file, json[name], this, name);
  return members;
}
