#pragma once
#include <string>

#include "game/flow/LevelList.h"

// The order of shuffle play: every level once, then all of them anew.
class ShuffledLevels {
 public:
  // The one to play now; null without any candidate. Beginning again from the title gives another one than last time.
  LevelInterface* Next(const LevelList& candidates, bool isBeginning);
  void SetPlayed(const LevelInterface& level);

 private:
  std::vector<std::string> m_toCome;  // ids
  std::vector<std::string> m_played;
};
