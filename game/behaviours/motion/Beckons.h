#pragma once
#include "engine/render/DrawPart.h"

class LevelObject;

// What is still missing, or waits for it: a lid, a door, a paw. Once all the others are in their places, and the level
// isn't solved, its animator is called again and again, each time after a longer pause.
class Beckons : public DrawPart {
 public:
  std::vector<Ref<LevelObject>> others;  // may name itself, too, which doesn't count
  std::string trigger = "Beckon";
  float after = 1.2f;       // seconds until the first time: the last thing has settled, and been seen
  float interval = 4;       // seconds between that and the second
  bool inAnyPlace = false;  // the others needn't be where they belong
  SETTINGS(DrawPart, others, trigger, after, interval, inAnyPlace)

 protected:
  void Update() override;
  virtual bool IsDue() const;  // (replace)
  virtual void Beckon();       // (extend)

 private:
  float m_waits = 0;  // seconds until the next time
  int m_asked = 0;    // in vain
};
