#include "game/levels/out_all_night/PostItNoteLevel.h"
#include "game/levels/out_all_night/PostItNote_LevelRandomizer.h"
#include "tests/levels/DayPlayer.h"

namespace {

const LevelStep s_page{"Out All Night", 2};

struct Nights : testing::Test, DayPlayer {
  Nights() : DayPlayer("Out All Night") {}
  NoteWall Day(int seed) { return Draw<PostItNote_LevelRandomizer>(seed); }
};

TEST_F(Nights, EachNoteShowsAPieceOfOneWayAndHidesNoOther) {
  for (int seed = 0; seed < 300; ++seed) {
    const NoteWall wall = Day(seed);
    const float size = wall.data->noteSize;
    ASSERT_GE(wall.notes.size(), 9u) << seed;
    for (std::size_t i = 1; i < wall.way.size(); ++i)
      ASSERT_LT(Length(wall.way[i] - wall.way[i - 1]), size) << "the way jumps on day " << seed;
    for (const NoteWall::Note& note : wall.notes)
      for (const NoteWall::Note& other : wall.notes)
        if (&other != &note) ASSERT_GT(Length(other.loose.at - note.loose.at), size * 0.75f) << seed;
    float unseen = 0;  // where no note is
    for (std::size_t i = 1; i < wall.way.size(); ++i)
      if (std::ranges::find(wall.notes, wall.PlaceAt(wall.way[i]), &NoteWall::Note::place) == wall.notes.end())
        unseen += Length(wall.way[i] - wall.way[i - 1]);
    ASSERT_LT(unseen, size) << seed;
  }
}

// A straight way from the left to the right.
TEST_F(Nights, NotesThatLookAlikeMayChangePlaces) {
  NoteWall wall{.data = DaysOf<PostItNote_LevelRandomizer>("daily/levels/out_all_night").data};
  const float size = wall.data->noteSize;
  for (float x = -2; x <= 2; x += 0.25f) wall.way.push_back({x * size, 0});
  for (const int place : {5, 6, 7, 8, 9}) wall.notes.push_back({.place = place});
  wall.FindAlikeNotes();
  EXPECT_EQ(wall.notes[1].alike, (std::vector{7, 8}));
  EXPECT_EQ(wall.notes[2].alike, (std::vector{6, 8}));
  EXPECT_TRUE(wall.notes[0].alike.empty()) << "our door is on it";
  EXPECT_TRUE(wall.notes[4].alike.empty()) << "the way ends there";
}

}  // namespace
