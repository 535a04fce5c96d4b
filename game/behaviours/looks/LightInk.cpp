#include "game/behaviours/looks/LightInk.h"

#include <algorithm>

static const Shader s_flat("Flat Light", "", "return tint;", true);

// What multiplies by more than 1 lets as much less of what lies behind stay as it is.
Color LightInk::Of(Color light) {
  const float more = std::max({light.r, light.g, light.b, 1.0f}) - 1, rest = 1 - more;
  return {(light.r - more) / rest, (light.g - more) / rest, (light.b - more) / rest, rest};
}

const Material& LightInk::Flat() {
  static const Material flat(s_flat);
  return flat;
}
