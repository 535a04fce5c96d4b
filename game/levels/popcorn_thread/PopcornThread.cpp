#include "game/levels/popcorn_thread/PopcornThread.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Shake.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(PopcornThread)

constexpr float kMinute = -6;  // degrees

void PopcornThread::Enabled() {
  ShuffleablesRepeatingPattern::Enabled();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &PopcornThread::LevelIsIn);
}

void PopcornThread::Started() {
  ShuffleablesRepeatingPattern::Started();
  m_early = clockHand->Rotation();
}

void PopcornThread::LevelIsIn(LevelInterface&) { object().Get<TriesAgain>()->Ask(); }

void PopcornThread::ObjectPickedUp(DragObjectBase& taken) {
  ShuffleablesRepeatingPattern::ObjectPickedUp(taken);
  m_trial.Stop();
  m_isLost = false;
  for (DragObjectBase* piece : m_objectsInShuffle) dynamic_cast<DragObject&>(*piece).isMisfit = false;
  SetBack();
}

void PopcornThread::SetBack() {
  constexpr float kSeconds = 0.5f;
  TheTweens.CancelAll(*clockHand);
  TheTweens.TurnTo(*clockHand, m_early, kSeconds, {.ease = Ease::OutBounce});
}

void PopcornThread::ObjectDropped(DragObjectBase& dropped) {
  ShuffleablesRepeatingPattern::ObjectDropped(dropped);
  object().Get<TriesAgain>()->Ask();
}

bool PopcornThread::IsInOrder(const std::string& kinds) const {
  const int longest = static_cast<int>(kinds.size()) / std::max(2, MinNumRepeats);
  bool repeats = false;
  for (int length = 1; length <= longest && !repeats; ++length) repeats = HasPatternOfLength(length, kinds);
  return RequirePalindrome ? repeats && IsPalindrome(kinds) : repeats || IsPalindrome(kinds);
}

std::string PopcornThread::Downwards() const {
  const std::string kinds = Kinds();
  return {kinds.rbegin(), kinds.rend()};
}

std::size_t PopcornThread::BeatsUntilBored() const {
  const std::string steps = Downwards();
  std::string groups = steps;
  groups.erase(std::ranges::unique(groups).begin(), groups.end());
  std::size_t beats = groups.size() == sounds.size() ? 2 : steps.size();
  while (beats < steps.size() && (steps[beats] != steps[beats - 1] || steps[beats] != steps[beats - 2])) ++beats;
  return beats;
}

// As many as some row in order begins with.
std::size_t PopcornThread::BeatsInTime() const {
  const std::string downwards = Downwards();
  std::string order = downwards;
  std::ranges::sort(order);
  std::size_t most = 0;
  do
    if (IsInOrder(order))
      most = std::max<std::size_t>(most, std::ranges::mismatch(order, downwards).in1 - order.begin());
  while (std::ranges::next_permutation(order).found);
  return most;
}

bool PopcornThread::IsWaltz() const {
  const std::string kinds = Kinds();  // from below
  return kinds[kinds.size() - 2] == kinds[kinds.size() - 3];
}

int PopcornThread::GetSolutionId() {
  const int id = ShuffleablesRepeatingPattern::GetSolutionId();
  return id > 0 && IsWaltz() ? 2 : id;
}

void PopcornThread::Dance(std::string_view step) {
  for (Animator* dancer : dancers) dancer->SetTrigger(step);
}

Routine PopcornThread::Play() {
  const Objects row = *m_objectsInShuffle;
  const bool isBoring = BeatsUntilBored() < row.size();
  const std::size_t inTime = isBoring ? BeatsUntilBored() : BeatsInTime();
  m_isLost = inTime < row.size();
  co_await Seconds(shuffleSpeed);  // until all have made room
  TheTweens.CancelAll(*clockHand);
  clockHand->SetRotation(m_early);
  for (std::size_t i = 0; i < row.size(); ++i) {
    DragObjectBase& piece = *row[row.size() - 1 - i];
    for (const Sound& sound : sounds)
      if (piece.object().name.starts_with(sound.kind)) SoundFX::Play(sound.clips);
    if (auto* shake = piece.object().Get<Shake>()) shake->DoShake(beat / 4, 5);
    if (i >= inTime) {
      co_await Seconds(beat * 0.7f);
      SoundFX::Play(stumbleSounds);
      dynamic_cast<DragObject&>(piece).isMisfit = true;
      Dance(isBoring ? "Dozes" : "Falls");
      SetBack();
      co_return;
    }
    TheTweens.TurnBy(*clockHand, kMinute, beat / 2, {.ease = Ease::OutBack});
    Dance(std::string_view(piece.object().name).substr(0, 1));
    co_await Seconds(beat);
  }
  Dance(IsWaltz() ? "Waltzes" : "Marches");
}

void PopcornThread::EatNext() {
  constexpr float kSeconds = 0.22f;
  const Objects& row = *m_objectsInShuffle;
  const int left = static_cast<int>(row.size()) - m_eaten;
  if (left <= 0) return;
  SceneObject& eaten = row[left - 1]->object();
  SoundFX::Play(eatSounds);
  Vec3 place = eaten.Position();
  TheTweens.Move(eaten, Vec3(beak->Position().xy(), place.z), kSeconds, {.ease = Ease::InQuad});
  TheTweens.Scale(eaten, {0, 0, 1}, kSeconds, {.ease = Ease::InQuad});
  for (int i = left - 2; i >= 0; --i) {
    const Vec3 next = row[i]->object().Position();
    TheTweens.Move(row[i]->object(), {place.x, place.y, next.z}, kSeconds, {.ease = Ease::OutBack, .delay = kSeconds});
    place = next;
  }
  ++m_eaten;
}
