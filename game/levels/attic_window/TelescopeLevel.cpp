#include "game/levels/attic_window/TelescopeLevel.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Trail.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/TweenWaits.h"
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
    if (Onlooker && !View().ReadsBothWays()) Onlooker->SetTrigger(View().Image.ImageName);
    co_await Ended(TurnSky(0, 180, &TelescopeLevel::Turn));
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

void TelescopeLevel::ShowTrails(bool shown) {
  for (const Trail* trail : object().AllInChildren<Trail>(Inactive::Included)) trail->object().SetActive(shown);
}

// ---- In the hand

void TelescopeLevel::Update() {
  constexpr float kOver = 0.7f;  // units: it would hide a star that has its place, and be taken for that one
  const VectorImageView& view = View();
  float shine = 0;
  for (ConnectingStar_DragObject* star : view.PlaceableStars) {
    const Vec3 at = star->object().Position();
    const SceneObject* gap = star->isBeingHeld ? NearestGap(at.xy()) : nullptr;
    const float far = gap ? Clamp01(Length((gap->Position() - at).xy()) / ShowLinesDist) : 1;
    if (far < 1)
      star->UpdateConnectingLines(LineLengthNormalRange, Lerp(view.LineWidth, MaxConnectingLineWidth, far), far,
                                  view.ConnectionsAt(*gap));
    else star->ClearConnectingLines();
    star->isMisfit = !star->Placed() && view.HasStarNear(at.xy(), kOver);
    if (!star->isBeingHeld || !Glow) continue;
    shine = 1 - far;
    Glow->object().SetPosition(at);
  }
  if (!Glow) return;
  Glow->color.a = shine;
  if (auto* hum = Glow->object().Get<AudioSource>())
    hum->volume = Approach(hum->volume, shine * TheClock.scale, TheClock.realFrame);  // not in a pause
}

const SceneObject* TelescopeLevel::NearestGap(Vec2 place) const {
  const std::vector<SceneObject*> open = View().OpenTargets();
  const auto distance = [place](const SceneObject* gap) { return Length(gap->Position().xy() - place); };
  const auto nearest = std::ranges::min_element(open, {}, distance);
  return nearest == open.end() ? nullptr : *nearest;
}

void TelescopeLevel::OnStarPlaced(DragObject& star) {
  if (const Collider* target = star.ActiveTarget()) View().SetNodePlaced(target->object());
}

// ---- What is heard

void TelescopeLevel::OnLevelTransitionIn(LevelInterface&) {
  SoundFX::FadeAudio(AmbientAudioSource, m_ambientAudioVolume, 5);
}
void TelescopeLevel::OnLevelTransitionOut(LevelInterface&) { SoundFX::FadeAudio(AmbientAudioSource, 0, 5); }
