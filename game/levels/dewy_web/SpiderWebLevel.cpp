#include "game/levels/dewy_web/SpiderWebLevel.h"

#include <numeric>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/CircleCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/levels/dewy_web/FlyPaths.h"
#include "game/levels/dewy_web/Fly_DragObject.h"
#include "game/levels/dewy_web/WebModel.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(SpiderWebLevel)

void SpiderWebLevel::Enabled() {
  LaidOutLevel::Enabled();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &SpiderWebLevel::LevelHasComeIn);
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(m_doubles, this, &SpiderWebLevel::OnDoubleTouched);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(m_placeableFlies, this, &SpiderWebLevel::OnFlyTaken);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(m_placeableFlies, this, &SpiderWebLevel::OnFlyPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(m_placeableFlies, this, &SpiderWebLevel::OnFlyDropped);
}

// ---- Getting ready

Web SpiderWebLevel::Draw(Random& random) const {
  Web web = layout;
  const Vec2 speeds = web.speeds.value_or(FlyMoveSpeedRange);
  for (Web::Fly& fly : web.flies) fly.speed = Extensions::RandomRange(random, speeds);
  std::vector<int> paths(FlyPaths->PathCount());
  std::iota(paths.begin(), paths.end(), 0);
  Extensions::Shuffle(random, paths);
  for (std::size_t i = 0; i < web.flies.size(); ++i) {
    Web::Fly& fly = web.flies[i];
    fly.path = Helpers::InTurn(paths, i);
    fly.timeOffset = random.Unit();
    fly.pathDirSign = random.Unit() > 0.5f ? 1 : -1;
    if (i + 1 >= paths.size()) Extensions::Shuffle(random, paths);  // each is flown once before any is flown again
  }
  return web;
}

void SpiderWebLevel::Init(const Web& web) {
  CleanUp();
  m_web = web;
  for (std::size_t i = 0; i < web.vehicle.parts.size(); ++i) VehicleParts.at(i)->sprite = web.vehicle.parts[i];
  for (std::size_t i = 0; i < web.flies.size(); ++i) {
    const bool isGolden = i + 1 == web.flies.size();
    if (!isGolden) AddDouble(web.flies[i], static_cast<int>(i) + 1);
    AddFly(web.flies[i], static_cast<int>(i) + 1, isGolden);
  }
  Balance(0);
  constexpr float askew = 50;  // as it comes in
  if (Axle) Axle->SetLocalRotation(Axle->LocalRotation() + askew);
  Activate(-1);
  Draggables->SetNewDragObjects(std::vector<Ref<LevelObject>>(m_placeableFlies.begin(), m_placeableFlies.end()), false);
}

void SpiderWebLevel::CleanUp() {
  Spider->SetActive(false);
  m_placeableFlies.clear();
  m_userPlacedFlies.clear();
  m_doubles.clear();
  m_seats.clear();
  m_activeFlyCount = 0;
}

// On the thread nearest to there, with its head to the middle.
static void Sit(SceneObject& sitter, const WebModel& web, Vec2 near) {
  const Vec2 at = web.GetClosestWebNodePosition(near).localPos;
  sitter.SetLocalPosition(Vec3(at));
  sitter.SetLocalRotation(AngleOf(at) + 90);
}

void SpiderWebLevel::AddDouble(const Web::Fly& fly, int number) {
  SceneObject& sitter = *Instantiate(*PlacedFly, &WebModel->object());
  sitter.name = "Double " + std::to_string(number);
  Sit(sitter, *WebModel, fly.at);
  auto& body = sitter.NeedInChildren<SpriteRenderer>(Inactive::Included);
  if (fly.body) body.sprite = fly.body;
  body.color = fly.color;
  m_doubles.push_back(sitter.GetInChildren<ClickTrigger>());
}

void SpiderWebLevel::AddFly(const Web::Fly& fly, int number, bool isGolden) {
  SceneObject& target = *NewObject("Target_" + std::to_string(number), Targets);
  target.SetLayer("Ignore Raycast");
  if (isGolden) target.SetActive(false);  // until it is its turn
  else Sit(target, *WebModel, WebModel->GetClosestWebNodePosition(fly.at).localPos * -1);
  m_seats.push_back(Seat ? Instantiate(*Seat, &target) : nullptr);
  auto* place = target.Add<CircleCollider>();
  place->SetRadius(TargetColliderRadius);
  place->SetTrigger(true);

  SceneObject& object = *Instantiate(*PlaceableFly, &FlyPaths->object());
  object.name = "Fly " + std::to_string(number);
  auto& flyer = object.Need<Fly_DragObject>();
  flyer.Init(fly, isGolden);
  flyer.targets = std::vector<Ref<Collider>>{place};
  m_placeableFlies.push_back(&flyer);
}

// ---- In the air

void SpiderWebLevel::Activate(int after) {
  const float offscreen = Helpers::worldHalfSize().x + 1;  // where they come from, on either side
  const int count = static_cast<int>(m_placeableFlies.size());
  for (int i = after + 1; i < count && m_activeFlyCount < ActiveFlyCount; ++i) {
    Fly_DragObject& fly = *m_placeableFlies[i];
    const bool isGolden = i + 1 == count;
    if (isGolden && m_activeFlyCount > 0) return;
    if (fly.object().IsActiveItself()) continue;
    ++m_activeFlyCount;
    Move(i, TheClock.frame);
    const Vec3 at = fly.object().LocalPosition();
    fly.object().SetLocalPosition({at.x >= 0 ? offscreen : -offscreen, at.y, at.z});
    if (isGolden) fly.targets[0]->object().SetActive(true);
    fly.SetActive(true);
  }
}

void SpiderWebLevel::Move(std::size_t i, float seconds) {
  const Web::Fly& way = m_web.flies[i];
  SceneObject& fly = m_placeableFlies[i]->object();
  const Vec3 from = fly.LocalPosition();
  const Vec2 goal = FlyPaths->GetPathPos(way.path, way.timeOffset, way.pathDirSign);
  const Vec2 to = MoveTowards(from.xy(), goal, way.speed * seconds);
  fly.SetLocalPosition(Vec3(to, from.z));
  if (to == from.xy()) return;
  constexpr float turns = 360;  // degrees a second
  const float turn = ShorterTurn(fly.LocalRotation(), AngleOf(to - from.xy()) - 90);
  fly.SetLocalRotation(fly.LocalRotation() + Clamp(turn, -turns * seconds, turns * seconds));
}

void SpiderWebLevel::Update() {
  using State = Fly_DragObject::AnimState;
  for (std::size_t i = 0; i < m_placeableFlies.size(); ++i) {
    Fly_DragObject& fly = *m_placeableFlies[i];
    if (!fly.object().IsActive()) continue;
    if (!fly.isBeingHeld && !fly.IsSnapping() && !fly.Placed()) Move(i, TheClock.frame);
    if (fly.IsEaten()) continue;
    const bool isGolden = i + 1 == m_placeableFlies.size();
    const bool isStill = fly.isBeingHeld || (isGolden && fly.Placed());
    fly.SetAnimState(fly.Placed() ? State::Stuck : State::Flying, isStill ? 0 : 1);
  }
}

// ---- In the web

void SpiderWebLevel::Balance(float seconds) {
  Vec2 weight;
  for (std::size_t i = 0; i < m_doubles.size(); ++i)
    if (!m_placeableFlies[i]->Placed()) weight -= m_placeableFlies[i]->targets[0]->object().LocalPosition().xy();
  if (Axle && Length(weight) > 0.1f)
    TheTweens.TurnLocalTo(*Axle, -90 - AngleOf(weight), seconds, {.ease = Ease::OutElastic, .overshoot = 0.5f});
}

void SpiderWebLevel::OnDoubleTouched(ClickTrigger& trigger) { BlowKiss(Helpers::IndexOf(m_doubles, &trigger)); }

void SpiderWebLevel::BlowKiss(std::size_t i) {
  if (!Kiss) return;
  SceneObject& kiss = *Instantiate(*Kiss, &WebModel->object());
  const Vec3 across = m_placeableFlies[i]->targets[0]->object().LocalPosition();
  kiss.SetLocalPosition(across * -1);
  auto arrives = [this, i, kiss = Ref(&kiss)] { DestroyAtFrameEnd(kiss), KissArrives(i); };
  TheTweens.MoveLocal(kiss, across, 1.8f, {.ease = Ease::InOutSine, .onComplete = {this, arrives}});
}

void SpiderWebLevel::KissArrives(std::size_t i) {
  const Fly_DragObject& fly = *m_placeableFlies[i];
  if (fly.Placed()) fly.Animator->SetTrigger("Pressed");
  else if (m_seats[i]) m_seats[i]->Need<Animator>().SetTrigger("Beckon");
}

void SpiderWebLevel::OnFlyTaken(Fly_DragObject& fly) {
  const std::size_t i = Helpers::IndexOf(m_placeableFlies, &fly);
  if (i < m_doubles.size()) m_doubles[i]->object().NeedInParents<Animator>().SetTrigger("Pressed");
}

void SpiderWebLevel::OnFlyPlaced(Fly_DragObject& fly) {
  if (Helpers::Contains(m_userPlacedFlies, &fly)) return;
  m_userPlacedFlies.push_back(&fly);
  const std::size_t i = Helpers::IndexOf(m_placeableFlies, &fly);
  if (m_seats[i]) m_seats[i]->SetActive(false);
  Balance(1.6f);
  fly.SetAnimState(Fly_DragObject::AnimState::Stuck, 1);
  --m_activeFlyCount;
  Activate(static_cast<int>(i));
  if (m_activeFlyCount > 0) return;
  Spider->SetActive(true);
  SoundFX::Play(SpiderDropSfx);
}

void SpiderWebLevel::OnFlyDropped(Fly_DragObject& fly) {
  if (fly.Placed() || fly.InsideTarget()) return;
  const std::size_t i = Helpers::IndexOf(m_placeableFlies, &fly);
  const Vec2 at = WebModel->object().ToLocal(fly.object().Position()).xy();
  if (Animator* opposite = Opposite(at)) opposite->SetTrigger("Refuses");
  else if (Wheel && Length(at) <= WebModel->WebRings.back().radius)
    Wheel->SetTrigger(fly.object().Position().x < WebModel->object().Position().x ? "Left" : "Right");
  constexpr int byItself = 2;                 // wrong seats until somebody tells
  if (i == m_doubles.size()) KissArrives(i);  // the golden one has only its seat
  else if (++m_wrongSeats > byItself) BlowKiss(i);
}

Animator* SpiderWebLevel::Opposite(Vec2 at) const {
  constexpr float near = 0.9f;
  for (std::size_t i = 0; i < m_doubles.size(); ++i)
    if (Length(m_placeableFlies[i]->targets[0]->object().LocalPosition().xy() - at) < near)
      return m_doubles[i]->object().GetInParents<Animator>();
  return nullptr;
}

void SpiderWebLevel::AnimationEventSpiderEatFly() {
  m_placeableFlies.back()->SetAnimState(Fly_DragObject::AnimState::Eaten, 1);
  SoundFX::Play(SpiderEatSfx);
}
