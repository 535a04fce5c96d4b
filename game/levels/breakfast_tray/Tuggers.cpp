#include "game/levels/breakfast_tray/Tuggers.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Think.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Tuggers)

constexpr float kPatience = 5;  // seconds in which nothing happens, until one thinks of it

void Tuggers::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(crumbs, this, &Tuggers::CrumbGone);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(crumbs, this, &Tuggers::CrumbPutDown);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(sparrows, this, &Tuggers::Touched);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(croissant, this, &Tuggers::LetGo);
}

void Tuggers::Started() {
  m_home = croissant->object().LocalPosition();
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
  shadow.Get<Animator>()->SetEnabled(false);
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

// Nothing stays on a dish, before a beak, or on one who still waits: the nearest takes it. Elsewhere it only thinks of
// it.
void Tuggers::CrumbPutDown(RemovableObject& crumb) {
  constexpr float reach = 4.5f, ofShadow = 0.8f;
  if (crumb.Placed()) return;
  const Vec2 at = crumb.object().Position().xy();
  auto way = [&](const Guest& guest) { return guest.body->Position().xy() - at; };
  const Guest& nearest =
      *std::ranges::min_element(m_guests, {}, [&](const Guest& guest) { return Length(way(guest)); });
  const bool isServed = std::ranges::any_of(dishes, [&](const Collider* dish) { return dish->Contains(at); });
  const bool isOffered = std::ranges::any_of(shadows, [&](const SceneObject* shadow) {
    return shadow->IsActive() && Length(shadow->Position().xy() - at) < ofShadow;
  });
  if (isServed || isOffered || Length(way(nearest)) < reach) return crumb.RemoveObject(Unit(way(nearest)));
  wish->sprite = crumb.renderer->sprite;
  ::Think(*thought, nearest.body->Position().xy());
}

void Tuggers::Touched(ClickTrigger& sparrow) {
  constexpr float untilAnswered = 2.5f;
  if (m_do != Do::Sit) return;
  StopThinking(*thought);
  m_idle = kPatience - untilAnswered;
  for (Guest& guest : m_guests)
    if (guest.body == &sparrow.object()) FlyAcross(guest);
}

// Straight on, to the other edge.
void Tuggers::FlyAcross(Guest& guest) {
  const SceneObject& perch = *guest.perch;
  const Vec2 ahead = HeadingOf(perch.Rotation()).Turned({0, -1}), at = perch.Position().xy();
  guest.perch = FreePerch(at + ahead * (2 * Vec2::Dot(perches->Position().xy() - at, ahead)));
  SoundFX::Play(wings);
}

// ---- The pull

Vec2 Tuggers::PullAt(Vec2 place) const {
  Vec2 pull;
  for (const Guest& guest : m_guests) pull += Unit(guest.perch->Position().xy() - place);
  return pull;
}

bool Tuggers::IsBalancedAt(Vec2 place) const {
  constexpr float slips = 1.5f;  // from there on. With somebody at each edge, the middle of the tray is fair enough
  return m_guests.size() > 1 && Length(PullAt(place)) < slips;
}

// On towards most of them, until somebody falls over the edge.
Vec2 Tuggers::DraggedFrom(Vec2 place) const {
  constexpr float step = 0.1f, farthest = 3.5f, atEdge = 2, seen = 1;
  Vec2 at = place;
  for (float way = 0; way < farthest; way += step) {
    const Vec2 next = at + Unit(PullAt(at)) * step;
    const bool isAtEdge = std::ranges::any_of(
        m_guests, [&](const Guest& guest) { return Length(guest.perch->Position().xy() - next) < atEdge; });
    if (isAtEdge || (way > seen && IsBalancedAt(next))) break;
    at = next;
  }
  return at;
}

// Each pulls from where it sits, as far as there is room for it.
void Tuggers::TakeSides(Vec2 around) {
  constexpr float room = 46;  // degrees
  std::vector<std::pair<float, Guest*>> sides;
  for (Guest& guest : m_guests) sides.emplace_back(AngleOf(guest.perch->Position().xy() - around), &guest);
  std::ranges::sort(sides, {}, &std::pair<float, Guest*>::first);
  for (int round = 0; round < 30; ++round)
    for (std::size_t i = 0; i < sides.size() && sides.size() > 1; ++i) {
      float &left = sides[i].first, &right = sides[(i + 1) % sides.size()].first;
      const float lacks = room - FullAngle(right - left);
      if (lacks > 0) left -= lacks / 2, right += lacks / 2;
    }
  for (auto& [angle, guest] : sides) guest->side = HeadingOf(angle).Turned({1, 0});
}

void Tuggers::LetGo(DragObjectBase&) {
  if (m_do != Do::Sit) return;
  StopThinking(*thought);
  const Vec2 at = croissant->object().Position().xy();
  TakeSides(at);
  m_do = Do::Pull;
  SoundFX::Play(wings);
  croissant->SetInteractable(false);
  const bool flies = IsBalancedAt(at) && m_guests.size() == sparrows.size();
  m_tug = flies ? FlyOff() : Tug();
  if (!flies) return;
  croissant->SetPlaced(true);
  Report(true);
}

Routine Tuggers::Tug() {
  constexpr float comes = 0.45f, perUnit = 0.3f, rises = 0.7f, falls = 0.15f, lies = 0.55f, hops = 0.35f;
  constexpr float perSparrow = 0.05f, slides = 1.8f;
  SceneObject& load = croissant->object();
  const Vec3 size = load.LocalScale(), from = load.Position();
  co_await Seconds(comes);
  SoundFX::Play(chirps);
  m_strongest = IsBalancedAt(from.xy()) ? Vec2() : PullAt(from.xy());
  // The more of them, and the better they agree, the higher it goes before it slips.
  const float lift = perSparrow * static_cast<float>(m_guests.size()) * (slides - Length(PullAt(from.xy())));
  if (m_guests.size() > 1 && lift > 0) {
    m_do = Do::Lift;
    TheTweens.Scale(load, size * (1 + lift), rises, {.ease = Ease::OutQuad});
    co_await Seconds(rises);
    TheTweens.Scale(load, size, falls, {.ease = Ease::InQuad});
    co_await Seconds(falls);
  }
  if (!IsBalancedAt(from.xy())) {
    m_do = Do::Pull;
    const Vec2 to = DraggedFrom(from.xy());
    const float seconds = 0.3f + perUnit * Length(to - from.xy());
    TheTweens.Move(load, Vec3(to, from.z), seconds, {.ease = Ease::InOutQuad});
    co_await Seconds(seconds);
  }
  m_do = Do::Tumble;
  SoundFX::Play(thud);
  co_await Seconds(lies);
  TheTweens.Scale(load, size * 1.15f, hops / 2, {.ease = Ease::OutQuad});
  TheTweens.Scale(load, size, hops / 2, {.ease = Ease::InQuad, .delay = hops / 2});
  TheTweens.MoveLocal(load, m_home, hops);
  co_await Seconds(hops);
  if (croissant->objectSFX) croissant->objectSFX->Dropped();
  croissant->SetInteractable(true);
  m_do = Do::Sit;
  const bool areAllHere = m_guests.size() == sparrows.size();
  // One of the many has had enough of its side, until the middle is fair.
  const Vec2 middle = perches->Position().xy(), most = PullAt(middle);
  auto pullsAlong = [&](const Guest& one) { return Vec2::Dot(one.perch->Position().xy() - middle, most); };
  const bool wasFair = IsBalancedAt(middle);
  if (areAllHere && !wasFair) FlyAcross(*std::ranges::max_element(m_guests, {}, pullsAlong));
  ThinkOfWhatLacks(wasFair);
}

void Tuggers::ThinkOfWhatLacks(bool isMiddleFair) {
  constexpr float pause = 10;
  const Vec2 plate = croissant->object().Position().xy();
  const auto wayToPlate = [&](const Guest& one) { return Length(one.perch->Position().xy() - plate); };
  m_idle = -pause;
  const bool areAllHere = m_guests.size() == sparrows.size();
  wish->sprite = !areAllHere ? friends : isMiddleFair ? inMiddle : bothSides;
  ::Think(*thought, std::ranges::max_element(m_guests, {}, wayToPlate)->perch->Position().xy());
}

void Tuggers::ThinkWhenIdle() {
  const bool isIdle = m_guests.size() == sparrows.size() && m_do == Do::Sit && !croissant->isBeingHeld;
  m_idle = isIdle ? m_idle + TheClock.frame : 0;
  if (m_idle >= kPatience) ThinkOfWhatLacks(IsBalancedAt(perches->Position().xy()));
}

// Round it like petals: one above, and below there is room for whoever hangs on.
Routine Tuggers::FlyOff() {
  constexpr float comes = 0.45f, rises = 2.6f, grows = 1.6f, gap = 100;
  SceneObject& load = croissant->object();
  co_await Seconds(comes);
  m_do = Do::Lift;
  SoundFX::Play(chirps);
  std::vector<Guest*> round;
  for (Guest& guest : m_guests) round.push_back(&guest);
  auto fromBelow = [](const Guest* guest) { return FullAngle(AngleOf(guest->side) + 90); };
  std::ranges::sort(round, {}, fromBelow);
  for (std::size_t i = 0; i < round.size(); ++i) {
    const float part = static_cast<float>(i) / static_cast<float>(round.size() - 1);
    round[i]->side = HeadingOf(Lerp(gap / 2, 360 - gap / 2, part) - 90).Turned({1, 0});
  }
  const Vec3 middle = object().Position() + Vec3(sky);
  TheTweens.Move(load, Vec3(middle.xy(), load.Position().z), rises, {.ease = Ease::InOutSine});
  TheTweens.TurnTo(load, 0, rises);
  TheTweens.Scale(load, load.LocalScale() * grows, rises, {.ease = Ease::InOutSine});
}

// ---- Where all are in this frame

float Tuggers::Growth() const { return croissant->object().LocalScale().x / croissant->originObjectScale.x; }

void Tuggers::LateUpdate() {
  for (Guest& guest : m_guests) Move(guest);
  ThinkWhenIdle();
}

void Tuggers::Move(Guest& guest) {
  constexpr float fastest = 15, hurries = 9, turns = 14, beak = 1.2f, flight = 0.9f, higher = 0.12f, leans = 0.4f;
  constexpr Vec2 crust{1.15f, 0.8f};
  const float step = TheClock.frame;
  SceneObject& body = *guest.body;
  const Vec2 now = body.Position().xy(), load = croissant->object().Position().xy();
  const bool isAtIt = m_do != Do::Sit && !(guest.side == Vec2());
  Vec2 goal = guest.perch->Position().xy();
  if (croissant->isBeingHeld) goal += Unit(load - goal) * leans;
  if (isAtIt)
    goal = load + guest.side * (Growth() * Length(guest.side * crust) + beak * body.LocalScale().x / guest.size.x);
  if (isAtIt && m_do == Do::Tumble) goal = now;
  body.SetPosition(Vec3(MoveTowards(now, Approach(now, goal, step, hurries), fastest * step), body.Position().z));

  const float way = Length(goal - now);
  const Vec2 looksAt = way > flight ? goal : load;
  const float turn = ShorterTurn(body.Rotation(), AngleOf(looksAt - now) + 90);
  if (m_do != Do::Tumble) body.SetRotation(body.Rotation() + turn * std::min(1.0f, turns * step));
  const float height = std::min(way, 3.0f) * higher + (isAtIt ? (Growth() - 1) * 0.4f : 0);
  body.SetLocalScale(guest.size * (1 + height));

  std::string shows = isAtIt ? "Pulls" : "Sits";
  if (way > flight || (isAtIt && m_do == Do::Lift)) shows = "Flies";
  const bool isOutweighed = Vec2::Dot(guest.side, m_strongest) < 0;
  if (isAtIt && m_do == Do::Tumble && !isOutweighed) shows = "Tumbles";
  if (guest.shows != shows) body.Get<Animator>()->SetTrigger(guest.shows = shows);
}
