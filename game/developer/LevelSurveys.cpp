#include "game/developer/LevelSurveys.h"

#include <algorithm>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/platform/Files.h"
#include "game/flow/Level.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(FindPrefabsWithComponent)
REGISTER_COMPONENT(ObjectControllersLevelsListExporter)

void FindPrefabsWithComponent::Started() {
  LogInfo("Searching for components...");
  for (const Template& prefab : prefabs) {
    if (!prefab) LogError("Missing prefab, check that prefab list is complete");
    else
      for (const Level* level : prefab->AllInChildren<Level>(Inactive::Included))
        LogInfo("Found component on " + level->object().name + " in " + prefab->name);
  }
  LogInfo("~Search complete~");
}

void ObjectControllersLevelsListExporter::Started() {
  if (!levelsSearch) return LogError("Assign levels to be searched for ObjectControllers.");
  LogInfo("Searching for ObjectControllers in Levels...");
  std::vector<std::vector<std::string>> columns;  // each begins with its class
  std::size_t rows = 0;
  for (const Template& prefab : levelsSearch->prefabs) {
    if (!prefab) {
      LogError("Missing prefab, check that prefab list is complete.");
      continue;
    }
    for (const ObjectController* controller : prefab->AllInChildren<ObjectController>(Inactive::Included)) {
      const std::string kind = controller->Class().name, cell = prefab->name + " (" + controller->object().name + ")";
      auto column = std::find_if(columns.begin(), columns.end(), [&](const auto& known) { return known[0] == kind; });
      if (column == columns.end()) column = columns.insert(column, {kind});
      column->push_back(cell);
      rows = std::max(rows, column->size());
      LogInfo("Found component " + cell);
    }
  }

  std::string table;
  for (std::size_t row = 0; row < rows; ++row)
    for (std::size_t i = 0; i < columns.size(); ++i) {
      if (row < columns[i].size()) table += columns[i][row];
      table += i + 1 < columns.size() ? ',' : '\n';
    }
  const std::string path = std::filesystem::current_path() / "ObjectControllers.csv";
  Files::Write(path, table);
  LogInfo("~Search complete, results written to " + path + "~");
}
