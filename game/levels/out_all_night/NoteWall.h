#pragma once
#include <optional>

#include "game/layouts/LevelRandomizer.h"
#include "game/levels/out_all_night/PostItNoteRandomizerData.h"

// A night's way, and the notes on which the neighbours have written it down. Points are units from the middle of all
// places, which count from the upper left one on.
struct NoteWall {
  struct Note {
    int place = 0;
    std::vector<int> alike;  // other places where it would go on in all directions, too
    Asset<Sprite> look;
    LevelRandomizer::Scattered loose;  // where it lies at first, from the middle of what is used
  };

  Ref<PostItNoteRandomizerData> data;
  Color doorColor, noteColor, lineColor;
  std::vector<Vec2> way;          // from our door to the dish
  std::vector<Note> notes;        // that it crosses
  Vec2 middle;                    // of the places that are used
  std::optional<Vec2> encounter;  // where it crosses itself, and met somebody

  Vec2 PlaceOf(int place) const;
  int PlaceAt(Vec2 point) const;
  bool IsSeenOn(int place) const;  // more than a bit of the way in its corner
  Vec2 OnNote(Vec2 point) const;   // as near to it as something fits on the note there
  void FindMiddle();
  void FindAlikeNotes();
  void FindEncounter();
  void SpreadNotes();  // so that none lies on another one

 private:
  float RoomAround(Vec2 point, const Note& butFor) const;  // to the middle of the nearest other one
};
