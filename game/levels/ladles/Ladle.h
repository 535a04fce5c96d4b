#pragma once
#include "game/mechanics/falling/HangingTool.h"

// A ladle on a wall of pegs. Let go close to a peg it finds onto it. Whatever hung there makes room: it goes where this
// one came from, or falls.
class Ladle : public HangingTool {
 public:
  float rim = 1;                    // how far that of its bowl lies below its position
  std::vector<Ref<Collider>> pegs;  // of the whole wall
  float reach = 1.3f;               // units from one of them
  SETTINGS(HangingTool, rim, pegs, reach)

  const Collider* Peg() const { return m_peg; }  // on which it hangs, or none
  void Ring();                                   // as something falls into it
  void Sway(float speed);                        // of its bowl, in units per second

 protected:
  void ContactBegin(const Contact& contact) override;
  void OnPickup() override;
  bool OnDrop() override;

 private:
  void FindOntoPeg();
  void TakePeg(Collider& peg);
  void MakeRoom(Collider* otherPeg);

  Ref<Collider> m_peg, m_pegBefore;  // and where it hung when it was taken
};
