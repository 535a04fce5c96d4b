#pragma once
#include "game/objects/Draggables.h"

// Puppets that are hung in a row, and who looks at whom is their play: couples face to face, two camps, or all with
// their backs turned. As soon as the hand rests, each leans to where it looks, so that one sees what was hung, and may
// still go on. Where it makes no play, whoever has nobody to look at cranes for one in vain, and couples are happy.
// Face to face with the fox, the goose doesn't survive the play: then the animator beside this shows it, for which it
// gets "Plays", and at its end calls GoOn. Those of the puppets get the triggers "Leans", "Searches", "Nods" and
// "Calm", and the switch "Alone". The first child of each is turned by its scale to where that puppet looks.
class ShadowPlay : public Draggables {
 public:
  Ref<DragObject> fox, goose;
  SETTINGS(Draggables, fox, goose)
  OPERATIONS(Draggables, GoOn)

  void GoOn();
  void UpdateSolvedCondition() override {}  // (replaces) only a rehearsal shows it

 protected:
  void Update() override;

 private:
  enum Play { None = -1, Ball, Quarrel, Sulk };  // the solution ids

  std::vector<DragObject*> Row() const;  // from the left; empty until all hang there
  static bool HasPartner(const std::vector<DragObject*>& row, std::size_t puppet);
  static Play WhatIsPlayed(const std::vector<DragObject*>& row);
  void Rehearse(const std::vector<DragObject*>& row);
  void Perform(const std::vector<DragObject*>& row);
  void LetPuppetsMove(bool mayMove);

  float m_hung = 0;  // seconds since the hand has let go of the last one
  bool m_hasLeant = false, m_hasPlayed = false;
};
