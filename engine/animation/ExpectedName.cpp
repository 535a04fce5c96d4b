#include "engine/animation/ExpectedName.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"

static std::vector<std::string> NamesIn(const AnimatorController& animation) {
  std::vector<std::string> names;
  for (const AnimatorController::State& state : animation.states) names.push_back(state.name);
  for (const AnimatorController::Parameter& parameter : animation.parameters)
    if (parameter.isTrigger && animation.FindState(parameter.name) < 0) names.push_back(parameter.name);
  return names;
}

void ExpectName(const Animator* animator, const std::string& name, const Component& by) {
  if (!animator || !animator->controller) return;
  const AnimatorController& animation = *animator->controller;
  if (animation.FindState(name) < 0 && animation.FindParameter(name, true) < 0)
    LogError(by.Title() + ": in the animation \"" + animation.name +
             "\": " + NotKnown("state or trigger", name, NamesIn(animation)));
}

// One letter is another one, is missing, or is too much.
static bool IsSlipOf(std::string_view name, std::string_view written) {
  const std::size_t shorter = std::min(name.size(), written.size()), longer = std::max(name.size(), written.size());
  std::size_t begins = 0, ends = 0;  // alike
  while (begins < shorter && name[begins] == written[begins]) ++begins;
  while (ends < shorter - begins && name[name.size() - 1 - ends] == written[written.size() - 1 - ends]) ++ends;
  return begins + ends + 1 == longer;
}

void ExpectNoSlipOf(const Animator* animator, const std::string& name, const Component& by) {
  if (!animator || !animator->controller) return;
  const std::vector<std::string> names = NamesIn(*animator->controller);
  const bool isThere = std::ranges::find(names, name) != names.end();
  if (!isThere && std::ranges::any_of(names, [&](const std::string& other) { return IsSlipOf(name, other); }))
    ExpectName(animator, name, by);
}
