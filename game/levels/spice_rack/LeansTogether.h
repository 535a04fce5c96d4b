#pragma once
#include "game/answers/Reason.h"

class JarsContainer;

// Where two neighbours alone spoil a row of jars that is in order by colour, these lean to each other's place.
class LeansTogether : public Reason {
 public:
  Ref<JarsContainer> board;
  SETTINGS(Reason, board)

  bool Holds() const override;
  void Show() override;
};
