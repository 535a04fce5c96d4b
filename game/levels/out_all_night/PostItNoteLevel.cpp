/*
 * Sets up a night from a NoteWall: shows the places in use, lays out the drawing, makes a note to
 * drag for each one on the wall and then photographs the drawing onto them. Init copies the wall
 * into layout first, as all later steps read it from there. The photographs come last, because
 * they need the finished way, and m_pictures in the order of layout.notes.
 */
#include "game/levels/out_all_night/PostItNoteLevel.h"

#include <algorithm>

#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/Photograph.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/levels/out_all_night/PostItNote_LevelRandomizer.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(PostItNoteLevel)

NoteWall PostItNoteLevel::Draw(Random& random) const {
  // A layout that already has its data is used again, and no other is drawn.
  return layout.data ? layout : object().Need<PostItNote_LevelRandomizer>().Draw(random);
}

void PostItNoteLevel::Init(const NoteWall& wall) {
  layout = wall;
  door->color = layout.doorColor;
  AdjustIfRowOrColumnIsEmpty();
  DrawWay();
  BuildStickyNotes();
  m_photographing = SnapshotNotes();
}

// Where no note belongs there is no place, and the rest moves to the middle.
void PostItNoteLevel::AdjustIfRowOrColumnIsEmpty() {
  for (Collider* target : targets) target->object().SetActive(false);
  for (const NoteWall::Note& note : layout.notes) targets.at(note.place)->object().SetActive(true);
  // The drawing hangs below allTargets and moves along, so way and places still match.
  allTargets->SetLocalPosition(allTargets->LocalPosition() - Vec3(layout.middle));
}

void PostItNoteLevel::DrawWay() {
  card->color = layout.noteColor;
  line->color = layout.lineColor;
  line->startWidth = line->endWidth = layout.data->lineWidth;
  line->points.assign(layout.way.begin(), layout.way.end());
  // Both ends are pulled in onto their notes. The encounter needs none of that, as FindEncounter
  // takes only points that fit.
  start->SetLocalPosition(Vec3(layout.OnNote(layout.way.front())));
  end->SetLocalPosition(Vec3(layout.OnNote(layout.way.back())));
  encounter->SetActive(layout.encounter.has_value());
  if (layout.encounter) encounter->SetLocalPosition(Vec3(*layout.encounter));
}

void PostItNoteLevel::BuildStickyNotes() {
  for (const NoteWall::Note& note : layout.notes) {
    SceneObject& made = *Instantiate(*layout.data->notePrefab, objects);
    made.name = "Generated Note (" + std::to_string(note.place) + ")";
    const Ref picture = made.Get<SpriteRenderer>();
    m_pictures.push_back(picture);
    picture->SetEnabled(false);  // until there is anything to be seen
    auto& loose = made.Need<DragObject>();
    made.SetLocalPosition(Vec3(note.loose.at));
    made.SetLocalRotation(note.loose.degrees);
    // Its own place comes first, then those where the way would go on just as well.
    loose.targets->push_back(targets.at(note.place));
    for (const int place : note.alike) loose.targets->push_back(targets.at(place));
    draggable->dragObjects->push_back(&loose);
    sleeper->minds.push_back(&loose);
  }
}

// One in each frame, as long as the level still comes in.
Routine PostItNoteLevel::SnapshotNotes() {
  constexpr float edge = 0.1f;  // around the card
  // For notes of 2.5 units half is 1.35, so a picture is 2.7 wide.
  const float half = layout.data->noteSize / 2 + edge;
  for (std::size_t i = 0; i < layout.notes.size(); ++i) {
    card->sprite = layout.notes[i].look;
    card->object().SetLocalPosition(Vec3(layout.PlaceOf(layout.notes[i].place)));
    drawing->SetActive(true);
    // Taken around the position in the world, as the local one leaves out the shift by
    // layout.middle.
    m_pictures[i]->sprite = Photograph(*drawing, Rect::Around(card->object().Position().xy(), {2 * half, 2 * half}));
    drawing->SetActive(false);
    m_pictures[i]->SetEnabled(true);
    co_await NextFrame();
  }
}
