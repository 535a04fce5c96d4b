#include "game/levels/spice_rack/SpiceJarsData.h"

#include <algorithm>

REGISTER_COMPONENT(SpiceJarsData)

int SpiceJarsData::MaxLayoutCount() const {
  return JarConfigs.empty() ? 0 : std::ranges::max(JarConfigs, {}, &JarConfig::MaxLayoutCount).MaxLayoutCount;
}

const SpiceJarsData::JarConfig* SpiceJarsData::Find(const std::string& id) const {
  const auto found = std::ranges::find(JarConfigs, id, &JarConfig::ID);
  return found == JarConfigs.end() ? nullptr : &*found;
}

std::vector<SpiceJarsData::JarConfig> SpiceJarsData::GetJarConfigs(int layoutCount) const {
  std::vector<JarConfig> fitting = JarConfigs;
  const int wanted = std::min(layoutCount, MaxLayoutCount());
  std::erase_if(fitting, [&](const JarConfig& config) { return config.MaxLayoutCount < wanted; });
  return fitting;
}
