#include "game/levels/spice_rack/JarsContainer.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/maths/StableSort.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Extensions.h"
#include "game/layouts/DrawLegal.h"
#include "game/levels/spice_rack/JarsByFullness.h"
#include "game/levels/spice_rack/SpiceJar.h"
#include "game/levels/spice_rack/SpiceJarContents.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/ObjectsOrder.h"
#include "game/objects/SelectionGroup.h"

REGISTER_COMPONENT(JarsContainer)

static constexpr float kApart = 0.1f;  // seconds from jar to jar

// ---- Where they stand at first

using Places = std::vector<int>;

static bool HasRun(const Places& places) {
  int run = 1;
  for (std::size_t i = 1; i < places.size(); ++i) {
    run = places[i] == places[i - 1] + 1 ? run + 1 : 1;
    if (run >= JarsContainer::MAX_CONSECUTIVE_START) return true;
  }
  return false;
}

static Places Backwards(Places places) {
  std::ranges::reverse(places);
  return places;
}

static Places OrderOf(const Places& places) {  // which jar belongs into each place
  Places order(places.size());
  for (std::size_t i = 0; i < places.size(); ++i) order[places[i]] = static_cast<int>(i);
  return order;
}

void JarsContainer::RandomizeCurveAndGradientOrder(Random& random, std::vector<SpiceJars::Jar>& jars) {
  struct Orders {
    Places gradient, curve;
  };
  Places inOrder(jars.size());
  std::iota(inOrder.begin(), inOrder.end(), 0);
  auto draw = [&] {
    Places gradient = Extensions::Shuffled(random, inOrder);
    return Orders{gradient, Extensions::Shuffled(random, inOrder)};
  };
  auto isLegal = [](const Orders& orders) {
    const Places byColour = OrderOf(orders.gradient), byPowder = OrderOf(orders.curve);
    return !HasRun(orders.gradient) && !HasRun(Backwards(orders.gradient)) && !HasRun(orders.curve) &&
           byColour != byPowder && Backwards(byColour) != byPowder;
  };
  const Orders orders = DrawLegal("order of jars", draw, isLegal);
  for (std::size_t i = 0; i < jars.size(); ++i) {
    jars[i].gradientSection = orders.gradient[i];
    jars[i].heightCurveSection = orders.curve[i];
  }
}

// ---- The row

void JarsContainer::Init(const SpiceJars::JarGroupDetails& group, const SpiceJarsData::JarConfig& config) {
  CleanUp();
  GradientSolution->SetEnabled(true);
  const int count = static_cast<int>(group.jars.size());
  GradientSolution->objectsOrder.assign(count, nullptr);
  HeightCurveSolution->objectsOrder.assign(count, nullptr);
  for (int i = 0; i < count; ++i) {
    SpiceJar& jar = Instantiate(*Jar, &object())->Need<SpiceJar>();
    jar.object().name = object().name + " Jar " + std::to_string(i + 1);
    jar.Init(config, group, i);
    m_jars.push_back(&jar);
    GradientSolution->objectsOrder[jar.GradientSectionIndex] = &jar.object();
    HeightCurveSolution->objectsOrder[jar.HeightCurveSectionIndex] = &jar.object();
  }
  m_hillJars = group.hillJars > 0 ? group.hillJars : count;
  m_group = group;
  AcceptByFullness();
  AcceptOtherHills();
  HeightCurveSolution->acceptWrapped = vision && EndsMeet();
  LayoutJars(config.SpacingScale);
  Shuffleables->Reset();
  Shuffleables->shuffleObjects.assign(m_jars.begin(), m_jars.end());
  if (auto* group = object().Get<SelectionGroup>()) group->SetGroupObjects({m_jars.begin(), m_jars.end()});
}

// Also an order by which one may put them.
void JarsContainer::AcceptByFullness() {
  Jars jars = m_jars;
  StableSort(jars,
             [](const SpiceJar* a, const SpiceJar* b) { return a->Contents->Fullness() < b->Contents->Fullness(); });
  auto& byFullness = *NewObject("By Fullness", &GradientSolution->object())->Add<JarsByFullness>();
  byFullness.acceptReverse = true;
  for (const SpiceJar* jar : jars) byFullness.objectsOrder.push_back(&jar->object());
  GradientSolution->alternativeOrders.push_back(&byFullness);
}

void JarsContainer::AcceptOtherHills() {
  const std::vector<Ref<SceneObject>>& jars = HeightCurveSolution->objectsOrder;
  Places hills(jars.size() / m_hillJars);
  std::iota(hills.begin(), hills.end(), 0);
  while (std::ranges::next_permutation(hills).found) {
    auto& other = *NewObject("Other Hills", &HeightCurveSolution->object())->Add<ObjectsOrder>();
    for (const int hill : hills)
      other.objectsOrder.insert(other.objectsOrder.end(), jars.begin() + hill * m_hillJars,
                                jars.begin() + (hill + 1) * m_hillJars);
    HeightCurveSolution->alternativeOrders.push_back(&other);
  }
}

// Then the powder runs on wherever the row begins, and once it has settled the picture is whole.
bool JarsContainer::EndsMeet() const {
  constexpr float seen = 0.06f;  // a part of a jar's height
  const SpiceJar &first = HeightCurveSolution->objectsOrder.front()->Need<SpiceJar>(),
                 &last = HeightCurveSolution->objectsOrder.back()->Need<SpiceJar>();
  return std::abs(first.Contents->HeightAt(0) - last.Contents->HeightAt(1)) < seen;
}

void JarsContainer::CleanUp() {
  TheTweens.Cancel(m_sinking);
  for (ObjectsOrder* solution : {&*GradientSolution, &*HeightCurveSolution}) {
    for (ObjectsOrder* other : solution->alternativeOrders) DestroyNow(&other->object());
    solution->alternativeOrders.clear();
  }
  for (SpiceJar* jar : m_jars) DestroyNow(&jar->object());
  m_jars.clear();
}

void JarsContainer::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectControllerSolved>(Shuffleables, this, &JarsContainer::InOrder);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(m_jars, this, &JarsContainer::LetGo);
}

void JarsContainer::InOrder(::Shuffleables&) {
  constexpr float sinks = 1.7f;  // seconds
  RingJars();
  if (!vision) return;
  vision->sprite = Dream();
  vision->object().SetActive(false);
  vision->object().SetActive(true);
  const auto settle = [this] {
    if (Shuffleables->IsSolved && Shuffleables->CheckSolved()) Settle();  // or the hand was quicker
  };
  TheTweens.Cancel(m_sinking);
  m_sinking = TheTweens.Call(sinks, {this, settle});
}

// From now on they stand right in this order alone, whichever it was.
void JarsContainer::Settle() {
  const Jars jars = InPlaces();
  const int last = static_cast<int>(jars.size()) - 1;
  const bool isMirrored = jars.front()->GradientSectionIndex > jars.back()->GradientSectionIndex;
  GradientSolution->SetEnabled(false);
  HeightCurveSolution->acceptWrapped = false;
  for (int i = 0; i <= last; ++i) {
    HeightCurveSolution->objectsOrder[i] = &jars[i]->object();
    auto settle = [this, jar = jars[i], i, byColour = isMirrored ? last - i : i] {
      if (jar) jar->Settle(m_group, i, byColour);
    };
    TheTweens.Call(kApart * static_cast<float>(i), {this, settle});
  }
}

JarsContainer::Jars JarsContainer::InPlaces() const {
  Jars jars = m_jars;
  StableSort(jars,
             [](const SpiceJar* a, const SpiceJar* b) { return a->object().Position().x < b->object().Position().x; });
  return jars;
}

void JarsContainer::Ring(const Jars& jars) {
  constexpr float kSoftly = 0.6f;  // they ring on together
  for (std::size_t i = 0; i < jars.size(); ++i) {
    auto ring = [this, i, jar = jars[i]] {
      if (jar) jar->object().Need<ClickTriggerButtonVisual>().PressButton();
      if (i < notes.size()) SoundFX::Play(notes[i], kSoftly);
    };
    TheTweens.Call(kApart * static_cast<float>(i), {this, ring});
  }
}

void JarsContainer::LetGo(SpiceJar& jar) {
  const float settled = Shuffleables->shuffleSpeed + 0.05f;
  TheTweens.Call(settled, {this, [this, jar = Ref(&jar)] {
                             if (!jar || Shuffleables->IsSolved) return;
                             const Jars picture = PictureWith(*jar);
                             if (picture.size() > 1) Ring(picture);
                           }});
}

bool JarsContainer::RunsOn(const SpiceJar& left, const SpiceJar& right) const {
  const int next = left.HeightCurveSectionIndex + 1;
  if (HeightCurveSolution->acceptWrapped && next == m_hillJars) return right.HeightCurveSectionIndex == 0;
  return right.HeightCurveSectionIndex == next && next % m_hillJars != 0;
}

JarsContainer::Jars JarsContainer::PictureWith(const SpiceJar& jar) const {
  const Jars jars = InPlaces();
  const auto own = std::ranges::find(jars, &jar);
  if (own == jars.end()) return {};
  auto first = own, last = own + 1;
  while (first != jars.begin() && RunsOn(**(first - 1), **first)) --first;
  while (last != jars.end() && RunsOn(**(last - 1), **last)) ++last;
  return {first, last};
}

JarsContainer::Jars JarsContainer::NeighboursInTheWay() const {
  if (Shuffleables->IsSolved) return {};
  Jars jars = InPlaces();
  const auto byColour = [](const SpiceJar* jar) { return jar->GradientSectionIndex; };
  if (byColour(jars.front()) > byColour(jars.back())) std::ranges::reverse(jars);
  for (std::size_t i = 1; i < jars.size(); ++i) {
    std::swap(jars[i - 1], jars[i]);
    if (std::ranges::is_sorted(jars, {}, byColour)) return {jars[i - 1], jars[i]};
    std::swap(jars[i - 1], jars[i]);
  }
  return {};
}

void JarsContainer::LeanThoseTwo() {
  constexpr float degrees = 9, seconds = 1.1f;
  Jars jars = NeighboursInTheWay();
  std::ranges::sort(jars, {}, [](const SpiceJar* jar) { return jar->object().Position().x; });
  for (const SpiceJar* jar : jars) {
    TheTweens.TurnBy(jar->object(), jar == jars[0] ? -degrees : degrees, seconds, {.ease = Ease::Punch});
    if (jar->objectSFX) jar->objectSFX->Collide();
  }
}

void JarsContainer::LayoutJars(float spacingScale) {
  const Vec3 size = m_jars.front()->BodySprite->WorldBounds().Size();
  const float step = size.x * spacingScale, count = static_cast<float>(m_jars.size());
  for (std::size_t i = 0; i < m_jars.size(); ++i)
    m_jars[i]->object().SetLocalPosition({(static_cast<float>(i) - (count - 1) / 2) * step, 0, 0});
  Shuffleables->shuffleObjCalcSize = {step, size.y};
  object().Need<BoxCollider>().SetSize({count * step, size.y});
}
