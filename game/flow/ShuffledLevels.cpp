/*
 * Deals out levels in random order by their ids. Next returns the front of m_toCome without
 * removing it, so the same level comes again until SetPlayed has marked it. Once every candidate
 * has been played, a new round starts.
 */
#include "game/flow/ShuffledLevels.h"

#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"

LevelInterface* ShuffledLevels::Next(const LevelList& candidates, bool isBeginning) {
  std::erase_if(m_toCome, [&](const std::string& id) { return Helpers::Contains(m_played, id); });
  if (isBeginning) {
    // With 5 candidates, 2 to come and 2 played, the sum is 4, so the order is drawn anew from
    // those not played.
    if (m_toCome.size() + m_played.size() != candidates.size()) m_toCome.clear();  // there are new ones
    else if (!m_toCome.empty()) m_toCome.erase(m_toCome.begin());
  }
  if (m_toCome.empty()) {
    auto collect = [&] {
      for (LevelInterface* level : candidates)
        if (!Helpers::Contains(m_played, level->LevelId())) m_toCome.push_back(level->LevelId());
    };
    collect();
    if (m_toCome.empty()) m_played.clear(), collect();
    Extensions::Shuffle(TheRandom, m_toCome);
  }
  for (LevelInterface* level : candidates)
    if (!m_toCome.empty() && level->LevelId() == m_toCome.front()) return level;
  return nullptr;
}

void ShuffledLevels::SetPlayed(const LevelInterface& level) {
  if (!Helpers::Contains(m_played, level.LevelId())) m_played.push_back(level.LevelId());
}
