#pragma once
#include "engine/core/Routine.h"
#include "engine/maths/Vector.h"
#include "game/objects/LevelObject.h"

class AudioClip;
class Beckons;
class Sleepyhead;
class SpriteRenderer;

// A pot that brews while it pours: pressed, it goes along the row, and each cup gets stronger tea than the last. It
// begins at the end where they are less asleep, and whoever would spill it shakes its head. Placed as soon as it is
// pressed for a row in which everybody will get what they need. Else one thinks of the tea that it would have needed,
// and they soon nod off again, or once the hand takes something.
class Teapot : public LevelObject {
 public:
  std::vector<Ref<Sleepyhead>> cups;
  std::vector<Color> teas;  // the weakest first
  Ref<SpriteRenderer> stream;
  Ref<Beckons> thought;
  Ref<SpriteRenderer> wish;  // in it
  float pace = 0.7f;         // seconds for each cup
  Asset<AudioClip> pours;
  SETTINGS(LevelObject, cups, teas, stream, thought, wish, pace, pours)

  bool IsWanted() const;                                    // all of them could drink, and nobody has yet
  bool IsPouring() const { return m_pouring.IsRunning(); }  // or they haven't nodded off again

 protected:
  void Created() override;
  void Enabled() override;

 private:
  using Row = std::vector<Ref<Sleepyhead>>;
  Row InOrder() const;  // in which they get their tea
  void Pressed();
  Routine Pour(Row row);
  void ThinkOfTea(const Row& row);
  void GoesHome();
  void StartAnew();
  void Stop(GameEventData&);

  Routine m_pouring;
  bool m_isOnItsWay = false;
  Vec3 m_home;
};
