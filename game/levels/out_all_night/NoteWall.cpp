/*
 * Turns the number of a place into a point and back, and works out from the way which notes it
 * shows on, which could be swapped and where it crosses itself. data, way and notes have to be
 * filled before the Find methods run. Points of the way count from the middle of the whole grid,
 * those of loose notes from the middle of their own area.
 */
#include "game/levels/out_all_night/NoteWall.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <tuple>

#include "engine/maths/Geometry.h"

// With 15 notes of 2.5 units, 5 in a row, place 0 lies at (-5, 2.5) and place 7 at (0, 0).
Vec2 NoteWall::PlaceOf(int place) const {
  const int inRow = data->notesInRow, rows = data->noteCount / inRow;
  const float column = static_cast<float>(place % inRow) - static_cast<float>(inRow - 1) / 2;
  return Vec2{column, static_cast<float>(rows - 1) / 2 - static_cast<float>(place / inRow)} * data->noteSize;
}

int NoteWall::PlaceAt(Vec2 point) const {
  int nearest = 0;
  for (int i = 1; i < data->noteCount; ++i)
    if (Length(point - PlaceOf(i)) < Length(point - PlaceOf(nearest))) nearest = i;
  return nearest;
}

Vec2 NoteWall::OnNote(Vec2 point) const {
  const Vec2 middle = PlaceOf(PlaceAt(point)), off = point - middle;
  const float room = data->noteSize * 0.27f;
  return middle + Vec2{std::clamp(off.x, -room, room), std::clamp(off.y, -room, room)};
}

// A stretch counts in full for the note nearest to its end. With notes of 2.5 units it takes more
// than 0.625 to be seen.
bool NoteWall::IsSeenOn(int place) const {
  float seen = 0;
  for (std::size_t i = 1; i < way.size(); ++i)
    if (PlaceAt(way[i]) == place) seen += Length(way[i] - way[i - 1]);
  return seen > data->noteSize / 4;
}

void NoteWall::FindMiddle() {
  Rect used{PlaceOf(notes.front().place), PlaceOf(notes.front().place)};
  for (const Note& note : notes) used = Joined(used, {PlaceOf(note.place), PlaceOf(note.place)});
  middle = used.Centre();
}

// Two notes whose edges the way crosses at the same points can't be told apart: either may hang in both places.
void NoteWall::FindAlikeNotes() {
  const float notSeen = data->noteSize / 20;
  const int start = PlaceAt(way.front());  // has our door on it
  struct Crossing {
    Vec2 side;
    float at;
  };
  std::map<int, std::vector<Crossing>> crossings;
  for (std::size_t i = 1; i < way.size(); ++i) {
    const int from = PlaceAt(way[i - 1]), to = PlaceAt(way[i]);
    if (from == to) continue;
    // Seen from each note, side leads to its neighbour, and at tells where along their common edge
    // the way crosses. Neighbours in a row or column are aligned, so one number serves both.
    const Vec2 side = PlaceOf(to) - PlaceOf(from), middle = (way[i - 1] + way[i]) * 0.5f - PlaceOf(from);
    const float at = std::abs(side.x) > std::abs(side.y) ? middle.y : middle.x;
    crossings[from].push_back({side, at});
    crossings[to].push_back({-side, at});
  }
  for (auto& [place, all] : crossings)
    std::ranges::sort(all, [](const Crossing& a, const Crossing& b) {
      // Sorted, so that it doesn't matter in which order or direction the way crosses the edges.
      return std::tuple(a.side.x, a.side.y, a.at) < std::tuple(b.side.x, b.side.y, b.at);
    });
  for (Note& note : notes)
    for (const Note& other : notes)
      if (note.place != other.place && note.place != start && other.place != start &&
          std::ranges::equal(crossings[note.place], crossings[other.place], [&](const Crossing& a, const Crossing& b) {
            return a.side == b.side && std::abs(a.at - b.at) < notSeen;
          }))
        note.alike.push_back(other.place);
}

void NoteWall::FindEncounter() {
  const float apart = data->noteSize * 0.54f;
  for (std::size_t i = 1; i < way.size(); ++i)
    for (std::size_t j = i + 2; j < way.size(); ++j) {
      // The stretch right after the first is skipped, as they share a point. With a = (0, 0),
      // along = (2, 0), b = (1, -1) and across = (0, 2), turn is 4 and both shares are 0.5, so
      // they meet at (1, 0).
      const Vec2 a = way[i - 1], along = way[i] - a, b = way[j - 1], across = way[j] - b;
      const float turn = Vec2::Cross(along, across);
      if (turn == 0) continue;
      const float onFirst = Vec2::Cross(b - a, across) / turn, onSecond = Vec2::Cross(b - a, along) / turn;
      if (std::min(onFirst, onSecond) < 0 || std::max(onFirst, onSecond) > 1) continue;
      const Vec2 at = a + along * onFirst;
      // Only where OnNote has nothing to move, and away from both ends: more than 1.35 units for
      // notes of 2.5.
      if (Same(OnNote(at), at) && Length(at - way.front()) > apart && Length(at - way.back()) > apart) {
        encounter = at;
        return;
      }
    }
}

float NoteWall::RoomAround(Vec2 point, const Note& butFor) const {
  float room = data->looseArea.x;
  for (const Note& note : notes)
    if (&note != &butFor) room = std::min(room, Length(note.loose.at - point));
  return room;
}

// They push each other away, and stay within their area. Whoever is still hemmed in then goes to where there is room.
void NoteWall::SpreadNotes() {
  constexpr int rounds = 400;
  const Vec2 half = data->looseArea * 0.5f;
  for (int round = 0; round < rounds; ++round) {
    // For notes of 2.5 units this shrinks from 4.5 to about 3. A note 2 away from another is at
    // first pushed by (4.5 - 2) * 0.3 = 0.75.
    const float apart = data->noteSize * Lerp(1.8f, 1.2f, static_cast<float>(round) / rounds);  // at first far
    for (Note& note : notes) {
      Vec2& at = note.loose.at;
      for (const Note& other : notes) {
        const Vec2 away = at - other.loose.at;
        if (&other != &note && Length(away) < apart) at += Unit(away) * ((apart - Length(away)) * 0.3f);
      }
      at = {std::clamp(at.x, -half.x, half.x), std::clamp(at.y, -half.y, half.y)};
    }
  }
  for (Note& note : notes) {
    // A note with more than its own size to the next middle stays. Others take the roomiest point
    // on a grid of half units.
    if (RoomAround(note.loose.at, note) > data->noteSize) continue;
    for (float x = -half.x; x <= half.x; x += 0.5f)
      for (float y = -half.y; y <= half.y; y += 0.5f)
        if (RoomAround({x, y}, note) > RoomAround(note.loose.at, note)) note.loose.at = {x, y};
  }
}
