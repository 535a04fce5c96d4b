#pragma once
#include "game/objects/ObjectController.h"

class DragObject;

// What is hung in order is played as soon as the hand rests. Before that, each leans to where it looks, so that one
// sees who is with whom, and may still go on. Face to face with the fox, the goose doesn't survive that: then the
// animator beside this plays it, for which it gets "Plays", and at its end calls GoOn.
class EatsInThePlay : public ObjectController {
 public:
  Ref<DragObject> fox, goose;
  SETTINGS(ObjectController, fox, goose)
  OPERATIONS(ObjectController, GoOn)

  void GoOn();

 protected:
  void Started() override;
  void Update() override;

 private:
  bool LookAtEachOther() const;
  void LetPuppetsMove(bool mayMove);

  float m_hung = 0;  // seconds since the hand has let go of the last one
  bool m_hasPlayed = false;
};
