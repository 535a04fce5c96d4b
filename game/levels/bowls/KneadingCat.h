#pragma once
#include "game/answers/Beckons.h"

class AudioClip;
class DraggablesStacked;
struct GameEventData;

// The cat beside this is a DragObject, and its places are dough. It kneads that in the state of its animator that the
// place is named after, and the air in the first one. It goes home from anywhere else, as soon as a bowl lands where it
// sits, and from a pile that is whole but doesn't stand well. As soon as one does, it leaps for that, now and then
// again, and looks up there until it is. At home it hopes for a higher one as long as the bowls are at rest, and
// refuses lower ones.
class KneadingCat : public Beckons {
 public:
  Ref<DraggablesStacked> bowls;
  Asset<AudioClip> complaint;  // as it leaves dough
  Vec2 leap;                   // for its animator: how far from its place it is seen, in units
  SETTINGS(Beckons, bowls, complaint, leap)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void Enabled() override;
  void PhysicsStep() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  bool StandsWell() const;
  bool IsHome() const;    // and not in the hand
  bool IsWanted() const;  // on top of a pile that is as it should be
  void PileHasGrown(GameEventData& data);
  void GoHome();

  std::string m_state = "Kneads";
  float m_uneasy = 0;  // seconds that it has sat where it doesn't like to
};
