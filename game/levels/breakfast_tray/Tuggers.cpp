#include "game/levels/breakfast_tray/Tuggers.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Tuggers)

void Tuggers::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(crumbs, this, &Tuggers::CrumbGone);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(crumbs, this, &Tuggers::CrumbPutDown);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(sparrows, this, &Tuggers::Touched);
}

void Tuggers::Started() {
  SetObjects(std::vector<Ref<LevelObject>>{croissant}, false, false);
  RegisterObjectController();
  SceneObject& first = sparrows[0]->object();
  m_guests.push_back({&first, FreePerch(first.Position().xy()), first.LocalScale()});
}

// ---- Who comes, and where they sit

SceneObject* Tuggers::FreePerch(Vec2 near) const {
  SceneObject* nearest = nullptr;
  auto way = [&](const SceneObject& perch) { return Length(perch.Position().xy() - near); };
  for (SceneObject* perch : perches->Children()) {
    const bool isTaken = std::ranges::any_of(m_guests, [&](const Guest& guest) { return guest.perch == perch; });
    if (!isTaken && (!nearest || way(*perch) < way(*nearest))) nearest = perch;
  }
  return nearest;
}

void Tuggers::CrumbGone(RemovableObject& crumb) {
  constexpr float outOfView = 5, leaves = 0.4f;
  SceneObject& shadow = *shadows[m_guests.size() - 1];
  shadow.Need<Animator>().SetEnabled(false);
  TheTweens.Move(shadow, shadow.Position() + Vec3(1, outOfView), leaves,
                 {.ease = Ease::InQuad, .onComplete = {this, [&shadow] { shadow.SetActive(false); }}});
  SceneObject& sparrow = sparrows[m_guests.size()]->object();
  SceneObject* perch = FreePerch(crumb.object().Position().xy());
  sparrow.SetPosition(perch->Position() + Vec3(HeadingOf(perch->Rotation()).Turned({0, outOfView})));
  sparrow.SetRotation(perch->Rotation());
  sparrow.SetActive(true);
  m_guests.push_back({&sparrow, perch, sparrow.LocalScale()});
  SoundFX::Play(wings);
}

// Wherever it is let go, somebody comes for it.
void Tuggers::CrumbPutDown(RemovableObject& crumb) {
  const Vec2 at = crumb.object().Position().xy();
  if (!crumb.Placed()) crumb.RemoveObject(Unit(FreePerch(at)->Position().xy() - at));
}

void Tuggers::Touched(ClickTrigger& sparrow) {
  if (croissant->Placed()) return;
  m_isKnown = true;
  m_touched = &sparrow.object();
  m_touchedAt = GameCursor::Input()->cursorWorldPos;
}

// To where the hand has led it, or straight on.
void Tuggers::LetGo() {
  constexpr float led = 1.5f;
  const SceneObject* body = std::exchange(m_touched, nullptr);
  const auto guest = std::ranges::find_if(m_guests, [&](const Guest& one) { return one.body == body; });
  if (guest == m_guests.end() || croissant->Placed()) return;
  const bool isTrying = m_tries && guest == m_guests.begin();
  if (isTrying) TheTweens.Cancel(std::exchange(m_tries, 0));
  const Vec2 hand = GameCursor::Input()->cursorWorldPos;
  if (Length(hand - m_touchedAt) > led) FlyTo(*guest, hand);
  else if (!isTrying) FlyAcross(*guest);
}

// The first shows what comes of that, and goes back unless the hand touches it meanwhile.
void Tuggers::TryAcross() {
  constexpr float stays = 2;
  if (croissant->Placed() || m_tries || m_isKnown) return;
  FlyAcross(m_guests.front());
  auto goBack = [this] {
    m_tries = 0;
    FlyAcross(m_guests.front());
  };
  m_tries = TheTweens.Call(stays, {this, goBack});
}

static Vec2 Ahead(const SceneObject& perch) { return HeadingOf(perch.Rotation()).Turned({0, -1}); }

// Straight on, to the other edge.
void Tuggers::FlyAcross(Guest& guest) {
  const Vec2 ahead = Ahead(*guest.perch), at = guest.perch->Position().xy();
  FlyTo(guest, at + ahead * (2 * Vec2::Dot(perches->Position().xy() - at, ahead)));
}

void Tuggers::FlyTo(Guest& guest, Vec2 near) {
  guest.perch = FreePerch(near);
  SoundFX::Play(wings);
}

// Whoever the croissant is pushed at makes room for it.
void Tuggers::MakeRoom() {
  constexpr float tooNear = 1.6f;
  for (Guest& guest : m_guests)
    if (Length(guest.perch->Position().xy() - croissant->object().Position().xy()) < tooNear) FlyAcross(guest);
}

// Of a hand, and of a cat that bites.
bool Tuggers::Shies(const Guest& guest) const {
  constexpr float reach = 1.25f;
  const GameCursor* hand = GameCursor::Input();
  if (m_flies || !hand || !level || !level->interactable()) return false;
  return m_alarmed > 0 || Length(guest.perch->Position().xy() - hand->cursorWorldPos) < reach;
}

// ---- The pull

void Tuggers::Pull() {
  constexpr float alone = 0.7f, together = 0.4f, moves = 0.35f, holds = 0.7f, ofPlate = 1.8f;
  constexpr Vec2 room{4.7f, 1.9f};
  const Vec2 middle = perches->Position().xy();
  Vec2 pull;
  float pulling = 0;
  for (const Guest& guest : m_guests)
    if (guest.hasThread) pull += guest.perch->Position().xy() - middle, ++pulling;
  pull = pull * (1 / std::max(pulling, 1.0f));
  const bool isOnPlate = !m_tries && Length(pull) <= ofPlate;  // into the hollow of which it slides
  const Vec2 goal =
      isOnPlate ? middle : middle + Vec2(std::clamp(pull.x, -room.x, room.x), std::clamp(pull.y, -room.y, room.y));

  SceneObject& load = croissant->object();
  const Vec2 at = load.Position().xy();
  m_isPulled = croissant->isBeingHeld || Length(goal - at) > moves;
  m_rests = m_isPulled ? 0 : m_rests + TheClock.frame;
  Tempt();
  if (croissant->isBeingHeld) return MakeRoom();
  load.SetPosition(Vec3(Approach(at, goal, TheClock.frame, alone + together * pulling), load.Position().z));
  const bool isHeld = m_rests >= holds && isOnPlate;
  const bool wasTooHeavy = std::exchange(m_isTooHeavy, isHeld && m_guests.size() < sparrows.size());
  if (m_isTooHeavy && !wasTooHeavy) object().Need<TriesAgain>().Ask();
  if (!isHeld || m_isTooHeavy || m_lift.IsRunning()) return;
  croissant->SetInteractable(false);
  m_flight = FlyOff();
  croissant->SetPlaced(true);
  Report(true);
}

// Whoever lurks leaps at what comes close, which all the others pull away then.
void Tuggers::Tempt() {
  constexpr float reach = 3.2f, untilThere = 0.5f, alarm = 1.4f;
  const bool isNear = Length(thief->object().Position().xy() - croissant->object().Position().xy()) < reach;
  const bool wasNear = std::exchange(m_isNear, isNear);
  if (wasNear || !isNear) return;
  m_alarmed = alarm;
  thief->SetTrigger("Leaps");
  auto bite = [this] {
    if (std::exchange(croissant->object().Need<SpriteRenderer>().sprite, bitten) != bitten) SoundFX::Play(bites);
  };
  TheTweens.Call(untilThere, {this, bite});
}

Routine Tuggers::TryToLift() {
  constexpr float strains = 0.9f, falls = 0.35f, up = 1.2f, calls = 1.4f;
  SceneObject& load = croissant->object();
  m_isUp = true;
  SoundFX::Play(wings);
  TheTweens.Scale(load, croissant->originObjectScale * up, strains, {.ease = Ease::OutQuad});
  co_await Seconds(strains);
  m_isUp = false;
  if (croissant->isBeingHeld) co_return;
  TheTweens.Scale(load, croissant->originObjectScale, falls, {.ease = Ease::OutBounce});
  if (croissant->objectSFX) croissant->objectSFX->Collide();
  co_await Seconds(falls);
  SoundFX::Play(chirps);
  for (SceneObject* waiting : shadows)
    TheTweens.Scale(*waiting, waiting->LocalScale() * calls, falls, {.ease = Ease::Punch});
}

// Round it like petals: one above, and below there is room for whoever hangs on.
Routine Tuggers::FlyOff() {
  constexpr float pulls = 0.5f, comes = 0.45f, rises = 2.6f, grows = 1.6f, gap = 100;
  co_await Seconds(pulls);
  m_flies = true;
  SceneObject& load = croissant->object();
  std::vector<Guest*> round;
  for (Guest& guest : m_guests) round.push_back(&guest);
  const auto fromBelow = [&](const Guest* guest) {
    return FullAngle(AngleOf(guest->perch->Position().xy() - load.Position().xy()) + 90);
  };
  std::ranges::sort(round, {}, fromBelow);
  for (std::size_t i = 0; i < round.size(); ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(round.size() - 1);
    round[i]->side = HeadingOf(Lerp(gap / 2, 360 - gap / 2, part) - 90).Turned({1, 0});
  }
  SoundFX::Play(wings);
  co_await Seconds(comes);
  m_isUp = true;
  SoundFX::Play(chirps);
  const Vec3 middle = object().Position() + Vec3(sky);
  TheTweens.Move(load, Vec3(middle.xy(), load.Position().z), rises, {.ease = Ease::InOutSine});
  TheTweens.TurnTo(load, 0, rises);
  TheTweens.Scale(load, load.LocalScale() * grows, rises, {.ease = Ease::InOutSine});
}

// ---- Where all are in this frame

float Tuggers::Growth() const { return croissant->object().LocalScale().x / croissant->originObjectScale.x; }

void Tuggers::LateUpdate() {
  m_alarmed -= TheClock.frame;
  if (InputHelpers::InputGrabRelease()) LetGo();
  for (Guest& guest : m_guests) Move(guest);
  if (!croissant->Placed() && level && level->interactable()) Pull();
  SpinThreads();
}

void Tuggers::Move(Guest& guest) {
  constexpr float fastest = 15, hurries = 9, turns = 14, beak = 1.2f, flight = 0.9f, higher = 0.12f, hops = 0.5f;
  constexpr Vec2 crust{1.15f, 0.8f};
  const float step = TheClock.frame;
  SceneObject& body = *guest.body;
  const Vec2 now = body.Position().xy(), load = croissant->object().Position().xy();
  const bool shies = Shies(guest);
  Vec2 goal = guest.perch->Position().xy() + Ahead(*guest.perch) * (shies ? hops : 0);
  if (m_flies)
    goal = load + guest.side * (Growth() * Length(guest.side * crust) + beak * body.LocalScale().x / guest.size.x);
  body.SetPosition(Vec3(MoveTowards(now, Approach(now, goal, step, hurries), fastest * step), body.Position().z));

  const float way = Length(goal - now);
  guest.hasThread |= way < flight;
  const Vec2 looksAt = way > flight ? goal : load;
  const float turn = ShorterTurn(body.Rotation(), AngleOf(looksAt - now) + 90);
  body.SetRotation(body.Rotation() + turn * std::min(1.0f, turns * step));
  const float height = std::min(way, 3.0f) * higher + (m_flies ? (Growth() - 1) * 0.4f : 0);
  body.SetLocalScale(guest.size * (1 + height));

  const std::string shows = way > flight || m_isUp || shies     ? "Flies"
                            : croissant->Placed() || m_isPulled ? "Pulls"
                                                                : "Sits";
  if (guest.shows != shows) body.Need<Animator>().SetTrigger(guest.shows = shows);
}

void Tuggers::SpinThreads() {
  constexpr float beak = 1;
  const Vec2 load = croissant->object().Position().xy();
  for (std::size_t i = 0; i < m_guests.size(); ++i) {
    const SceneObject& body = *m_guests[i].body->Child("Sitting");
    const Vec2 tip = body.Position().xy() + HeadingOf(body.Rotation()).Turned({0, -beak});
    if (m_guests[i].hasThread) threads[i]->points = {Vec3(tip), Vec3(load)};
  }
}
