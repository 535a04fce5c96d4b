#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/dewy_web/SpiderWebRandomizerData.h"
#include "game/levels/dewy_web/WebModel.h"

// Others sit in the web each day, and elsewhere: anywhere but on the innermost ring and on the spokes. So that
// everybody has a seat opposite and nobody hides a neighbour, the level's WebModel has an even number of segments, and
// few nodes.
class SpiderWeb_LevelRandomizer : public LayoutRandomizer<Web> {
 public:
  Ref<SpiderWebRandomizerData> RngData;
  SETTINGS(LayoutRandomizer, RngData)

  Web Draw(Random& random) override;
  std::vector<Color> BGColorExclusions() const override { return RngData->BackgroundColorExclusions; }

 private:
  // No two on the same node, or on nodes across from each other: there sit their doubles.
  static std::vector<WebModel::WebNode> GetPlacedFlyNodes(Random& random, const WebModel& web, int flyCount);
};
