/*
 * Draws a whole night: colours, a look and a loose spot for each place, and a way over them. Only
 * then does it drop the notes on which too little of the way shows, and let the wall work out the
 * rest from those that are left.
 */
#include "game/levels/out_all_night/PostItNote_LevelRandomizer.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(PostItNote_LevelRandomizer)

bool PostItNote_LevelRandomizer::IsLegalLineColour(Color colour) const {
  return std::ranges::none_of(data->LineColorExclusions, [&](Color other) { return Same(colour, other); });
}

NoteWall PostItNote_LevelRandomizer::Draw(Random& random) {
  constexpr int itemColors = 3, mostPalettes = 100, mostLines = 100;
  enum { Note = 1, Line, Door };
  SelectLevelColors(random, itemColors);
  // After 100 more palettes the last one is taken, whatever the colour of its line.
  for (int i = 0; i < mostPalettes && !IsLegalLineColour(LevelColors.at(Line)); ++i)
    SelectLevelColors(random, itemColors);
  NoteWall wall{data, LevelColors.at(Door), LevelColors.at(Note), LevelColors.at(Line)};

  std::vector<NoteWall::Note> notes;
  for (int i = 0; i < data->noteCount; ++i)
    notes.push_back({.place = i, .look = Extensions::RandomElement(random, data->noteVisualSet)});
  const std::vector<Scattered> loose = Scatter(random, data->noteCount, {}, data->looseArea);
  for (int i = 0; i < data->noteCount; ++i) notes[i].loose = loose[i];

  // The way is drawn on notes of another size.
  const float scale = data->noteSize / data->line.pointWidth;
  std::vector<Vec2> middles;
  // With notes of 2.5 units here and 9 there, scale is about 0.28, and x = 5 becomes 18.
  for (const NoteWall::Note& note : notes) middles.push_back(wall.PlaceOf(note.place) * (1 / scale));
  SquareSetBezierManager line(data->line, middles);
  for (int i = 0; !line.SetLine(random) && i < mostLines; ++i) {}
  for (const Vec2 point : line.linePoints) wall.way.push_back(point * scale);

  const int start = wall.PlaceAt(wall.way.front()), end = wall.PlaceAt(wall.way.back());
  // Both ends of the way need their notes, however little of it is on them.
  std::erase_if(notes, [&](const NoteWall::Note& note) {
    return note.place != start && note.place != end && !wall.IsSeenOn(note.place);
  });
  wall.notes = notes;
  wall.FindMiddle();
  wall.SpreadNotes();
  wall.FindAlikeNotes();
  wall.FindEncounter();
  return wall;
}
