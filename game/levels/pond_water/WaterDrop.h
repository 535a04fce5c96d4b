#pragma once
#include <vector>

#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

// What floats in a drop of water, in parts, some deeper than others.
struct WaterDrop {
  struct Layer {
    Asset<Sprite> picture, pale;  // the second one until it has its place
    RECORD(picture, pale)
  };
  struct Part {
    Layer layer;
    Vec2 at;
    float scale = 1;  // the larger, the nearer
  };
  struct Creature {
    Asset<Sprite> lines;      // on the glass, while it is sought
    std::vector<Part> parts;  // from the topmost to the lowest
  };
  struct Stray {
    Asset<Sprite> picture;
    Vec2 at;
  };

  std::vector<Creature> creatures;  // in the order in which they come; none: all is as content has it
  std::vector<Stray> strays;        // parts of others
  Color water;
  Vec2 fieldDimensions;
  Vec2 mostWay;  // so far it slides to either side, and all can be brought to the middle
};
