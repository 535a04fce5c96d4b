#pragma once
#include "engine/core/Component.h"
#include "game/answers/HandsRest.h"

// Why somebody speaks. Whoever Beckons has nothing to say as long as one beside that doesn't hold, nor when one in
// their thought doesn't, which also chooses what is seen there.
class Reason : public Component {
 public:
  SETTINGS(Component)

  virtual bool Holds() const { return true; }
  virtual void Show() {}  // just before they speak: as things are now

 protected:
  const HandsRest& Hand() const;  // in this level
};
