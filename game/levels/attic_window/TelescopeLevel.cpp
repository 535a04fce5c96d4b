#include "game/levels/attic_window/TelescopeLevel.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Trail.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/TweenWaits.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/levels/attic_window/ConnectingStar_DragObject.h"
#include "game/levels/attic_window/TelescopeDraggables.h"
#include "game/levels/attic_window/VectorImageView.h"

REGISTER_COMPONENT(TelescopeDraggables)
REGISTER_COMPONENT(TelescopeLevel)

// ---- Getting ready

StarrySky TelescopeLevel::Draw(Random& random) const {
  StarrySky sky = layout;
  for (StarrySky::Round& round : sky.rounds)
    for (VectorImageData::Node& star : round.image.Nodes) star.look = random.Unit();
  return sky;
}

void TelescopeLevel::Init(const StarrySky& sky) {
  for (const StarrySky::Round& round : sky.rounds) {
    auto& view = Instantiate(*ViewPrefab, &object())->Need<VectorImageView>();
    view.object().name = round.image.ImageName;
    view.Build(round.image, LineLengthNormalRange, TargetColliderRadius);
    for (const Vec2 at : round.placeableStars) view.AddPlaceableStar(*PlaceableStar, at);
    view.SetVisible(m_views.empty(), 0);
    view.object().SetActive(m_views.empty());
    m_views.push_back(&view);
    m_stars.insert(m_stars.end(), view.PlaceableStars.begin(), view.PlaceableStars.end());
  }
  ActivateStars(false);
  ShowTrails(false);
  if (AmbientAudioSource) m_ambientAudioVolume = std::exchange(AmbientAudioSource->volume, 0);
}

void TelescopeLevel::ActivateStars(bool clearAllLevelObjects) {
  const VectorImageView& view = View();
  Draggables->targetGroups = Draggables->solutions = {view.DragTargetsContainer};
  Draggables->SetNewDragObjects(std::vector<Ref<LevelObject>>(view.PlaceableStars.begin(), view.PlaceableStars.end()),
                                clearAllLevelObjects);
}

std::vector<Asset<Sprite>> TelescopeLevel::Hints() const {
  return hints.size() == m_views.size() ? std::vector{hints[m_index]} : hints;
}

void TelescopeLevel::Enabled() {
  LaidOutLevel::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(m_stars, this, &TelescopeLevel::OnStarPlaced);
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionIn>(this, &TelescopeLevel::OnLevelTransitionIn);
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &TelescopeLevel::OnLevelTransitionOut);
}

void TelescopeLevel::Started() {
  LaidOutLevel::Started();
  ShowPictures();
}

// ---- One picture after the other

Routine TelescopeLevel::ShowPictures() {
  while (true) {
    co_await Until([this] { return View().IsComplete(); });
    const auto show = [this](float visible, float) { View().SetVisible(1, visible); };
    TheTweens.Value(0, 1, 0.7f, {.ease = Ease::OutSine, .onStep = {this, show}, .on = &object()});
    const bool isLast = m_index + 1 == m_views.size();
    if (isLast && !View().ReadsBothWays()) break;

    co_await Seconds(CompleteTime);
    View().SetPlaceable(false, 1);  // what is left over there
    if (View().ReadsBothWays()) {
      if (Onlooker) Onlooker->SetTrigger("Over");
      co_await Ended(TurnSky(0, 180, &TelescopeLevel::TurnOver));
      co_await Seconds(CompleteTime);
    }
    if (isLast) {
      co_await Ended(TurnSky(180, 360, &TelescopeLevel::TurnOver));
      ShowTrails(false);
      break;
    }
    ++m_index;
    View().object().SetActive(true);
    View().SetPlaceable(false, 0);
    if (IsTurnedByHand) {
      m_isLoose = true, m_isMeant = false, m_waits = 0, m_sways = 0;
      TurnTo(0);
      co_await Until([this] { return std::abs(m_turned) > 179; });
      TheTweens.Cancel(m_glide);
      TurnTo(std::copysign(180.0f, m_turned));
      m_isLoose = false;
    } else {
      if (Onlooker && !View().ReadsBothWays()) Onlooker->SetTrigger(View().Image.ImageName);
      co_await Ended(TurnSky(0, 180, &TelescopeLevel::Turn));
    }
    ShowTrails(false);
    m_views[m_index - 1]->object().SetActive(false);
    View().SetPlaceable(true, 1);
    ActivateStars(true);
  }
  Draggables->CanBeSolved = true;
  Draggables->UpdateSolvedCondition();
}

TweenId TelescopeLevel::TurnSky(float from, float to, void (TelescopeLevel::*turn)(float, float)) {
  ShowTrails(true);
  SoundFX::Play(CarouselSFX);
  return TheTweens.Value(from, to, CarouselTransitionTime,
                         {.ease = CarouselTweenType, .onStep = {this, turn}, .on = &object()});
}

// How far what is seen in the stars has changed, half way.
static float Changed(float degrees) { return Clamp01(std::abs(degrees) / 60 - 1); }

// What has been seen in the stars changes into what they are upside down: into the next picture, or for a moment first.
void TelescopeLevel::Turn(float degrees, float part) {
  VectorImageView& before = *m_views[m_index - 1];
  const bool isOver = before.ReadsBothWays();
  const float visible = Changed(degrees);
  before.Turn(isOver ? 180 + degrees : degrees);
  before.SetVisible(1 - visible, 1 - visible, isOver ? 1 : 0);
  View().Turn(180 + degrees);
  View().SetVisible(visible, 0);
  View().SetPlaceable(false, part);
  Sky->SetLocalRotation(degrees + (m_index % 2 && !isOver ? 0 : 180));
  if (!isOver) return;  // its stars are those of the next one, too
  before.object().SetLocalScale({1 - part, 1 - part, 1});
  View().object().SetLocalScale({part, part, 1});
}

void TelescopeLevel::TurnOver(float degrees, float) {
  View().Turn(degrees);
  View().SetVisible(1, 1, degrees > 180 ? 1 - Changed(degrees - 180) : Changed(degrees));
  Sky->SetLocalRotation(degrees);
}

// It can be taken anywhere, and goes on by itself once it has got a push.
void TelescopeLevel::FollowHand() {
  constexpr float middle = 1, patience = 2;  // units, seconds
  constexpr float outwards = 15;             // degrees per unit: who pulls straight away from the middle turns it, too
  constexpr int sways = 3;
  const GameCursor* hand = GameCursor::Input();
  const Vec2 way = hand ? hand->cursorWorldPos - Sky->Position().xy() : Vec2();
  const bool pulls =
      hand && interactable && TheClock.scale > 0 && InputHelpers::InputGrab() && !hand->isHoldingDragObject;
  const bool pulled = std::exchange(m_isPulled, pulls && Length(way) > middle);
  const float heading = AngleOf(way), turned = SignedAngle(heading - std::exchange(m_heading, heading));
  const float reach = Length(way), further = std::abs(reach - std::exchange(m_reach, reach));
  if (m_isPulled) {
    TheTweens.Cancel(m_glide);
    m_waits = 0;
    if (pulled) TurnTo(m_turned + turned + std::copysign(outwards * further, m_turned + turned));
  } else if (pulled) TurnOn(m_isMeant ? std::copysign(180.0f, m_turned) : 0);
  else if (!TheTweens.IsRunning(m_glide) && (m_waits += TheClock.frame) > patience) {
    m_waits = 0;
    if (++m_sways > sways) TurnOn(180);
    else Sway();
  }
}

void TelescopeLevel::TurnTo(float degrees) {
  constexpr float meant = 20;
  m_turned = std::clamp(degrees, -180.0f, 180.0f);
  Turn(m_turned, std::abs(m_turned) / 180);
  if (m_isMeant || std::abs(m_turned) < meant) return;
  m_isMeant = true;
  ShowTrails(true);
  SoundFX::Play(CarouselSFX);
  if (Onlooker) Onlooker->SetTrigger(View().Image.ImageName);
}

void TelescopeLevel::TurnOn(float degrees) {
  constexpr float shortest = 0.4f;  // seconds
  const float seconds = std::max(shortest, CarouselTransitionTime * std::abs(degrees - m_turned) / 180);
  const auto turn = [this](float now, float) { TurnTo(now); };
  m_glide =
      TheTweens.Value(m_turned, degrees, seconds, {.ease = Ease::OutSine, .onStep = {this, turn}, .on = &object()});
}

void TelescopeLevel::Sway() {
  constexpr float degrees = 9, seconds = 1.8f;
  const auto turn = [this](float part, float) { TurnTo(degrees * std::sin(2 * kPi * part) * (1 - part)); };
  m_glide = TheTweens.Value(0, 1, seconds, {.onStep = {this, turn}, .on = &object()});
}

void TelescopeLevel::ShowTrails(bool shown) {
  for (const Trail* trail : object().AllInChildren<Trail>(Inactive::Included)) trail->object().SetActive(shown);
}

// ---- In the hand

void TelescopeLevel::Update() {
  if (m_isLoose) FollowHand();
  VectorImageView& view = View();
  const auto held = std::ranges::find_if(view.PlaceableStars, [](const DragObject* star) { return star->isBeingHeld; });
  const bool isHeld = held != view.PlaceableStars.end();
  if (isHeld) m_fallen = nullptr;
  const DragObject* star = m_fallen;
  if (isHeld) star = *held;
  const Vec2 at = star ? star->object().Position().xy() : Vec2();
  const auto distance = [at](const SceneObject* gap) { return Length(gap->Position().xy() - at); };
  const SceneObject* gap = star ? NearestGap(at) : nullptr;
  const float near =
      isHeld && gap ? Clamp01((ShowLinesDist - distance(gap)) / (ShowLinesDist - TargetColliderRadius)) : 0;

  view.ReachOut(gap, at, isHeld ? near : ReachForFallen());
  if (near >= 1 && !m_isCaught) SoundFX::Play(CatchSFX);
  m_isCaught = near >= 1;
  for (ConnectingStar_DragObject* loose : view.PlaceableStars) {
    if (loose->isBeingHeld && m_isCaught)
      loose->UpdateConnectingLines(LineLengthNormalRange, view.LineWidth, distance(gap) / TargetColliderRadius,
                                   view.ConnectionsAt(*gap));
    else loose->ClearConnectingLines();
    LetFall(*loose);
  }

  if (!Glow) return;
  Glow->color.a = near;
  if (isHeld) Glow->object().SetPosition((*held)->object().Position());
  if (auto* hum = Glow->object().Get<AudioSource>())
    hum->volume = Approach(hum->volume, near * TheClock.scale, TheClock.realFrame);  // not in a pause
}

const SceneObject* TelescopeLevel::NearestGap(Vec2 place) const {
  const std::vector<SceneObject*> open = View().OpenTargets();
  const auto distance = [place](const SceneObject* gap) { return Length(gap->Position().xy() - place); };
  const auto nearest = std::ranges::min_element(open, {}, distance);
  return nearest == open.end() ? nullptr : *nearest;
}

bool TelescopeLevel::IsClear(Vec2 place) const {
  constexpr float kBeside = 2;  // units
  const auto isInGap = [&](const SceneObject* gap) {
    return Length(gap->Position().xy() - place) < TargetColliderRadius;
  };
  return !View().HasStarNear(place, kBeside) && std::ranges::none_of(View().OpenTargets(), isInGap);
}

constexpr float kPullSeconds = 0.6f;  // for which threads have what they can't hold

// What is left beside a picture, where no thread holds it, falls off towards the sea, or rises where it would fall into
// a gap.
void TelescopeLevel::LetFall(DragObject& star) {
  if (!star.wasInteractedWith || !star.IsAtRest() || !star.TakesInput() || star.HasPlace()) return;
  if (&star == m_fallen && TheClock.now < m_fellAt + 2 * kPullSeconds) return;
  const Vec3 from = star.object().Position();
  if (IsClear(from.xy())) return;
  for (const float fall : {-0.2f, 0.2f}) {  // units
    const Vec3 step(HeadingOf(Sky->LocalRotation()).Turned({0, fall}));
    Vec3 to = from;
    while (!IsClear(to.xy()) && star.WithinBounds(to) == to) to = to + step;
    if (star.WithinBounds(to) == to) return Fall(star, to);
  }
  constexpr float kElsewhere = 0.1f;
  if (Length((star.initialObjectPos - from).xy()) > kElsewhere) Fall(star, star.initialObjectPos);
}

void TelescopeLevel::Fall(DragObject& star, Vec3 to) {
  constexpr float kPull = 0.3f;  // part of the way to the gap
  m_fallen = &star;
  m_fellAt = TheClock.now;
  if (star.objectSFX) star.objectSFX->Collide();
  const Vec3 from = star.object().Position();
  const SceneObject* gap = NearestGap(from.xy());
  const Vec3 led = gap ? Lerp(from, Vec3(gap->Position().xy(), from.z), kPull) : from;
  star.MoveObjectToPosition(led, kPullSeconds, Ease::OutQuad, false,
                            {this, [to](DragObjectBase& lost) { lost.SlideTo(to); }});
}

// Those that lack it snatch at it, draw it a little their way, lose it and spring back.
float TelescopeLevel::ReachForFallen() const {
  constexpr float kSeconds = 1.2f, kMost = 0.75f;
  const float part = static_cast<float>(TheClock.now - m_fellAt) / kSeconds;
  return m_fallen && part < 1 ? kMost * std::sin(kPi * part) : 0;
}

void TelescopeLevel::OnStarPlaced(DragObject& star) {
  if (const Collider* target = star.ActiveTarget()) View().SetNodePlaced(target->object());
}

// ---- What is heard

void TelescopeLevel::OnLevelTransitionIn(LevelInterface&) {
  SoundFX::FadeAudio(AmbientAudioSource, m_ambientAudioVolume, 5);
}
void TelescopeLevel::OnLevelTransitionOut(LevelInterface&) { SoundFX::FadeAudio(AmbientAudioSource, 0, 5); }
