#include "game/levels/the_key_to_the_larder/SlipperyStone.h"

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/behaviours/looks/CleanableSurface.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/levels/the_key_to_the_larder/Guest.h"

REGISTER_COMPONENT(SlipperyStone)

static constexpr float kReach = 0.8f;  // of a spoon or a tongue

void SlipperyStone::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &SlipperyStone::Pressed);
}

void SlipperyStone::Pressed(GameEventData& data) {
  const auto isTouched = [&](const Collider* one) { return one->Contains(data.Position); };
  const bool isHere = isTouched(object().Get<Collider>());
  if (IsBeforeTongue() && (isHere || isTouched(tongue->share) || isTouched(tongue->collider))) return BeTaken();
  if (isHere) object().Need<Answers>().Answer();
}

void SlipperyStone::Update() {
  constexpr float friction = 4, asksAgain = 2;  // seconds
  const auto meets = [this](const Guest* guest) {
    return guest->isBeingHeld && Length(guest->object().Position().xy() - object().Position().xy()) < kReach;
  };
  const auto spoon = std::ranges::find_if(spoons, meets);
  const Vec2 way = WayOfHand();
  if (spoon != spoons.end()) {
    ComeToLight();
    if (!(way == Vec2())) SlipFrom((*spoon)->object().LocalPosition().xy(), way);
  }

  object().SetLocalPosition(Vec3(InBowl(object().LocalPosition().xy() + m_slip * TheClock.frame)));
  m_slip = m_slip * (1 - std::min(friction * TheClock.frame, 1.0f));
  const bool isDue = IsBeforeTongue();
  if (isDue && m_beforeTongue == 0) tongue->object().Need<Answers>().Answer();
  m_beforeTongue = isDue && m_beforeTongue < asksAgain ? m_beforeTongue + TheClock.frame : 0;
}

bool SlipperyStone::IsBeforeTongue() const {
  constexpr float almost = 0.35f;
  const Vec2 at = object().Position().xy();
  return Length(tongue->share->ClosestPoint(at) - at) < almost;
}

// As long as it moves a spoon: none while that only comes to the hand.
Vec2 SlipperyStone::WayOfHand() {
  constexpr float follows = 12, least = 0.02f;
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor) return {};
  const Vec2 hand = cursor->cursorWorldPos;
  const bool isAtWork = std::ranges::any_of(spoons, [](const Guest* guest) { return guest->isBeingHeld; });
  m_hand = isAtWork ? Approach(m_hand, hand, TheClock.frame, follows) : hand;
  const Vec2 way = hand - m_hand;
  return Length(way) > least ? Unit(way) : Vec2();
}

// Ahead of the hand. Pressed against the rim, it slips out to the side.
void SlipperyStone::SlipFrom(Vec2 spoon, Vec2 way) {
  constexpr float speed = 4.5f, degrees = 2;
  const Vec2 from = object().LocalPosition().xy(), away = Unit(way + (from - spoon) * 0.5f);
  const float side = Vec2::Cross(spoon, from) < 0 ? -degrees : degrees;
  Vec2 to = InBowl(spoon + away * kReach);
  for (float turned = 0; turned < 45 && Length(to - spoon) < kReach - 0.01f; turned += degrees)
    to = HeadingOf(side).Turned(to);
  m_slip = Unit(to - spoon) * speed;
  object().SetLocalPosition(Vec3(to));
}

void SlipperyStone::BeTaken() {
  constexpr float seconds = 0.35f;
  SetEnabled(false);
  ComeToLight();
  TheTweens.Move(tongue->object(), object().Position(), seconds,
                 {.ease = Ease::OutQuad, .onComplete = {this, &SlipperyStone::StayWithTongue}});
}

// All else that lies there is gulped down.
void SlipperyStone::StayWithTongue() {
  constexpr float seconds = 0.4f, untouched = -1;
  tongue->share->object().Need<CleanableSurface>().CleanThreshold = untouched;
  TheTweens.MoveLocal(object(), Vec3(leftAt), seconds, {.ease = Ease::OutQuad});
  tongue->SlideTo(tongue->originObjectPos);
}

void SlipperyStone::ComeToLight() {
  constexpr int aboveFences = 3;
  mound->SetActive(false);
  Helpers::SetRendererSortOrder(object().Need<SpriteRenderer>(), aboveFences);
}

Vec2 SlipperyStone::InBowl(Vec2 at) const {
  const float out = Length(at);
  return out > farthest ? at * (farthest / out) : at;
}
