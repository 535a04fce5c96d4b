#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

// The types of jars that there are.
class SpiceJarsData : public Component {
 public:
  struct JarConfig {
    std::string ID;
    Asset<Sprite> Lid, Body, Mask;  // the mask is filled with what is in it
    float SpacingScale = 1;         // from one jar's middle to the next one's, in widths of the body
    int MaxLayoutCount = 6;         // in one row
    RECORD(ID, Lid, Body, Mask, SpacingScale, MaxLayoutCount)
  };
  std::vector<JarConfig> JarConfigs;
  SETTINGS(Component, JarConfigs)

  int MaxLayoutCount() const;
  const JarConfig* Find(const std::string& id) const;           // null when there is none
  std::vector<JarConfig> GetJarConfigs(int layoutCount) const;  // of which so many fit, or else most
};
