#include "engine/animation/AnimatorController.h"

#include <algorithm>
#include <sstream>

#include "engine/animation/StateBehaviour.h"
#include "engine/content/ContentValue.h"

std::map<std::string, StateBehaviour::Maker>& StateBehaviour::Makers() {
  static std::map<std::string, Maker> makers;
  return makers;
}

int AnimatorController::FindState(std::string_view wanted) const {
  auto found = std::find_if(states.begin(), states.end(), [&](const State& state) { return state.name == wanted; });
  return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

int AnimatorController::FindParameter(std::string_view wanted, bool isTrigger) const {
  for (std::size_t i = 0; i < parameters.size(); ++i)
    if (parameters[i].isTrigger == isTrigger && parameters[i].name == wanted) return static_cast<int>(i);
  return -1;
}

namespace {
class ControllerReader {
 public:
  ControllerReader(const ContentValue& top, AnimatorController& controller) : m_top(top), m_controller(controller) {}

  void Read() {
    for (const ContentValue& value : m_top.Members()) {
      if (value.title == "parameters") ReadParameters(value);
      else if (value.title != "states") value.UnknownKey("key", {"parameters", "states"});
    }
    ContentValue states{m_top.file, m_top.json["states"], &m_top, "states"};
    if (!states.json.isObject()) return states.Expected("{ \"Idle\": { ... } }");
    for (const ContentValue& state : states.Members()) m_controller.states.emplace_back().name = state.title;
    std::size_t next = 0;
    for (const ContentValue& state : states.Members())
      ReadState({m_top.file, state.json, &m_top, state.title}, m_controller.states[next++]);
  }

 private:
  using State = AnimatorController::State;

  void ReadParameters(const ContentValue& from) {
    if (!from.json.isObject()) return from.Expected("{ \"Speed\": 1 }");
    for (const ContentValue& value : from.Members()) {
      float start = 0;
      if (value.json.isBool()) start = value.json.asBool();
      else ::Read(value, start);
      m_controller.parameters.push_back({value.title, start});
    }
  }

  void ReadState(const ContentValue& from, State& state) {
    if (from.json.isObject()) {
      for (const ContentValue& value : from.Members()) ReadMember(value, state);
    } else if (!from.json.isNull()) {
      ReadClip(from, state);
    }
    if (state.trigger < 0 && state.when.empty()) state.trigger = Trigger(state.name);
  }

  void ReadMember(const ContentValue& from, State& state) {
    const std::string& key = from.title;
    if (key == "clip") ReadClip(from, state);
    else if (key == "speed" && from.json.isString()) state.speedParameter = Parameter(from);
    else if (key == "speed") ::Read(from, state.speed);
    else if (key == "time") state.timeParameter = Parameter(from);
    else if (key == "on")
      state.trigger =
          from.json.isString() ? Trigger(from.json.asString()) : (from.Expected("the name of a trigger"), -1);
    else if (key == "when") ReadConditions(from, state);
    else if (key == "from") ReadFrom(from, state);
    else if (key == "blend") ::Read(from, state.blend);
    else if (key == "then") state.then = StateNamed(from);
    else if (key == "behaviours") ReadBehaviours(from, state);
    else from.UnknownKey("key", {"clip", "speed", "time", "on", "when", "from", "blend", "then", "behaviours"});
  }

  // Written in place, a clip is called like its state.
  void ReadClip(const ContentValue& from, State& state) {
    if (!from.json.isObject()) return ::Read(from, state.clip);
    auto clip = std::make_shared<AnimationClip>();
    clip->name = state.name;
    ::Read(from, *clip);
    state.clip = clip;
  }

  void ReadConditions(const ContentValue& from, State& state) {
    if (!from.json.isObject()) return from.Expected("{ \"a parameter\": its value }");
    for (const ContentValue& value : from.Members()) {
      AnimatorController::Condition condition{m_controller.FindParameter(value.title), '=', 0};
      if (condition.parameter < 0) value.UnknownKey("parameter", ParameterNames());
      else if (!ReadComparison(value.json, condition)) value.Expected("a value, \">2\" or \"<2\"");
      else state.when.push_back(condition);
    }
  }

  static bool ReadComparison(const Json::Value& json, AnimatorController::Condition& condition) {
    if (json.isBool()) return condition.value = json.asBool(), true;
    if (json.isNumeric()) return condition.value = json.asFloat(), true;
    std::istringstream text(json.isString() ? json.asString() : "");
    text >> condition.comparison >> condition.value;
    return text && text.eof() && (condition.comparison == '<' || condition.comparison == '>');
  }

  void ReadFrom(const ContentValue& from, State& state) {
    if (from.json.isString()) return state.from.push_back(StateNamed(from));
    if (!from.json.isArray()) return from.Expected("a state or a list of them");
    for (const Json::Value& json : from.json) state.from.push_back(StateNamed({m_top.file, json, from.above, "from"}));
  }

  void ReadBehaviours(const ContentValue& from, State& state) {
    if (!from.json.isObject()) return from.Expected("{ \"a behaviour\": { ... } }");
    for (const ContentValue& fields : from.Members()) {
      std::vector<std::string> names;
      for (auto& [known, maker] : StateBehaviour::Makers()) names.push_back(known);
      auto maker = StateBehaviour::Makers().find(fields.title);
      if (maker == StateBehaviour::Makers().end()) fields.UnknownKey("behaviour", names);
      else state.behaviours.push_back(maker->second(fields));
    }
  }

  int StateNamed(const ContentValue& from) {
    if (!from.json.isString()) return from.Expected("the name of a state"), -1;
    int found = m_controller.FindState(from.json.asString());
    std::vector<std::string> names;
    for (const State& state : m_controller.states) names.push_back(state.name);
    if (found < 0) from.UnknownName("state", names);
    return found;
  }

  int Parameter(const ContentValue& from) {
    if (!from.json.isString()) return from.Expected("the name of a parameter"), -1;
    int found = m_controller.FindParameter(from.json.asString());
    if (found < 0) from.UnknownName("parameter", ParameterNames());
    return found;
  }

  std::vector<std::string> ParameterNames() const {
    std::vector<std::string> names;
    for (const AnimatorController::Parameter& parameter : m_controller.parameters)
      if (!parameter.isTrigger) names.push_back(parameter.name);
    return names;
  }

  int Trigger(const std::string& name) {
    int known = m_controller.FindParameter(name, true);
    if (known >= 0) return known;
    m_controller.parameters.push_back({name, 0, true});
    return static_cast<int>(m_controller.parameters.size()) - 1;
  }

  const ContentValue& m_top;
  AnimatorController& m_controller;
};
}  // namespace

void Read(const ContentValue& from, AnimatorController& controller) {
  if (!from.json.isObject()) return from.Expected("{ \"states\": { ... } }");
  if (from.json.isMember("states")) return ControllerReader(from, controller).Read();
  controller.parameters = {{controller.name, 0, true}};
  AnimatorController::State& only = controller.states.emplace_back();
  only.name = controller.name;
  only.trigger = 0;
  only.clip = AssetLibrary<AnimationClip>::GetFrom(from.file.name, controller.name);
}
