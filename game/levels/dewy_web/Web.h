#pragma once
#include <optional>
#include <vector>

#include "engine/core/Settings.h"
#include "engine/maths/Vector.h"
#include "engine/render/Sprite.h"

// Who flies about. All but the last, the golden one, have a double that sits in the web already.
struct Web {
  struct Fly {
    Vec2 at;             // where its double sits: on the thread that is nearest to it
    Asset<Sprite> body;  // of both; empty: as their templates have it
    Color color;
    RECORD(at, body, color)

    // ---- How it flies, which each start draws anew
    float speed = 0;      // units a second
    int path = 0;         // along which of the FlyPaths
    int pathDirSign = 1;  // or -1: backwards
    float timeOffset = 0;
  };
  struct Vehicle {  // to which the wheel belongs that the web hangs in
    std::vector<Asset<Sprite>> parts;
    RECORD(parts)
  };

  std::vector<Fly> flies;
  RECORD(flies)

  // ---- Only of a day; otherwise as the level has them
  std::optional<Vec2> speeds;  // between which they fly, in units a second
  Vehicle vehicle;
};
