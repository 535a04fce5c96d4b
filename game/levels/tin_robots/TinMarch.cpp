#include "game/levels/tin_robots/TinMarch.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/flow/Level.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/switches/IndexedAttribute.h"

REGISTER_COMPONENT(TinMarch)

void TinMarch::Started() {
  for (const Robot& robot : robots) m_floors.push_back(robot.body->LocalPosition().y);
  m_beats.resize(hearts.size());
  m_keyRest = key->object().Position();
}

bool TinMarch::AreInStep() const {
  return std::ranges::all_of(hearts, [](const Heart& each) { return each.heart->Placed(); });
}

bool TinMarch::Holds() const {
  return !AreInStep() &&
         std::ranges::all_of(robots, [](const Robot& each) { return each.chest->ContainedObjects().size() == 1; });
}

bool TinMarch::IsTooQuick(const Robot& robot) const {
  return std::ranges::any_of(
      hearts, [&](const Heart& each) { return each.heart->Container() == robot.chest && each.size + robot.size < 0; });
}

void TinMarch::Show() {
  for (const Robot& robot : robots)
    if (!robot.runs.empty() && IsTooQuick(robot)) object().Need<Beckons>().trigger = robot.runs;
}

float TinMarch::Beat(int size) const {
  const double seconds = wave * std::pow(1.8, size);
  return HeadingOf(static_cast<float>(360 * std::fmod(TheClock.now / seconds, 1))).sin;
}

float TinMarch::Lean(const Robot& robot) const {
  constexpr float outOfStep = 0.6f;  // it shows more, for each size
  float sum = 0, count = 0;
  for (const auto& [heart, size] : hearts)
    if (heart->Container() == robot.chest) {
      const int pace = size + robot.size;
      sum += Beat(pace) * (1 + outOfStep * static_cast<float>(std::abs(pace))), ++count;
    }
  return count > 0 ? leans * sum / count : 0;
}

void TinMarch::Rock() {
  constexpr float footing = 1.2f, briskness = 12;  // of a body at full size
  for (std::size_t i = 0; i < robots.size(); ++i) {
    SceneObject& body = *robots[i].body;
    const float lean = Approach(SignedAngle(body.LocalRotation()), Lean(robots[i]), TheClock.frame, briskness);
    body.SetLocalRotation(lean);  // on one foot, then on the other
    const Vec3 at = body.LocalPosition();
    body.SetLocalPosition({at.x, m_floors[i] + footing * body.LocalScale().x * std::abs(HeadingOf(lean).sin), at.z});
  }
  for (SceneObject* each : rolling) each->SetLocalRotation(rolls * Beat(0));
}

void TinMarch::Throb() {
  for (std::size_t i = 0; i < hearts.size(); ++i) {
    const float beat = Beat(hearts[i].size);
    if (std::exchange(m_beats[i], beat) * beat < 0) hearts[i].heart->object().Need<Answers>().Stir();
  }
}

void TinMarch::Update() {
  Rock();
  Throb();
  const bool areInStep = AreInStep(), isOnLeftFoot = Beat(0) > 0;
  const bool isStep = std::exchange(m_wasOnLeftFoot, isOnLeftFoot) != isOnLeftFoot;
  if (isStep) {
    if (areInStep && !object().Need<Level>().Completed()) SoundFX::Play(steps);
    for (IndexedAttribute* antenna : antennas) antenna->SetIndex(areInStep);
  }
  const bool hadRunDown = m_turned > wakes;
  m_turned = key->InContainer() && !areInStep ? m_turned + TheClock.frame : 0;
  const bool runsDownNow = m_turned > wakes && !hadRunDown, minds = Holds();
  if (runsDownNow) wound->SetIndex(0);
  if (minds && (!m_minded || runsDownNow)) object().Need<Beckons>().Ask();
  m_minded = minds;
  if (m_turned > wakes + runsDown) GiveKeyBack();
}

void TinMarch::GiveKeyBack() {
  key->SetUncontained();
  key->SlideTo(m_keyRest);
  TheTweens.TurnBy(key->object(), -720, 0.5f, {.ease = Ease::OutQuad});
}
