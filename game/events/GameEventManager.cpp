#include "game/events/GameEventManager.h"

#include <algorithm>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/World.h"

std::vector<GameEventManager::PendingEvent> GameEventManager::s_pendingEvents;

static bool IsPaused() { return TheClock.scale == 0; }

std::vector<GameEventManager::Listener>& GameEventManager::Changeable(Listeners& listeners) {
  if (!listeners) listeners = std::make_shared<std::vector<Listener>>();
  else if (listeners.use_count() > 1) listeners = std::make_shared<std::vector<Listener>>(*listeners);
  return *listeners;
}

void GameEventManager::Add(Listeners& listeners, const Listener& listener) {
  std::vector<Listener>& list = Changeable(listeners);
  if (list.size() == list.capacity()) std::erase_if(list, [](const Listener& old) { return !old.owner; });
  list.push_back(listener);
}

void GameEventManager::Remove(Listeners& listeners, const Listener& listener) {
  if (!listeners) return;
  std::vector<Listener>& list = Changeable(listeners);
  auto last = std::find_if(list.rbegin(), list.rend(), [&](const Listener& other) { return other.IsSameAs(listener); });
  if (last != list.rend()) list.erase(std::next(last).base());
}

void GameEventManager::Raise(const Listeners& listeners, bool waitsWhilePaused, GameEventData data) {
  if (!listeners) return;  // dropped, also while paused
  if (waitsWhilePaused && IsPaused()) s_pendingEvents.push_back({&listeners, std::move(data)});
  else Deliver(listeners, data);
}

void GameEventManager::TryDispatchPendingEvents() {
  if (s_pendingEvents.empty() || IsPaused()) return;
  std::vector<PendingEvent> events = std::exchange(s_pendingEvents, {});
  auto next = events.begin();
  for (; next != events.end() && !IsPaused(); ++next)
    if (next->data.ObjectController) Deliver(*next->listeners, next->data);
  s_pendingEvents.insert(s_pendingEvents.begin(), next, events.end());
}

void GameEventManager::Deliver(Listeners listeners, GameEventData& data) {
  for (const Listener& listener : *listeners)
    if (listener.owner) World::Guard(listener.owner, "an event", [&] { listener(data); });
}
