#pragma once
#include "game/interludes/Interlude.h"

class Animator;
class AudioClip;
class Sprite;
class SpriteRenderer;

// The month plays itself, day by day: each sticker hops to the note of its habit. Where they meet, that is a chord.
class MonthPlays : public Interlude {
 public:
  struct Habit {
    Asset<Sprite> sticker;
    Asset<AudioClip> note;
    RECORD(sticker, note)
  };
  std::vector<Habit> habits;
  float beat = 0.25f;         // seconds from one day with any stickers to the next
  Ref<Animator> celebration;  // starts after the last day
  SETTINGS(Interlude, habits, beat, celebration)

  void TurnPage(Animator& page);  // in place of the celebration, once it has played
  Routine PlayDays();
  void OnTrigger() override { Play(); }

 private:
  Routine Play();
  bool m_hasPlayed = false;
  bool PlayDay(const std::vector<SpriteRenderer*>& stickers) const;
};
