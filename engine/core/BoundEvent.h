#pragma once
#include "engine/core/Callback.h"

// One operation that content has bound to an event: { "on": "Drawer/Top", "call": "SetOpen", "with": 0.5 }. Without
// "with" the operation gets what the event itself reports, such as a slider's value.
struct BoundCall {
  Ref<Component> target;
  std::string operation;
  Argument argument;  // may be none
};
void Read(const ContentValue& from, Argument& argument);
void Read(const ContentValue& from, BoundCall& call);
inline void MakeOwn(BoundCall& call, const Copies& copies) {
  MakeOwn(call.target, copies);
  if (Ref<Object>* object = call.argument.AsObject()) MakeOwn(*object, copies);
}

// Something that a component reports, such as a button's click. Content lists the operations to call, code adds its own
// listeners:  button->clicked.Add({this, &Menu::Close});
template <class... Values> class BoundEvent {
 public:
  std::vector<BoundCall> bound;  // from content, called first
  int BoundCount() const { return static_cast<int>(bound.size()); }

  void Add(Callback<Values...> listener) { m_listeners.push_back(std::move(listener)); }
  void Clear() { m_listeners.clear(); }  // content's own stay

  void operator()(Values... values) const {
    for (const BoundCall& call : std::vector(bound)) {
      if (!call.target) continue;
      if (call.argument.IsGiven()) call.target->Call(call.operation, call.argument);
      else call.target->Call(call.operation, Argument(values...));
    }
    for (const Callback<Values...>& listener : std::vector(m_listeners)) listener(values...);
  }

 private:
  std::vector<Callback<Values...>> m_listeners;
};
template <class... Values> void Read(const ContentValue& from, BoundEvent<Values...>& event) {
  Read(from, event.bound);
}
template <class... Values> void MakeOwn(BoundEvent<Values...>& event, const Copies& copies) {
  event.Clear();  // whose they were: the copy has its own
  MakeOwn(event.bound, copies);
}
