#pragma once
#include <algorithm>
#include <cstring>
#include <vector>

#include "engine/core/Component.h"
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
    (AddEventListener<Events>(owner, method), ...);
  }

  // Likewise, but only of the owner's own things: `own` is a list or a Ref of the owner's, as it reads when the event
  // comes. The method gets the thing, as what it can take, and the event too if it wants that:
  //   GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(dragObjects, this, &Cupboard::PickedUp);
  //   void Cupboard::PickedUp(DragObjectBase& picked);
  template <class... Events, class Own, class Owner, class Class, class Thing, class... Data>
  static void ListenToOwn(const Own& own, Owner* owner, void (Class::*method)(Thing&, Data...)) {
    const Listener listener(own, owner, method);
    owner->UntilDisabled([listener] { (Remove(s_listeners<Events>, listener), ...); });
    (Add(s_listeners<Events>, listener), ...);
  }

  // For any other time.
  template <class Event, class Owner, class Class>
  static void AddEventListener(Owner* owner, void (Class::*method)(GameEventData&)) {
    Add(s_listeners<Event>, Listener(owner, method));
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
  // Null when the event is about something else. Every list and every Ref can be looked through alike.
  template <class Thing, class Own> static Thing* OwnThing(const Own& own, const GameEventData& data) {
    auto* thing = data.LevelObject.template As<Thing>();
    if constexpr (requires { own.begin(); })
      return thing && std::find(own.begin(), own.end(), thing) != own.end() ? thing : nullptr;
    else return own == thing ? thing : nullptr;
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
    template <class Own, class Owner, class Class, class Thing, class... Data>
    Listener(const Own& own, Owner* owner, void (Class::*method)(Thing&, Data...))
        : owner(owner), m_self(static_cast<Class*>(owner)), m_own(&own) {
      Keep(method);
      m_call = [](const Listener& listener, GameEventData& data) {
        Thing* thing = OwnThing<Thing>(*static_cast<const Own*>(listener.m_own), data);
        if (!thing) return;
        auto call = listener.Kept<void (Class::*)(Thing&, Data...)>();
        if constexpr (sizeof...(Data)) (static_cast<Class*>(listener.m_self)->*call)(*thing, data);
        else (static_cast<Class*>(listener.m_self)->*call)(*thing);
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
