#pragma once
#include "engine/core/Component.h"
#include "game/audio/SoundMaterial.h"

class Sprite;

// What the sea can leave on a towel.
class ShellsRandomizerData : public Component {
 public:
  struct SymmetricalPlacementObject {
    bool symmetrical = false;  // in itself, so it comes alone; any other has a twin
    Asset<Sprite> sprite;
    SoundMaterial material;
    RECORD(symmetrical, sprite, material)
  };
  struct SymmetricalObjectSet {  // of one day: one symmetrical find is the head of an animal, the others are its limbs
    std::vector<Color> bgColorExclusions;
    std::vector<SymmetricalPlacementObject> objects;
    RECORD(bgColorExclusions, objects)
  };
  Template ShellPrefab;  // a PlaceableObject; its child "Eyes" is for the head only
  std::vector<SymmetricalObjectSet> ObjectSets;
  std::vector<Color> BackgroundColorExclusions;  // for all sets
  SETTINGS(Component, ShellPrefab, ObjectSets, BackgroundColorExclusions)
};
