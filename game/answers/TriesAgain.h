#pragma once
#include "game/answers/Beckons.h"

// Who has more to do than to speak, such as a puzzle that looks whether it is in order.
class ITries {
 public:
  virtual ~ITries() = default;
  virtual bool IsInVain() const = 0;  // what it has tried, or would; and it rests
  virtual void Try() = 0;
};

// Beside that: what is in vain is tried again and again.
class TriesAgain : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  bool IsDue() const override;
  void Beckon() override;  // (replaces)
};
