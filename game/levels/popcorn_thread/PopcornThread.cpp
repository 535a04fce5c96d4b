#include "game/levels/popcorn_thread/PopcornThread.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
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
  if (m_envious) thought->SetPosition(m_envious->object().Position() + kHead);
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

// Between both halves, or before or after them, may lie what there is only one of.
bool PopcornThread::IsInOrder(const std::string& kinds) const {
  if (IsPalindrome(kinds)) return true;
  const std::size_t half = kinds.size() / 2, single = kinds.find(forBoth->object().name.front());
  std::string twice = kinds;
  twice.erase(single, 1);
  return single % half == 0 && HasPatternOfLength(static_cast<int>(half), twice);
}

int PopcornThread::GetSolutionId() {
  const int id = ShuffleablesRepeatingPattern::GetSolutionId();
  return id > 0 && !IsPalindrome(Kinds()) ? 2 : id;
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

Routine PopcornThread::GoTowardsEachOther() {
  constexpr float kBite = 0.3f, kSulk = 1.9f;
  const Objects row = *m_objectsInShuffle;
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
    if (his.object().name.front() != hers.object().name.front()) {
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
  const bool isHeEnvious = &hers == forBoth;
  m_envious = isHeEnvious ? left : right;
  thought->SetLocalScale({isHeEnvious ? 1.0f : -1.0f, 1, 1});
  wish->sprite = (isHeEnvious ? hers : his).renderer->sprite;
  SoundFX::Play(quarrelSounds);
  left->SetTrigger("Sulks");
  right->SetTrigger("Sulks");
}

void PopcornThread::EatNext() {
  Objects pairs = *m_objectsInShuffle;
  std::erase(pairs, forBoth);
  const int half = static_cast<int>(pairs.size()) / 2;
  if (m_eaten >= half) return;
  const int ahead = IsPalindrome(Kinds()) ? 2 * half - 1 - m_eaten : half + m_eaten;
  StepOnto(*left, *pairs[m_eaten]);
  StepOnto(*right, *pairs[ahead]);
  for (const int eaten : {m_eaten, ahead})
    TheTweens.Scale(pairs[eaten]->object(), {0, 0, 1}, kStep / 2, {.ease = Ease::InQuad, .delay = kStep});
  SoundFX::Play(eatSounds);
  GoOnByAMinute();
  ++m_eaten;
}

void PopcornThread::Meet() {
  constexpr Vec2 kApart{0.9f, 0}, kMouths{0, 1.1f};
  constexpr float kLast = 1.2f;
  const Vec2 place = meeting->Position().xy();
  StepTo(*left, place - kApart);
  StepTo(*right, place + kApart);
  left->SetTrigger("Kisses");
  right->SetTrigger("Kisses");
  SceneObject& last = forBoth->object();
  TheTweens.Move(last, Vec3(place + kMouths, last.Position().z), kStep);
  TheTweens.Scale(last, {0, 0, 1}, kLast, {.ease = Ease::InBack, .delay = kStep});
}
