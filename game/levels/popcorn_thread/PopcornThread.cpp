#include "game/levels/popcorn_thread/PopcornThread.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/answers/Beckons.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Shake.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(PopcornThread)

constexpr float kStep = 0.28f;  // seconds

static void StepTo(Animator& eater, Vec2 place) {
  TheTweens.CancelAll(eater.object());
  TheTweens.Move(eater.object(), Vec3(place, eater.object().Position().z), kStep);
  eater.SetTrigger("Steps");
}

static void StepOnto(Animator& eater, const DragObjectBase& piece) {
  constexpr Vec2 kOnTop{0, 0.45f};
  StepTo(eater, piece.object().Position().xy() + kOnTop);
}

void PopcornThread::Enabled() {
  ShuffleablesRepeatingPattern::Enabled();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &PopcornThread::LevelIsIn);
}

void PopcornThread::Started() {
  ShuffleablesRepeatingPattern::Started();
  m_early = clockHand->Rotation();
  m_leftHome = left->object().Position();
  m_rightHome = right->object().Position();
}

void PopcornThread::Update() {
  constexpr Vec3 kHead{0, 2.4f, 0};
  thought->SetPosition(right->object().Position() + kHead);
}

void PopcornThread::LevelIsIn(LevelInterface&) { object().Need<TriesAgain>().Ask(); }

void PopcornThread::ObjectPickedUp(DragObjectBase& taken) {
  ShuffleablesRepeatingPattern::ObjectPickedUp(taken);
  m_trial.Stop();
  m_haveQuarrelled = false;
  for (DragObjectBase* piece : m_objectsInShuffle) dynamic_cast<DragObject&>(*piece).isMisfit = false;
  GoHome();
}

void PopcornThread::ObjectDropped(DragObjectBase& dropped) {
  ShuffleablesRepeatingPattern::ObjectDropped(dropped);
  if (!IsSolved) object().Need<TriesAgain>().Ask();
}

void PopcornThread::GoOnByAMinute() {
  constexpr float kMinute = -6;  // degrees
  TheTweens.TurnBy(*clockHand, kMinute, kStep / 2, {.ease = Ease::OutBack});
}

void PopcornThread::GoHome() {
  if (left->object().Position() != m_leftHome) {
    StepTo(*left, m_leftHome.xy());
    StepTo(*right, m_rightHome.xy());
  }
  TheTweens.CancelAll(*clockHand);
  TheTweens.TurnTo(*clockHand, m_early, 2 * kStep, {.ease = Ease::OutBounce});
}

std::size_t PopcornThread::PatternGoesOnFor() const {
  const std::string kinds = Kinds();
  std::string other = kinds;
  std::ranges::sort(other);
  std::ptrdiff_t longest = 0;
  do
    if (IsInOrder(other)) longest = std::max(longest, std::ranges::mismatch(kinds, other).in1 - kinds.begin());
  while (std::ranges::next_permutation(other).found);
  return longest;
}

Routine PopcornThread::GoTowardsEachOther() {
  constexpr float kBite = 0.3f, kSulk = 1.9f;
  const Objects row = *m_objectsInShuffle;
  const std::size_t longest = PatternGoesOnFor();
  co_await Seconds(shuffleSpeed);  // until all have made room
  for (std::size_t i = 0; i < row.size() / 2; ++i) {
    DragObjectBase &his = *row[i], &hers = *row[row.size() - 1 - i];
    StepOnto(*left, his);
    StepOnto(*right, hers);
    co_await Seconds(kStep);
    for (DragObjectBase* piece : {&his, &hers}) {
      for (const Sound& sound : sounds)
        if (piece->object().name.starts_with(sound.kind)) SoundFX::Play(sound.clips);
      if (auto* shake = piece->object().Get<Shake>()) shake->DoShake(kBite / 4, 5);
    }
    co_await Seconds(kBite);
    if (i == longest || his.object().name.front() != hers.object().name.front()) {
      Quarrel(his, hers);
      co_await Seconds(kSulk);
      GoHome();
      co_return;
    }
    GoOnByAMinute();
  }
}

void PopcornThread::Quarrel(DragObjectBase& his, DragObjectBase& hers) {
  m_haveQuarrelled = true;
  for (DragObjectBase* piece : {&his, &hers}) {
    dynamic_cast<DragObject&>(*piece).isMisfit = true;
    piece->object().Need<Answers>().Stir();
  }
  const auto isOther = [&](const DragObjectBase* piece) {
    return piece->object().name.front() != hers.object().name.front();
  };
  wish->sprite = (*std::ranges::find_if(*m_objectsInShuffle, isOther))->renderer->sprite;
  const auto wasMoved = [](const DragObjectBase* piece) { return piece->wasInteractedWith; };
  if (std::ranges::any_of(*m_objectsInShuffle, wasMoved)) thought->Need<Beckons>().Ask();
  SoundFX::Play(quarrelSounds);
  left->SetTrigger("Sulks");
  right->SetTrigger("Sulks");
}

void PopcornThread::EatNext() {
  const Objects row = *m_objectsInShuffle;
  if (m_eaten >= row.size() / 2) return;
  DragObjectBase &his = *row[m_eaten], &hers = *row[row.size() - 1 - m_eaten];
  StepOnto(*left, his);
  StepOnto(*right, hers);
  for (const DragObjectBase* eaten : {&his, &hers})
    TheTweens.Scale(eaten->object(), {0, 0, 1}, kStep / 2, {.ease = Ease::InQuad, .delay = kStep});
  SoundFX::Play(eatSounds);
  GoOnByAMinute();
  ++m_eaten;
}

void PopcornThread::Meet() {
  constexpr Vec2 kApart{0.9f, 0};
  const Vec2 place = meeting->Position().xy();
  StepTo(*left, place - kApart);
  StepTo(*right, place + kApart);
  left->SetTrigger("Kisses");
  right->SetTrigger("Kisses");
}
