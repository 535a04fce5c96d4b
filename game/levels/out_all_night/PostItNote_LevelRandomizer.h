#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/out_all_night/NoteWall.h"

// Another way each night, on notes of another colour.
class PostItNote_LevelRandomizer : public LayoutRandomizer<NoteWall> {
 public:
  Ref<PostItNoteRandomizerData> data;
  SETTINGS(LayoutRandomizer, data)

  NoteWall Draw(Random& random) override;

 private:
  bool IsLegalLineColour(Color colour) const;
};
