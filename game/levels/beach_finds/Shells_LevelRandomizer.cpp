#include "game/levels/beach_finds/Shells_LevelRandomizer.h"

#include "engine/render/Sprite.h"
#include "game/levels/beach_finds/ShellsRandomizerData.h"

REGISTER_COMPONENT(Shells_LevelRandomizer)
REGISTER_COMPONENT(ShellsRandomizerData)

Beach Shells_LevelRandomizer::Draw(Random& random) {
  const auto& level = object().Need<BeachFindsLevel>();
  const ShellsRandomizerData& data = *level.RngData;
  auto one = [](Random& of, const auto& list) { return of.Int(0, static_cast<int>(list.size())); };

  Beach beach{.finds = one(random, data.ObjectSets)};
  m_bgColorExclusions = data.BackgroundColorExclusions;
  const std::vector<Color>& ofSet = data.ObjectSets.at(beach.finds).bgColorExclusions;
  m_bgColorExclusions.insert(m_bgColorExclusions.end(), ofSet.begin(), ofSet.end());
  SelectLevelColors(random, 0);

  Random whim = random;  // a copy: what is only seen takes no draw
  beach.towel = one(whim, level.towels);
  beach.sculpture = one(whim, level.sculptures);
  beach.hour = one(whim, level.shades);
  return beach;
}
