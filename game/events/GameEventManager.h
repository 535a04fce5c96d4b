#pragma once
#include <algorithm>
#include <cstring>
#include <vector>

#include "engine/core/SceneObject.h"
#include "game/events/GameEvents.h"

// Tells whoever listens what has happened in the game. A listener is a component and its method:
//   void Drawer::Enabled() {
//     GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &Drawer::ObjectPlaced);
//   }
//   GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = this});
// Events are delivered in the order of adding, inside the raising call, nested. A listener that is added or removed
// during a delivery counts from the next one; it is dropped with its component.
class GameEventManager {
 public:
  // From an Enabled hook until the component is disabled. One method may hear several events.
  template <class... Events, class Owner, class Class>
  static void ListenWhileEnabled(Owner* owner, void (Class::*method)(GameEventData&)) {
    owner->UntilDisabled([=] { (RemoveEventListener<Events>(owner, method), ...); });
    AddEventListener<Events...>(owner, method);
  }

  // Likewise, but only when the event is about one of the owner's own things. `own` is a field of the owner, a list or
  // a Ref, as it reads when the event comes. The method gets the thing as the class that it asks for, and the event too
  // if it wants that:
  //   GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(plates, this, &Cupboard::PickedUp);
  //   void Cupboard::PickedUp(DragObject& plate);
  template <class... Events, class Own, class Owner, class Class, class Thing, class... Data>
  static void ListenToOwn(Own& own, Owner* owner, void (Class::*method)(Thing&, Data...)) {
    owner->UntilDisabled([=, &own] { (Remove(s_listeners<Events>, Listener(Events(), own, owner, method)), ...); });
    AddEventListener<Events...>(own, owner, method);
  }
  // Without `own`: about what the owner is part of, such as the thing on its own object, or the level around it:
  //   GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &Clock::LevelLeaves);
  //   void Clock::LevelLeaves(LevelInterface&);
  // With an object, such as its own: about a thing on that very object, and not about what that is part of:
  //   GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(object(), this, &Puddle::PutDown);
  template <class... Events, class Owner, class Class, class Thing, class... Data>
  static void ListenToOwn(Owner* owner, void (Class::*method)(Thing&, Data...)) {
    ListenToOwn<Events...>(*owner, owner, method);
  }

  // About the owner itself, which is a level object or whatever else the event tells of:
  //   GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &Knob::Clicked);
  //   void Knob::Clicked();  // or with GameEventData&
  template <class... Events, class Owner, class Class, class... Data>
  static void ListenToItself(Owner* owner, void (Class::*method)(Data...)) {
    owner->UntilDisabled([=] { (Remove(s_listeners<Events>, Listener(Events(), owner, method)), ...); });
    (Add(s_listeners<Events>, Listener(Events(), owner, method)), ...);
  }

  // For any other time, until it is taken back or the component has gone. With `own` as above.
  template <class... Events, class Owner, class Class>
  static void AddEventListener(Owner* owner, void (Class::*method)(GameEventData&)) {
    (Add(s_listeners<Events>, Listener(owner, method)), ...);
  }
  template <class... Events, class Own, class Owner, class Class, class Thing, class... Data>
  static void AddEventListener(Own& own, Owner* owner, void (Class::*method)(Thing&, Data...)) {
    (Add(s_listeners<Events>, Listener(Events(), own, owner, method)), ...);
  }
  // Takes back the last adding of the same component and method.
  template <class Event, class Owner, class Class>
  static void RemoveEventListener(Owner* owner, void (Class::*method)(GameEventData&)) {
    Remove(s_listeners<Event>, Listener(owner, method));
  }
  template <class Event> static void AddGameEvent(GameEventData data = {}) {
    Raise(s_listeners<Event>, Event::waitsWhilePaused, std::move(data));
  }

  // Delivers what was held back, once the pause has ended and unless the controller that reported it has gone.
  static void TryDispatchPendingEvents();

 private:
  // Null when the event is about something else, as most are: comparing comes first, since it costs less than a cast.
  template <class Thing, class Own, class Subject> static Thing* OwnThing(const Own& own, const Ref<Subject>& subject) {
    Subject* about = subject;
    if (!about) return nullptr;
    if constexpr (std::is_same_v<Own, SceneObject>) {
      return &about->object() == &own ? subject.template As<Thing>() : nullptr;
    } else if constexpr (requires { own.object(); }) {  // what it is part of
      return own.object().IsIn(about->object()) ? subject.template As<Thing>() : nullptr;
    } else if constexpr (requires { own.begin(); }) {
      auto found = std::find(own.begin(), own.end(), about);
      return found == own.end() ? nullptr : found->template As<Thing>();
    } else {
      return own == about ? own.template As<Thing>() : nullptr;
    }
  }

  class Listener {
   public:
    template <class Owner, class Class>
    Listener(Owner* owner, void (Class::*method)(GameEventData&)) : owner(owner), m_self(static_cast<Class*>(owner)) {
      Keep(method);
      m_call = [](const Listener& listener, GameEventData& data) {
        (static_cast<Class*>(listener.m_self)->*listener.Kept<void (Class::*)(GameEventData&)>())(data);
      };
    }
    template <class Event, class Own, class Owner, class Class, class Thing, class... Data>
    Listener(Event, const Own& own, Owner* owner, void (Class::*method)(Thing&, Data...))
        : owner(owner), m_self(static_cast<Class*>(owner)), m_own(&own) {
      Keep(method);
      m_call = [](const Listener& listener, GameEventData& data) {
        Thing* thing = OwnThing<Thing>(*static_cast<const Own*>(listener.m_own), data.*Event::subject);
        if (!thing) return;
        auto call = listener.Kept<void (Class::*)(Thing&, Data...)>();
        if constexpr (sizeof...(Data)) (static_cast<Class*>(listener.m_self)->*call)(*thing, data);
        else (static_cast<Class*>(listener.m_self)->*call)(*thing);
      };
    }
    template <class Event, class Owner, class Class, class... Data>
    Listener(Event, Owner* owner, void (Class::*method)(Data...)) : owner(owner), m_self(static_cast<Class*>(owner)) {
      Keep(method);
      m_call = [](const Listener& listener, GameEventData& data) {
        auto* self = static_cast<Class*>(listener.m_self);
        if (data.*Event::subject != self) return;
        auto call = listener.Kept<void (Class::*)(Data...)>();
        if constexpr (sizeof...(Data)) (self->*call)(data);
        else (self->*call)();
      };
    }
    bool IsSameAs(const Listener& other) const {
      return m_self == other.m_self && m_own == other.m_own && m_call == other.m_call &&
             std::memcmp(m_method, other.m_method, sizeof m_method) == 0;
    }
    void operator()(GameEventData& data) const { m_call(*this, data); }

    Ref<Component> owner;

   private:
    template <class Method> void Keep(Method method) {
      static_assert(sizeof method == sizeof m_method);
      std::memcpy(m_method, &method, sizeof method);
    }
    template <class Method> Method Kept() const {
      Method method;
      std::memcpy(&method, m_method, sizeof method);
      return method;
    }

    void* m_self;
    const void* m_own = nullptr;
    unsigned char m_method[sizeof(void(Component::*)())];  // methods of any class, to compare and to call
    void (*m_call)(const Listener&, GameEventData&);
  };

  // None until somebody listens for the first time. A running delivery keeps the list that it began with.
  using Listeners = std::shared_ptr<std::vector<Listener>>;
  template <class Event> static inline Listeners s_listeners;

  struct PendingEvent {
    const Listeners* listeners;
    GameEventData data;
  };
  static std::vector<PendingEvent> s_pendingEvents;

  static std::vector<Listener>& Changeable(Listeners& listeners);
  static void Add(Listeners& listeners, const Listener& listener);
  static void Remove(Listeners& listeners, const Listener& listener);
  static void Raise(const Listeners& listeners, bool waitsWhilePaused, GameEventData data);
  static void Deliver(Listeners listeners, GameEventData& data);
};
