#include "game/levels/spice_rack/JarsByFullness.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "game/levels/spice_rack/SpiceJar.h"
#include "game/levels/spice_rack/SpiceJarContents.h"

REGISTER_COMPONENT(JarsByFullness)

static bool Rises(const std::vector<float>& fullness) {
  constexpr float alike = 0.08f;
  float fullest = 0;
  return std::ranges::all_of(fullness, [&](float next) {
    fullest = std::max(fullest, next);
    return next > fullest - alike;
  });
}

bool JarsByFullness::IsInOrder(std::vector<float> fullness) {
  if (Rises(fullness)) return true;
  std::ranges::reverse(fullness);
  return Rises(fullness);
}

bool JarsByFullness::ObjectsOrderMatch(Objects jars, bool) const {
  std::vector<float> fullness;
  for (const SceneObject* jar : jars)
    if (jar) fullness.push_back(jar->Need<SpiceJar>().Contents->Fullness());
  return fullness.size() == jars.size() && IsInOrder(fullness);
}
