#include "game/levels/bedtime_stories/LampGoesOut.h"

#include "engine/core/Waits.h"
#include "game/audio/SoundFX.h"
#include "game/levels/bedtime_stories/BookshelfLevel.h"
#include "game/levels/bedtime_stories/RandomizeableBookObject.h"

REGISTER_COMPONENT(LampGoesOut)

Routine LampGoesOut::Play() {
  constexpr float kSoftly = 0.5f;
  auto& shelf = object().NeedInParents<BookshelfLevel>();
  if (!shelf.IsNight()) SoundFX::Play(click);
  shelf.PutLampOut();
  const std::vector<Ref<RandomizeableBookObject>> row = shelf.FromLeft();
  for (RandomizeableBookObject* book : row) book->Hide();
  co_await Seconds(firstNote);
  for (std::size_t i = 0; i < row.size(); ++i) {
    if (!row[i]) continue;
    row[i]->Glimmer();
    SoundFX::Play(notes[std::min(i, notes.size() - 1)], kSoftly);
    co_await Seconds(nextNote);
  }
  SoundFX::Play(yawn);
  awake->SetActive(false);
  asleep->SetActive(true);
  InterludeEventPerformed();
}
