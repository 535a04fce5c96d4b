#include "game/levels/bedtime_stories/DreamWalk.h"

#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Hop.h"
#include "game/levels/bedtime_stories/BookshelfLevel.h"
#include "game/levels/bedtime_stories/RandomizeableBookObject.h"

REGISTER_COMPONENT(DreamWalk)

Routine DreamWalk::Play() {
  constexpr float kFallsAsleep = 0.9f, kUp = 0.6f, kLow = 0.5f, kHigh = 1.2f, kSoftly = 0.6f;
  auto& shelf = object().NeedInParents<BookshelfLevel>();
  awake->SetActive(false);
  asleep->SetActive(true);
  SoundFX::Play(sigh);
  co_await Seconds(kFallsAsleep);

  dreamer->SetActive(true);
  const std::vector<Ref<RandomizeableBookObject>> row = shelf.FromLeft();
  for (std::size_t i = 0; i < row.size(); ++i) {
    if (!row[i]) continue;
    const float seconds = i ? step : kUp;
    Hop(*dreamer, {row[i]->object().Position().x, row[i]->Top()}, i ? kLow : kHigh, seconds);
    co_await Seconds(seconds);
    SoundFX::Play(notes[std::min(i, notes.size() - 1)], kSoftly);
    row[i]->Glimmer();
  }

  // What it dreams of has come to fetch it.
  constexpr float kBeside = 2, kAbove = 0.3f, kComes = 0.7f, kFloats = 2.4f;
  const Vec2 end = dreamer->Position().xy();
  const Vec2 meets{std::min(end.x + kBeside, 7.2f), end.y + kAbove};
  dreamt->sprite = shelf.layout.dream;
  dreamt->object().SetActive(true);
  TheTweens.Move(dreamt->object(), Vec3(meets), kComes, {.ease = Ease::OutCubic});
  co_await Seconds(kComes);
  Hop(*dreamer, meets, kLow, step);
  co_await Seconds(step);
  SoundFX::Play(meeting);
  dreamer->SetParent(&dreamt->object());
  TheTweens.Move(dreamt->object(), moon->Position(), kFloats, {.ease = Ease::InOutSine});
  TheTweens.TurnBy(dreamt->object(), 5, kFloats, {.ease = Ease::Punch});
  co_await Seconds(kFloats);
  InterludeEventPerformed();
}
