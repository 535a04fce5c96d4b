#include "game/levels/cups_and_saucers/Teapot.h"

#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/cups_and_saucers/Sleepyhead.h"

REGISTER_COMPONENT(Teapot)

void Teapot::Created() {
  LevelObject::Created();
  m_home = object().LocalPosition();
}

void Teapot::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &Teapot::Pressed);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &Teapot::Stop);
}

bool Teapot::IsWanted() const {
  return !m_pouring.IsRunning() && std::ranges::all_of(cups, [](auto& cup) { return cup->StandsStraight(); });
}

Teapot::Row Teapot::InOrder() const {
  Row row = cups;
  std::ranges::sort(row, {}, [](auto& cup) { return cup->object().Position().x; });
  if (row.front()->needs > row.back()->needs) std::ranges::reverse(row);
  return row;
}

void Teapot::Pressed() {
  if (m_isOnItsWay || Placed()) return;
  if (objectSFX) objectSFX->PickedUp();
  StartAnew();
  const Row row = InOrder();
  const bool isRight = IsWanted() && std::ranges::is_sorted(row, {}, [](auto& cup) { return cup->needs; });
  m_pouring = Pour(row);
  if (isRight) SetPlaced(true);
}

Routine Teapot::Pour(Row row) {
  constexpr Vec2 aboveCup{1.75f, 2.8f}, stream{-0.3f, 1.75f};
  constexpr float thinks = 3.2f;
  const float half = pace / 2;
  m_isOnItsWay = true;
  for (std::size_t strength = 0; strength < row.size(); ++strength) {
    Sleepyhead& cup = *row[strength];
    const Vec2 place = cup.object().Position().xy();
    const bool drinks = cup.StandsStraight();
    TheTweens.Move(object(), Vec3(place + aboveCup, m_home.z), half, {.ease = Ease::InOutSine});
    TheTweens.TurnTo(object(), drinks ? 24 : 0, half);
    co_await Seconds(half);
    if (!drinks) {
      cup.Refuses();
      co_await Seconds(half);
      continue;
    }
    SoundFX::Play(pours);
    this->stream->object().SetPosition(Vec3(place + stream));
    this->stream->color = teas[strength];
    this->stream->object().SetActive(true);
    co_await Seconds(half);
    this->stream->object().SetActive(false);
    cup.Drinks(static_cast<int>(strength), teas[strength]);
  }
  GoesHome();
  if (Placed()) co_return;
  ThinkOfTea(row);
  co_await Seconds(thinks);
  for (Sleepyhead* cup : cups) cup->NodsOff();
}

// Whose tea was furthest from what it needs; first of all who sleeps on.
void Teapot::ThinkOfTea(const Row& row) {
  constexpr Vec2 rim{0, 0.95f};
  int worst = 0;
  const Sleepyhead* thinking = nullptr;
  for (int strength = 0; strength < static_cast<int>(row.size()); ++strength) {
    const int lacks = row[strength]->needs - strength;
    if (!row[strength]->StandsStraight() || lacks <= worst) continue;
    worst = lacks, thinking = row[strength];
  }
  if (!thinking) return;
  wish->color = teas[thinking->needs];
  thought->object().SetPosition(Vec3(thinking->object().Position().xy() + rim));
  thought->Ask();
}

void Teapot::StartAnew() {
  m_pouring.Stop();
  thought->Rest();
  for (Sleepyhead* cup : cups) cup->NodsOff();
}

void Teapot::GoesHome() {
  constexpr float seconds = 0.4f;
  m_isOnItsWay = false;
  stream->object().SetActive(false);
  TheTweens.CancelAll(object());
  TheTweens.MoveLocal(object(), m_home, seconds, {.ease = Ease::InOutSine});
  TheTweens.TurnTo(object(), 0, seconds);
}

void Teapot::Stop(GameEventData&) {
  if (!m_pouring.IsRunning() || Placed()) return;
  StartAnew();
  GoesHome();
}
