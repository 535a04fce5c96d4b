#pragma once
#include "engine/core/Task.h"
#include "game/answers/TriesAgain.h"
#include "game/objects/ObjectController.h"

class AudioClip;
class Collider;
class DragObject;
class Draggables;
class LastGesture;

// Who plays the other side of a board, with men that all stand on one colour. As soon as the player's men have a square
// each, a paw flicks one of its own: by that colour it skips to whom it meets there, and back. If it finds nobody down
// to the rim, the paws pull the board nearer by a row, or push it back. The player's men stay where they are, and so
// come onto the other colour. If it meets only some of them, it tries again later.
// Once they all meet, the animator beside this gets "LiesDown", and calls Rest when somebody lies between both sides.
class OtherSide : public ObjectController, public ITries {
 public:
  Ref<Draggables> puzzle;                   // of the player's men
  std::vector<Ref<SceneObject>> men, paws;  // the men that stand in front, and the paws at rest
  std::vector<Ref<Collider>> squares;       // of its colour, from there down to the rim; all free at first
  float side = 1.3f;                        // of a square
  Ref<SceneObject> board;
  Asset<AudioClip> puzzled, shift;  // when nobody was met, and as the board moves
  Ref<LastGesture> exchange;        // the missing man, for who stands in for it
  Ref<DragObject> standIn;
  Ref<SceneObject> underTail;  // where that goes then
  Ref<Beckons> longing;        // of who stands in, for the missing man
  SETTINGS(ObjectController, puzzle, men, paws, squares, side, board, puzzled, shift, exchange, standIn, underTail,
           longing)
  OPERATIONS(ObjectController, Rest, AskForExchange)

  bool IsPlaying() const { return m_isPlaying; }
  bool IsInVain() const override;
  void Try() override { Play(); }
  void Rest();
  void AskForExchange();  // the missing man hops, then who stands in for it, and thinks of him

 protected:
  void Started() override;
  void Update() override;

 private:
  struct Way {
    Ref<SceneObject> man;
    std::vector<Vec2> steps;  // the first is where it stands
    Ref<DragObject> met;      // at its end, or nobody
  };

  bool AreAllSet() const;
  void Explore(const Way& way, Way& best) const;
  Routine Play();
  Task<> Flick(Vec2 man);
  Task<> Skip(Way way);
  Task<> ShiftBoard();
  void MakeRoom();
  void SendAway(DragObject& man, Vec2 place);

  bool m_isPlaying = false, m_hasPlayed = false, m_isNear = false, m_hasExchanged = false;
};
