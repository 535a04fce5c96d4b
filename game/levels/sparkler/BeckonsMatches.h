#pragma once
#include <set>

#include "game/answers/Reason.h"
#include "game/mechanics/fire/Match.h"

std::set<MatchColor> ColorsOf(const std::vector<Ref<Match>>& matches);

// A matchbox. As soon as every match is in some box and a colour is missing, the one that could mix it asks for a
// match, and the box in which that is leans to it. The white one asks once there is one of each, for the last one
// wherever that is, and later for its white one to be taken out.
class BeckonsMatches : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
  void Show() override;
};
