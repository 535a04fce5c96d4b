#pragma once
#include "engine/core/Routine.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/out_all_night/NoteWall.h"

class Beckons;
class Collider;
class Draggables;
class LineRenderer;
class SpriteRenderer;

// Notes on a fridge, over which a single way goes. It is drawn once, and photographed note by note.
class PostItNoteLevel : public LaidOutLevel<NoteWall> {
 public:
  Ref<Draggables> draggable;
  Ref<SceneObject> allTargets;             // has all places below it, and the drawing
  std::vector<Ref<Collider>> targets;      // of the places, row by row from the upper left one on
  Ref<SceneObject> objects;                // in which the notes come to be
  Ref<SpriteRenderer> door;                // takes a colour of the day
  Ref<SceneObject> drawing;                // seen only by the camera
  Ref<SpriteRenderer> card;                // in it, the bare note
  Ref<LineRenderer> line;                  // in it, too
  Ref<SceneObject> start, end, encounter;  // what lies there on the way
  Ref<Beckons> sleeper;                    // minds what hangs where the way doesn't go on
  SETTINGS(LaidOutLevel, draggable, allTargets, targets, objects, door, drawing, card, line, start, end, encounter,
           sleeper)

  NoteWall Draw(Random& random) const override;  // another night at each start that has no day
  void Init(const NoteWall& wall) override;
  bool IsTransitioning() const override { return m_photographing.IsRunning(); }

 private:
  void AdjustIfRowOrColumnIsEmpty();
  void DrawWay();
  void BuildStickyNotes();
  Routine SnapshotNotes();

  std::vector<Ref<SpriteRenderer>> m_pictures;  // of the notes
  Routine m_photographing;
};
