#include "game/levels/the_key_to_the_larder/SlipperyStone.h"

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/levels/the_key_to_the_larder/Guest.h"
#include "game/mechanics/cleaning/CleanableSurface.h"

REGISTER_COMPONENT(SlipperyStone)

static constexpr float kReach = 0.8f;  // of a spoon or a tongue

void SlipperyStone::Update() {
  constexpr float friction = 4;
  const auto meets = [this](const Guest* guest) {
    return guest->isBeingHeld && Length(guest->object().Position().xy() - object().Position().xy()) < kReach;
  };
  if (meets(tongue)) return StayWithTongue();
  const auto spoon = std::ranges::find_if(spoons, meets);
  if (spoon != spoons.end()) SlipFrom((*spoon)->object().LocalPosition().xy());
  m_isMet = spoon != spoons.end();

  object().SetLocalPosition(Vec3(InBowl(object().LocalPosition().xy() + m_slip * TheClock.frame)));
  m_slip = m_slip * (1 - std::min(friction * TheClock.frame, 1.0f));
  const bool isBeforeTongue = tongue->share->Contains(object().Position().xy());
  if (std::exchange(m_isBeforeTongue, isBeforeTongue) == isBeforeTongue) return;
  tongue->SetInteractable(isBeforeTongue);
  if (isBeforeTongue) tongue->object().Get<Answers>()->Answer();
}

// Pressed against the rim, it slips out to the side.
void SlipperyStone::SlipFrom(Vec2 spoon) {
  constexpr float speed = 4.5f, degrees = 2;
  const Vec2 from = object().LocalPosition().xy(), away = from == spoon ? Vec2{0, 1} : Unit(from - spoon);
  const float side = Vec2::Cross(spoon, from) < 0 ? -degrees : degrees;
  Vec2 to = InBowl(spoon + away * kReach);
  for (float turned = 0; turned < 45 && Length(to - spoon) < kReach - 0.01f; turned += degrees)
    to = HeadingOf(side).Turned(to);
  m_slip = Unit(to - spoon) * speed;
  object().SetLocalPosition(Vec3(to));
  if (m_isMet) return;
  ComeToLight();
  object().Get<Answers>()->Answer();
}

// All else that lies there is gulped down.
void SlipperyStone::StayWithTongue() {
  constexpr float seconds = 0.4f;
  ComeToLight();
  tongue->share->object().Get<CleanableSurface>()->CleanThreshold = 0;
  TheTweens.MoveLocal(object(), Vec3(leftAt), seconds, {.ease = Ease::OutQuad});
  SetEnabled(false);
}

void SlipperyStone::ComeToLight() {
  constexpr int aboveFences = 17;
  mound->SetActive(false);
  object().Get<SpriteRenderer>()->sortingOrder = aboveFences;
}

Vec2 SlipperyStone::InBowl(Vec2 at) const {
  const float out = Length(at);
  return out > 0 ? at * (Clamp(out, room.x, room.y) / out) : Vec2{0, room.x};
}
