#pragma once
#include <functional>

#include "engine/core/SceneObject.h"
#include "engine/core/Single.h"

// The running game: what is in the scene, and the order of a frame.
class World : public Single<World> {
 public:
  World();
  ~World();

  void Frame(float seconds);  // of real time

  template <class T> T* Find(Inactive i = Inactive::LeftOut) { return m_scene.GetInChildren<T>(i); }
  template <class T> std::vector<T*> FindAll(Inactive i = Inactive::LeftOut) { return AllOn<T>(m_scene.Tree(i)); }
  // Of what a scene has only one, remembered until it goes. Null while there is none.
  template <class T> static T* TheOne() {
    static Ref<T> found;
    if (!found && Exists()) found = Get().Find<T>();
    return found;
  }
  SceneObject* FindObject(std::string_view name);
  SceneObject& Scene() { return m_scene; }  // above everything that is in the scene
  SceneObject& Shelf() { return m_shelf; }  // above the templates: nothing here ever gets a hook

  // At the frame's end everything goes but what is kept, and `load` fills the scene anew.
  void ChangeScene(std::string name, std::function<void()> load);
  void KeepThroughScenes(SceneObject& topmost) { m_kept.push_back(&topmost); }
  const std::string& SceneName() const { return m_sceneName; }

  // Tells all running components: Tell(&Component::FocusChanged, false).
  template <class... Value> void Tell(void (Component::*notice)(Value...), Value... value) {
    for (std::size_t i = 0, count = m_components.size(); i < count; ++i)
      if (m_components[i]->m_running) Guard(m_components[i], "a notice", [&] { (m_components[i]->*notice)(value...); });
  }

  // The other parts of the engine take their turns here.
  std::function<void()> sound, input, physics, animators, layout, drawing;

  // What goes wrong in game code is logged with its place, and the game goes on.
  template <class Code> static void Guard(const Component* component, const char* where, Code code) {
    try {
      code();
    } catch (const std::exception& error) { LogFailure(component, where, error); }
  }
  static void LogFailure(const Component* component, const char* where, const std::exception& error);

 private:
  friend class Component;
  friend class SceneObject;
  friend SceneObject* NewObject(std::string name, SceneObject* parent);
  friend SceneObject* Instantiate(const SceneObject& original, SceneObject* parent);
  friend SceneObject* InstantiateAt(const SceneObject& original, Vec3 at, float rotation, SceneObject* parent);
  friend void DestroyAtFrameEnd(SceneObject* object);
  friend void DestroyAtFrameEnd(Component* component);
  friend void DestroyNow(SceneObject* object);
  friend void DestroyNow(Component* component);

  SceneObject* Make(std::string name, SceneObject* parent);
  SceneObject* Copy(const SceneObject& original, SceneObject* parent, const Vec3* at = nullptr, float rotation = 0);
  void Leave(SceneObject* object);
  void Leave(Component* component);
  void End(SceneObject* object);
  void End(Component* component);

  void BeginNextScene();
  void StartPending();
  void StepPhysics();
  template <void (Component::*hook)()> void RunAll(std::vector<Component*>& components, const char* name);
  void EndLeaving();
  void FreeEnded();

  SceneObject m_scene, m_shelf;
  SceneObject m_lastFrame;  // what was asked to go: no longer in the scene, but running until the frame's end
  std::vector<Component*> m_components, m_steppers, m_updaters, m_lateUpdaters;  // in the order of their creation
  std::vector<Component*> m_toStart;
  std::vector<Ref<SceneObject>> m_leavingObjects;
  std::vector<Ref<Component>> m_leavingComponents;
  std::vector<SceneObject*> m_endedObjects;  // only their memory is left
  std::vector<Component*> m_endedComponents;
  std::string m_sceneName, m_nextSceneName;
  std::function<void()> m_loadNextScene;
  std::vector<Ref<SceneObject>> m_kept;
  float m_untilStep = 0;
};
