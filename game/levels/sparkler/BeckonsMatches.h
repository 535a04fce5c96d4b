#pragma once
#include <set>

#include "game/answers/Reason.h"
#include "game/mechanics/fire/Match.h"

std::set<MatchColor> ColorsOf(const std::vector<Ref<Match>>& matches);

// A matchbox. As soon as every match is in some box, the first of whose colour there is none asks for one, and those
// two that could make it lean to each other. The white one asks once there is one of each, for the last one wherever
// that is, and later for its white one to be taken out.
class BeckonsMatches : public Reason {
 public:
  SETTINGS(Reason)

  bool Holds() const override;
  void Show() override;
};
