#pragma once
#include "game/layouts/LaidOutLevel.h"

class PlaceableObject;
class ShellsRandomizerData;
class Sprite;
class SpriteRenderer;
class SymmetricalPlaceables;

// A morning on the beach. Each number but the first is only for the eyes.
struct Beach {
  int finds = 0;  // which set of them
  int towel = 0;
  int sculpture = 0;  // in which the cat is buried
  int hour = 0;       // where the parasol's shade lies
  RECORD(finds, towel, sculpture, hour)
};

// Finds on a towel that are to be laid out mirrored.
class BeachFindsLevel : public LaidOutLevel<Beach> {
 public:
  struct Towel {
    Asset<Sprite> cloth, stripe;
    RECORD(cloth, stripe)
  };
  struct Sculpture {
    Asset<Sprite> withCat, left;
    RECORD(withCat, left)
  };
  Ref<SymmetricalPlaceables> Placeables;
  Ref<ShellsRandomizerData> RngData;
  std::vector<Towel> towels;
  std::vector<Sculpture> sculptures;
  std::vector<Vec2> shades;
  Ref<SpriteRenderer> cloth, cat, sand;
  Ref<SceneObject> shade;
  SETTINGS(LaidOutLevel, layout, Placeables, RngData, towels, sculptures, shades, cloth, cat, sand, shade)

  void Init(const Beach& beach) override;

 private:
  std::vector<Ref<PlaceableObject>> CreateObjects(int setIndex) const;
};
