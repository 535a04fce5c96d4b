#pragma once
#include "engine/core/Component.h"
#include "game/levels/out_all_night/SquareSetBezierManager.h"

class Sprite;

// From what a wall of notes is made that a cat has walked over.
class PostItNoteRandomizerData : public Component {
 public:
  LineGeneratorData line;
  Template notePrefab;
  std::vector<Asset<Sprite>> noteVisualSet;  // what notes look like before the way is on them
  int noteCount = 15;                        // for as many places
  int notesInRow = 5;
  float noteSize = 2.5f;  // from one place to the next, in units
  float lineWidth = 0.15f;
  std::vector<Color> LineColorExclusions;  // hard to see on a note
  Vec2 looseArea = {15, 9};                // in which notes lie about, around the wall's middle
  SETTINGS(Component, line, notePrefab, noteVisualSet, noteCount, notesInRow, noteSize, lineWidth, LineColorExclusions,
           looseArea)
};
