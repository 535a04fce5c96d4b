#include "game/flow/LevelList.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "engine/content/ContentValue.h"
#include "engine/core/NotKnown.h"
#include "engine/render/Sprite.h"
#include "game/flow/LevelInterface.h"

// An entry of a catalogue, or null when the name has another form.
static SceneObject* EntryNamedBy(const ContentValue& from) {
  const std::string name = from.json.isString() ? from.json.asString() : "";
  const std::size_t end = name.rfind('/');
  Content& content = from.file.content;
  if (end == name.npos || !IsFile(content.Folder() + "/" + content.FileOf(name.substr(0, end)))) return nullptr;
  const SceneObject* catalogue = content.GetTemplate(name.substr(0, end));
  return catalogue ? catalogue->Child(name.substr(end + 1)) : nullptr;
}

void Read(const ContentValue& from, Ref<LevelInterface>& level) {
  Template entry;
  if (SceneObject* found = EntryNamedBy(from)) {
    level = found->Get<LevelInterface>();
    return;
  }
  Read(from, entry);
  level = entry ? entry->Get<LevelInterface>() : nullptr;
  if (entry && !level) from.Wrong("this template has no LevelInterface at its root");
}

// "Pencil Case" lies in levels/pencil_case, beside its catalogue.
static std::string ContentKeyOf(std::string name, const std::string& catalogueFile) {
  for (char& letter : name) letter = letter == ' ' ? '_' : static_cast<char>(std::tolower(letter));
  return catalogueFile.substr(0, catalogueFile.rfind('/') + 1) + "levels/" + name;
}

// Among alike ones it stands in their list.
static const Json::Value* LineOf(const std::string& entry, const Json::Value& lines) {
  for (const Json::Value& line : lines) {
    if (!line.isObject()) continue;
    if (line["name"] == entry) return &line;
    if (const Json::Value* found = LineOf(entry, line["each"])) return found;
  }
  return nullptr;
}

// With the entry's own line, where it stands in a catalogue.
static void WrongEntry(const ContentValue& from, const SceneObject& entry, const std::string& what) {
  if (!from.json.isString()) return from.Wrong(what);
  ContentFile file{from.file.content, from.file.content.FileOf(from.json.asString())};
  const Json::Value json = file.Load().value_or(Json::Value());
  const ContentValue catalogue(file, json, nullptr, entry.Parent()->name);
  const Json::Value* line = LineOf(entry.name, json["children"]);
  ContentValue(file, line ? *line : json, &catalogue, entry.name).Wrong(what);
}

static LevelList EntriesBelow(const SceneObject& catalogue, const ContentValue& from) {
  LevelList levels;
  const std::string file = from.file.content.FileOf(from.json.asString());
  for (SceneObject* entry : catalogue.Children()) {
    auto* level = entry->Get<LevelInterface>();
    if (!level) {
      WrongEntry(from, *entry, "it has no LevelInterface");
      continue;
    }
    if (level->ContentKey.empty()) level->ContentKey = ContentKeyOf(level->LevelId(), file);
    for (const std::string& icon : {level->LockedIcon, level->UnlockedIcon}) {
      if (icon.empty() || level->HasPicture(icon)) continue;
      std::vector<std::string> names = AssetLibrary<Sprite>::Names();
      std::ranges::transform(names, names.begin(), WithoutFolder);
      WrongEntry(from, *entry, NotKnown("picture", icon, names));
    }
    levels.push_back(level);
  }
  return levels;
}

// What its card leaves out: it is the next chapter, and has all levels up to the one after it. They have its colour.
static void CompleteChapters(const LevelList& levels, Color color) {
  int number = 0;
  std::vector<int>* open = nullptr;
  for (LevelInterface* level : levels) {
    if (level->IsChapter()) color = level->BackgroundColor;
    else if (level->BackgroundColor == Color{0, 0, 0, 0}) level->BackgroundColor = color;
    if (level->IsChapter()) {
      ChapterDetails& chapter = level->ChapterDetails;
      if (!chapter.chapterNumber) chapter.chapterNumber = number + 1;
      number = chapter.chapterNumber;
      open = chapter.levelIndicesInChapter.empty() ? &chapter.levelIndicesInChapter : nullptr;
    } else if (open && !level->IsCredits) {
      open->push_back(level->LevelIndex);
    }
  }
}

void Read(const ContentValue& from, LevelList& levels) {
  int next = 0;
  Color color{0, 0, 0, 0};
  if (from.json.isString()) {
    Template catalogue;
    Read(from, catalogue);
    levels = catalogue ? EntriesBelow(*catalogue, from) : LevelList();
    if (const auto* all = catalogue ? catalogue->Get<LevelInterface>() : nullptr)
      next = std::max(0, all->LevelIndex), color = all->BackgroundColor;
  } else {
    Read<Ref<LevelInterface>>(from, levels);
  }
  std::map<int, LevelInterface*> byIndex;
  for (LevelInterface* level : levels) {
    const bool isPuzzle = from.json.isString() && !level->IsChapter() && !level->IsCredits;
    if (level->SolutionCount < 0) level->SolutionCount = isPuzzle ? 1 : 0;
    if (level->LevelIndex < 0) level->LevelIndex = next;
    next = level->LevelIndex + 1;
    LevelInterface* other = byIndex.emplace(level->LevelIndex, level).first->second;
    if (other != level)
      WrongEntry(from, level->object(),
                 "\"" + other->LevelId() + "\" has the same LevelIndex, " + std::to_string(level->LevelIndex));
  }
  CompleteChapters(levels, color);
}
