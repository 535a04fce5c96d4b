#pragma once
#include <map>

#include "engine/core/Settings.h"

class Animator;

// Something that happens whenever an animator enters a state that carries it. One object serves all animators:
//   class DisableOnEnter : public StateBehaviour {
//    public:
//     RECORD()                                                          // names the fields that content can set
//     void Entered(Animator& animator, float seconds) const override;   // seconds: the state's length
//   };
//   REGISTER_STATE_BEHAVIOUR(DisableOnEnter)
class StateBehaviour {
 public:
  virtual ~StateBehaviour() = default;
  virtual void Entered(Animator& animator, float seconds) const = 0;

  using Maker = std::shared_ptr<const StateBehaviour> (*)(const ContentValue& fields);
  static std::map<std::string, Maker>& Makers();
};

template <class Behaviour> std::shared_ptr<const StateBehaviour> MakeStateBehaviour(const ContentValue& fields) {
  auto made = std::make_shared<Behaviour>();
  Read(fields, *made);
  return made;
}

#define REGISTER_STATE_BEHAVIOUR(Class)                    \
  [[maybe_unused]] static const bool s_registered##Class = \
      StateBehaviour::Makers().emplace(#Class, &MakeStateBehaviour<Class>).second;
