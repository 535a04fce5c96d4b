#pragma once
#include "engine/core/Routine.h"
#include "game/answers/Reason.h"

class AudioClip;
class Sprite;
class StickerObject;

// Says why a sticker doesn't belong on its day: paws, which lie below this, walk from one day of its habit to the next,
// so that one can count along, and then it flutters. They begin once the hand rests, with what it has stuck last, and
// go on with one of each other kind. Asked, they also do so for one that has gone back to its book, and for
// the last one there.
class CountsDays : public Reason {
 public:
  std::vector<Asset<AudioClip>> steps;
  float pace = 0.16f;  // seconds from day to day
  SETTINGS(Reason, steps, pace)

  void StepBesideStickers();  // where these are small, so are the paws

  bool Holds() const override;
  void Show() override;

 protected:
  void Update() override;

 private:
  struct Span {
    int from, to;  // two days, from 0; the first may lie in the month before
  };
  std::vector<StickerObject*> Strays() const;  // on a wrong day
  std::vector<StickerObject*> LeftInBook() const;
  Span SpanOf(const StickerObject& sticker) const;
  void HopOn(int day, const Asset<Sprite>& sticker) const;
  Routine Count(std::vector<Ref<StickerObject>> strays);
  void HidePaws();

  Vec2 m_place;               // of a paw, from the middle of its day
  Ref<StickerObject> m_next;  // to be counted: what the hand had last, then the others in turn
  Routine m_count;
};
