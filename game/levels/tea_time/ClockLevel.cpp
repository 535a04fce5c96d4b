#include "game/levels/tea_time/ClockLevel.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/maths/Noise.h"
#include "engine/render/BentSprite.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/levels/tea_time/ClockModel.h"
#include "game/levels/tea_time/OtherHours.h"
#include "game/mechanics/turning/RotateObject.h"

REGISTER_COMPONENT(ClockLevel)

void ClockLevel::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionIn>(this, &ClockLevel::TransitionIn);
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &ClockLevel::TransitionInComplete);
}

// ---- Getting ready

void ClockLevel::Init(const HourToFind& hour) {
  Init(ClockModel::ParseTimeToSeconds(hour.StartTime), ClockModel::ParseTimeToSeconds(hour.TargetTime), hour.shadows,
       hour.PlaceTargetInTopBranches);
  if (otherHours && IsRandomized()) otherHours->Begin(hour);
}

void ClockLevel::Init(float startTime, float targetTime, const LevelShadowsDetails& levelShadowDetails,
                      bool targetOnTop) {
  TheTweens.Cancel(m_runsOn);
  m_complete = false;
  HourHand->SetPlaced(false);
  MinuteHand->SetPlaced(false);
  MinuteHand->delayPlaced = true;  // only the time places it
  m_shadows.clear();
  m_targetTime = targetTime;
  m_lightXYRotation = levelShadowDetails.lightXYRotation;
  m_branchPlacementExtents = levelShadowDetails.branchPlacementExtents;
  Clock->SetTime(startTime);
  PlaceShadowClock(targetOnTop);

  const Helpers::Edges edges = Helpers::WorldScreenEdges();
  const float middle = BottomBranchesFolder->Parent()->Position().y;
  const bool snaps = levelShadowDetails.snapToScreenEdges;
  BuildShadows(*BottomBranchesFolder, levelShadowDetails.bottomShadows,
               snaps ? edges.bottom + levelShadowDetails.bottomBranchesWorldYOffset - middle : 0);
  BuildShadows(*TopBranchesFolder, levelShadowDetails.topShadows,
               snaps ? edges.top + levelShadowDetails.topBranchesWorldYOffset - middle : 0);
  ShowTime();
}

void ClockLevel::PlaceShadowClock(bool onTop) {
  const Vec2 angles = ClockModel::GetHandRotationsForTime(m_targetTime);
  BranchHandsParent->SetLocalRotation(onTop ? 180 : 0);
  BranchHourHandPivot->SetRotation(angles.x);
  BranchMinuteHandPivot->SetRotation(angles.y);
  HourHand->successAngle = angles.x;
  MinuteHand->successAngle = angles.y;

  const float day = std::fmod(m_targetTime / ClockModel::SECONDS_PER_DAY + 0.5f, 1.0f);
  m_shadows.push_back(
      {BranchHandsParent, {(2 * day - 1) * m_branchPlacementExtents, BranchHandsParent->LocalPosition().y}});
}

void ClockLevel::BuildShadows(SceneObject& folder, const std::vector<BranchShadowDetails>& shadows, float height) {
  for (SceneObject* before : std::vector(folder.Children())) DestroyAtFrameEnd(before);
  folder.SetLocalPosition({0, height, 0});
  folder.SetActive(!shadows.empty());
  for (const BranchShadowDetails& details : shadows) {
    SceneObject* shadow = Instantiate(*BranchShadowPrefab, &folder);
    shadow->name = details.name;
    shadow->SetLocalRotation(details.zRotation);
    if (auto* picture = shadow->GetInChildren<BentSprite>(Inactive::Included)) {
      picture->sprite = details.texture;
      picture->flipX = details.xFlip;
    }
    const bool isUpsideDown = std::abs(ShorterTurn(0, details.zRotation)) > 90;
    m_shadows.push_back({shadow, {details.xPos, details.yPos}, details.placeAtTop && !isUpsideDown});
  }
}

// ---- Coming in

void ClockLevel::TransitionIn(LevelInterface&) { m_fadeIn = 0; }

void ClockLevel::TransitionInComplete(LevelInterface&) {
  auto fadeIn = [this](float part, float) { m_fadeIn = part; };
  if (m_fadeIn == 0) TheTweens.Value(0, 1, 1, {.onStep = {this, fadeIn}, .on = &object()});
}

// ---- Being played

void ClockLevel::Update() {
  const bool isHeld = HourHand->isBeingInteractedWith || MinuteHand->isBeingInteractedWith;
  if (isHeld) TheTweens.Cancel(m_runsOn);
  if (!TheTweens.IsRunning(m_runsOn)) SetComplete(!isHeld && ShowsTarget());
  if (ClockTickingAudioSource) ClockTickingAudioSource->volume = m_complete || isHeld ? 0 : m_fadeIn;
  ShowTime();
  m_windTime += WindSpeed * TheClock.frame;
}

// One time turns both hands, so the minute hand needs no look.
bool ClockLevel::ShowsTarget() const {
  return std::abs(ShorterTurn(HourHand->Pivot().Rotation(), HourHand->successAngle)) <= HourHand->successThreshhold;
}

// Until all else in the level is solved, too, the hands may be turned again.
void ClockLevel::SetComplete(bool isComplete) {
  m_complete = isComplete;
  MinuteHand->delayPlaced = !isComplete;
  if (!isComplete) {
    HourHand->SetPlaced(false);
    MinuteHand->SetPlaced(false);
  } else if (!HourHand->Placed() || !MinuteHand->Placed()) {
    for (const Ref<RotateObject>& hand : {HourHand, MinuteHand})
      if (!hand->Placed()) hand->OnPlaced();
    RunOn();
  }
}

void ClockLevel::RunOn() {
  const float now = Clock->CurrentTime(), day = ClockModel::SECONDS_PER_DAY;
  const float shorterWay = std::remainder(m_targetTime - now, day);
  auto runOn = [this](float time, float) {
    if (Clock) Clock->SetTime(time);
  };
  m_runsOn =
      TheTweens.Value(now, now + shorterWay, 1, {.ease = Ease::InCubic, .onStep = {this, runOn}, .on = &object()});
}

// ---- What one time makes

void ClockLevel::ShowTime() {
  HourHand->Pivot().SetLocalRotation(-360 * Clock->HoursRotationNormal());
  MinuteHand->Pivot().SetLocalRotation(-360 * Clock->MinutesRotationNormal());
  const float day = Clock->CurrentDayNormal();
  if (WindowRenderer) WindowRenderer->offset = {day, 0};
  if (Day) Day->Play(Day->CurrentState().name, day);
  ShowLight();
  ShowWind();
  for (const Shadow& shadow : m_shadows) {
    if (!shadow.object) continue;
    const float rounds = shadow.place.x / (2 * m_branchPlacementExtents) + 0.5f - day;
    shadow.object->SetLocalPosition(
        {(2 * (rounds - std::floor(rounds)) - 1) * m_branchPlacementExtents, shadow.place.y, 0});
  }
}

void ClockLevel::ShowLight() {
  if (!Light) return;
  const Heading day = HeadingOf(360 * Clock->CurrentDayNormal());
  const float up = HeadingOf(day.sin * m_lightXYRotation.x).sin, right = HeadingOf(day.cos * m_lightXYRotation.y).sin;
  Light->SetLocalPosition(Vec3(right, -up, 0) * LightDistance);
  float strength = 0;
  for (const auto* shining : Light->AllInChildren<SpriteRenderer>()) strength = std::max(strength, shining->color.a);
  if (Shadows) Shadows->alpha = strength * ShadowStrength * m_fadeIn;
}

// Branches sway at their ends, whether they hang down or stand.
void ClockLevel::ShowWind() {
  constexpr int kRows = 32;
  std::vector<float> standing(kRows + 1), hanging(kRows + 1);
  for (int row = 0; row <= kRows; ++row) {
    const float length = static_cast<float>(row) / kRows;
    const float sway = WindStrength * HeadingOf(90 * length).sin * Noise({m_windTime, length});
    standing[row] = sway;
    hanging[kRows - row] = -sway;
  }
  for (const Shadow& shadow : m_shadows)
    if (auto* branch = shadow.object ? shadow.object->GetInChildren<BentSprite>() : nullptr)
      branch->bend = shadow.isHanging ? hanging : standing;
}
