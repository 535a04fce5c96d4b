#pragma once
#include "game/mechanics/fire/Matchbox.h"
#include "game/objects/ObjectController.h"

// Matches change their colour in some boxes, and jump on into that of the new one. Once the white box has made a white
// match of all colours, the player only has to take it out: it sparkles, and slips from the hand.
class MatchboxesObjectController : public ObjectController {
 public:
  float ExitMatchDropTime = 3;  // seconds that it falls
  SharedList<Ref<Match>> Matches;
  std::vector<Ref<Matchbox>> Matchboxes;
  std::vector<TransmuteDetails> ColorTransmuteDetails;
  Ref<SceneObject> Shelf;  // at whose height matches stand that are in no box; without one they stay where they are
  SETTINGS(ObjectController, ExitMatchDropTime, Matches, Matchboxes, ColorTransmuteDetails, Shelf)

  Matchbox* GetOverlappingMatchbox(const Match& match) const;  // null when it is over none
  void TeleportMatchAndOpenBoxes(Matchbox& transmutedMatchbox, Match& match);
  void PrepMatchForDropping(Match& match);
  void DropMatchAndCompleteLevel(Match& match);

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void PickedUp(Match& match);
  void IsMoving(Match& match);
  void Dropped(Match& match);
  void DropComplete(Match& match);
  void HasComeInto(Matchbox& box, Match& match);
  void StandOnShelf(Match& match);
  void ComeBackUp(Match& match);
  void CloseOthers(const Matchbox& box);

  Ref<Matchbox> m_takenFrom;  // what the hand holds
  Ref<Match> m_comesBack;     // past all boxes
  bool m_allMatchesCollected = false;
  bool m_whiteMatchPreppedForFinalDrop = false;
};
