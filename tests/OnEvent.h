#pragma once
#include <functional>

#include "game/events/GameEventManager.h"

class EventListener : public Component {
 public:
  std::function<void(GameEventData&)> then;
  void Heard(GameEventData& data) { then(data); }
};

// For as long as it lives, it does something whenever something happens:
//   OnEvent<GameEvent_ObjectDropped> onDrop([&](GameEventData&) { ++drops; });
template <class... Events> class OnEvent {
 public:
  explicit OnEvent(std::function<void(GameEventData&)> then) {
    m_listener->then = std::move(then);
    GameEventManager::AddEventListener<Events...>(&*m_listener, &EventListener::Heard);
  }
  OnEvent(const OnEvent&) = delete;
  ~OnEvent() {
    if (m_listener) DestroyNow(&m_listener->object());
  }

 private:
  Ref<EventListener> m_listener = NewObject("Listener")->Add<EventListener>();
};
