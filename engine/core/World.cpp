/*
 * Runs the game one frame at a time and owns what is in it. Frame sets the clock, lets input
 * report, starts new components, catches up with physics, runs the updates and draws; only then do
 * leaving objects go and scenes change. Destroying has two stages: End finishes an object or
 * component, while its memory waits for FreeEnded, so that pointers held by a running round remain
 * valid. Leave puts even the ending off to the end of the frame.
 */
#include "engine/core/World.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/Copies.h"
#include "engine/core/Log.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/maths/StableSort.h"

Clock TheClock;

World::World() {
  TheClock = Clock();
  m_scene.name = "Scene";
  m_shelf.name = "Shelf";
  m_scene.m_awake = m_lastFrame.m_awake = true;
}

World::~World() {
  for (SceneObject* object : std::vector(m_scene.m_children)) End(object);
  EndLeaving();
  FreeEnded();
  EndAllWaits();
  TheTweens.CancelAll();
  // The list is static and outlives this world, so the next one must not find its objects there.
  Transform::TakeMoved();
}

SceneObject* World::FindObject(std::string_view name) {
  for (SceneObject* object : m_scene.Tree())
    if (object->name == name) return object;
  return nullptr;
}

void World::LogFailure(const Component* component, const char* where, const std::exception& error) {
  LogError((component ? component->Title() + " in " : "in ") + where + ": " + error.what());
}

// ---- Scenes

void World::ChangeScene(std::string name, std::function<void()> load) {
  // Only noted here, as the caller may itself belong to the scene that goes; a second call in the
  // same frame replaces the first.
  m_nextSceneName = std::move(name);
  m_loadNextScene = std::move(load);
}

void World::BeginNextScene() {
  if (!m_loadNextScene) return;
  for (SceneObject* object : std::vector(m_scene.m_children))
    if (std::find(m_kept.begin(), m_kept.end(), object) == m_kept.end()) End(object);
  FreeEnded();
  m_sceneName = m_nextSceneName;
  // Emptied before it runs, so that load can ask for yet another scene, which then comes at the
  // end of the next frame.
  std::exchange(m_loadNextScene, nullptr)();
}

// ---- The frame

// Displays are never quite steady. A time close to one or two steps of physics counts as exact, so that steps and
// frames do not drift apart.
static float Steadied(float seconds) {
  // With a step of 0.02, for example, 0.017 and 0.023 both become 0.02, and 0.045 becomes 0.04.
  // Other times pass unchanged up to kLongestFrame, so that a long halt does not bring a flood of
  // steps.
  for (float exact : {Clock::kStep, 2 * Clock::kStep})
    if (std::abs(seconds - exact) <= exact / 5) return exact;
  return std::min(seconds, Clock::kLongestFrame);
}

void World::Frame(float seconds) {
  ++TheClock.frames;
  TheClock.realFrame = Steadied(seconds);
  TheClock.frame = TheClock.realFrame * TheClock.scale;
  TheClock.realNow += TheClock.realFrame;
  TheClock.now += TheClock.frame;

  if (sound) sound();
  if (input) input();
  RunWaits(WaitFor::Starts);
  StartPending();
  RunWaits(WaitFor::Started);
  StepPhysics();
  RunAll<&Component::Update>(m_updaters, "Update");
  RunWaits(WaitFor::Frame);
  TheTweens.Run();
  if (animators) animators();
  RunAll<&Component::LateUpdate>(m_lateUpdaters, "LateUpdate");
  if (layout) layout();
  if (drawing) drawing();
  RunWaits(WaitFor::FrameEnd);
  EndLeaving();
  FreeEnded();
  BeginNextScene();
}

void World::StartPending() {
  // What Started hooks add to the emptied m_toStart gets its turn in the next round, still within
  // this frame.
  while (!m_toStart.empty()) {
    std::vector<Component*> pending = std::exchange(m_toStart, {});
    StableSort(pending, [](Component* a, Component* b) { return a->Class().startOrder < b->Class().startOrder; });
    for (Component* component : pending) {
      if (component->m_started || !component->m_running) continue;
      component->m_started = true;
      Guard(component, "Started", [&] { component->Started(); });
    }
  }
}

void World::StepPhysics() {
  float frame = TheClock.frame;
  m_untilStep += frame;
  constexpr float rounding = Clock::kStep / 1000;
  // With a step of 0.02, a frame of 0.05 gives two steps and leaves 0.01 for the next. The small
  // allowance lets a sum that rounding left just short still count. The scale is read anew each
  // time, so a hook that stops the clock also stops the remaining steps.
  while (m_untilStep >= Clock::kStep - rounding && TheClock.scale > 0) {
    m_untilStep -= Clock::kStep;
    TheClock.frame = Clock::kStep;
    RunAll<&Component::PhysicsStep>(m_steppers, "PhysicsStep");
    if (physics) physics();
    RunWaits(WaitFor::PhysicsStep);
  }
  TheClock.frame = frame;
}

// One try block for many calls; after a failure the round goes on behind it. What is made meanwhile waits.
template <void (Component::*hook)()> void World::RunAll(std::vector<Component*>& components, const char* name) {
  std::size_t next = 0;
  // Walked by index and up to the count at the start, since a hook may lengthen the list and so
  // move its storage.
  const std::size_t count = components.size();
  while (next < count) {
    try {
      while (next < count) {
        // Counted on before the call, so that after a throw next - 1 is the one that failed.
        Component* component = components[next++];
        if (component->m_running && component->m_started) (component->*hook)();
      }
    } catch (const std::exception& error) { LogFailure(components[next - 1], name, error); }
  }
}

// ---- Making and destroying

SceneObject* World::Make(std::string name, SceneObject* parent) {
  auto* object = new SceneObject;
  object->name = std::move(name);
  object->Attach(parent ? parent : &m_scene);
  object->Refresh();
  return object;
}

SceneObject* World::Copy(const SceneObject& original, SceneObject* parent, const Vec3* at, float rotation) {
  SceneObject* copy = CopyTree(original, parent ? *parent : m_scene);
  copy->name += "(Clone)";
  if (at) copy->SetPosition(*at), copy->SetRotation(rotation);
  copy->Refresh();
  return copy;
}

void World::Leave(SceneObject* object) {
  if (!object || object->m_ended || object->m_parent == &m_lastFrame) return;
  object->Attach(&m_lastFrame);  // without Refresh: it neither wakes nor sleeps by it
  m_leavingObjects.push_back(object);
}

void World::Leave(Component* component) {
  if (!component || component->m_object->m_ended) return;  // it goes with its object
  // Nothing erased means that it is leaving already, so asking twice queues it once.
  if (!std::erase(component->m_object->m_components, component)) return;
  ++SceneObject::s_rearrangements;
  m_leavingComponents.push_back(component);
}

void World::End(SceneObject* object) {
  if (object && !object->m_ended) object->End();
}

void World::End(Component* component) {
  if (!component || component->m_ended) return;
  std::erase(component->m_object->m_components, component);
  ++SceneObject::s_rearrangements;
  if (component->End()) m_endedComponents.push_back(component);
}

SceneObject* NewObject(std::string name, SceneObject* parent) { return World::Get().Make(std::move(name), parent); }
SceneObject* Instantiate(const SceneObject& original, SceneObject* parent) {
  return World::Get().Copy(original, parent);
}
SceneObject* InstantiateAt(const SceneObject& original, Vec3 at, float rotation, SceneObject* parent) {
  return World::Get().Copy(original, parent, &at, rotation);
}
void DestroyAtFrameEnd(SceneObject* object) { World::Get().Leave(object); }
void DestroyAtFrameEnd(Component* component) { World::Get().Leave(component); }
void DestroyNow(SceneObject* object) { World::Get().End(object); }
void DestroyNow(Component* component) { World::Get().End(component); }

void World::EndLeaving() {
  while (!m_leavingComponents.empty() || !m_leavingObjects.empty()) {  // hooks may ask for more
    for (const Ref<Component>& component : std::exchange(m_leavingComponents, {})) End(component);
    for (const Ref<SceneObject>& object : std::exchange(m_leavingObjects, {})) End(object);
  }
}

void World::FreeEnded() {
  while (!m_endedObjects.empty() || !m_endedComponents.empty()) {  // a freed component may let go of its template
    // By index, as ending what is found may add to this very list.
    for (std::size_t i = 0; i < m_endedObjects.size(); ++i) {
      for (SceneObject* object : m_endedObjects[i]->Tree()) End(object);  // what a hook has put there since
      EndLeaving();                                                       // and what one has asked to go
    }
    // m_ended is read from the objects themselves, so the lists have to be cleared before anything
    // is deleted.
    std::erase_if(Transform::s_moved, [](SceneObject* object) { return object->m_ended; });
    for (auto* list : {&m_components, &m_steppers, &m_updaters, &m_lateUpdaters, &m_toStart})
      std::erase_if(*list, [](Component* component) { return component->m_ended; });
    for (Component* component : std::exchange(m_endedComponents, {})) delete component;
    for (SceneObject* object : std::exchange(m_endedObjects, {})) delete object;
  }
}
