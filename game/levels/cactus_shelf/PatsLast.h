#pragma once
#include "engine/core/Component.h"

class DragObjectBase;
class Shuffleables;

// Somebody at the right end of a row, who pats whatever comes to stand there: its animator's trigger is "Pats".
class PatsLast : public Component {
 public:
  Ref<Shuffleables> row;
  SETTINGS(Component, row)

 protected:
  void Update() override;

 private:
  Ref<DragObjectBase> m_last;
};
