#pragma once
#include <functional>

#include "engine/core/ComponentClass.h"
#include "engine/core/Routine.h"

class SceneObject;
class Collider;
struct Contact;

// A piece of behaviour on a scene object. Derived classes override the hooks they need. Only the most derived one is
// called: it calls its base's, or says (replaces) behind its declaration. Whoever forgets that is told by the build.
class Component : public Object {
 public:
  SceneObject& object() const { return *m_object; }
  const ComponentClass& Class() const { return *m_class; }
  std::string Title() const;  // for messages: Drawer "Top"

  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);                // runs Enabled or Disabled at once
  bool IsRunning() const { return m_running; }  // enabled, on an object that is active in the scene

  // For what an Enabled hook begins and is to end with it, such as listening: called once, right before Disabled.
  // Anywhere else it would begin twice or never end, and throws.
  void UntilDisabled(std::function<void()> end);

  bool Call(std::string_view operation, const Argument& argument = {});  // one of the OPERATIONS

  using SettingsBase = Component;
  using OperationsBase = Component;
  template <class Self> static FieldList ListFields() { return {}; }
  template <class Self> static OperationList ListOperations() { return {}; }
  static constexpr int startOrder = 0;  // lower ones get Started earlier; a class may declare its own

  // Notices to all that run, by World::Tell.
  virtual void FocusChanged(bool) {}
  virtual void Suspended(bool) {}
  virtual void Quitting() {}
  virtual void LanguageChanged() {}  // whoever shows texts also looks when it is Enabled

  virtual void SettingsAnimated() {}  // a clip has written some; for whoever keeps what it has made of them

 protected:
  virtual void Created() {}      // once, inside the call that makes it; at the first activation if made inactive
  virtual void Enabled() {}      // at once, each time it begins to run
  virtual void Started() {}      // once, before its first step or update, never inside the call that made it
  virtual void PhysicsStep() {}  // before each step of physics
  virtual void Update() {}       // every frame
  virtual void LateUpdate() {}   // every frame, after all updates, routines, tweens and animators
  virtual void Disabled() {}     // at once, each time it ceases to run
  virtual void Destroyed() {}    // once, only after Created

  virtual void ContactBegin(const Contact&) {}
  virtual void ContactEnd(const Contact&) {}
  virtual void TriggerBegin(Collider&) {}
  virtual void TriggerEnd(Collider&) {}

  virtual void ParentChanged() {}  // of the object or of one above it
  virtual void LayerChanged() {}   // of the object

 private:
  friend class SceneObject;
  friend class World;
  friend class Contacts;
  friend class TreeCopier;
  template <class Class> friend struct HookFinder;

  void Wake();
  void Sleep();
  bool End();  // false when it has ended already

  SceneObject* m_object = nullptr;
  const ComponentClass* m_class = nullptr;
  bool m_enabled = true, m_created = false, m_running = false, m_started = false;
  bool m_ended = false, m_isEnabling = false;
  std::vector<std::function<void()>> m_untilDisabled;
};
