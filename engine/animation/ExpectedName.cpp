#include "engine/animation/ExpectedName.h"

#include <algorithm>
#include <fstream>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"

static std::vector<std::string> NamesIn(const AnimatorController& animation) {
  std::vector<std::string> names;
  for (const AnimatorController::State& state : animation.states) names.push_back(state.name);
  for (const AnimatorController::Parameter& parameter : animation.parameters)
    if (parameter.isTrigger && animation.FindState(parameter.name) < 0) names.push_back(parameter.name);
  return names;
}

// Where a name stands in the animation's file: animations/bell.json:4. What code has made has none.
static std::string PlaceOf(const std::string& name, const AnimatorController& animation) {
  using Library = AssetLibrary<AnimatorController>;
  if (Content::Exists())
    for (const std::string& asset : Library::Names())
      if (WithoutFolder(asset) == animation.name && Library::Get(asset).get() == &animation) {
        std::ifstream file(Library::PathOf(asset));
        int number = 1;
        for (std::string line; std::getline(file, line) && line.find("\"" + name + "\"") == line.npos;) ++number;
        return Library::FileOf(asset) + ":" + std::to_string(number);
      }
  return "the animation \"" + animation.name + "\"";
}

static void TellMissing(const AnimatorController& animation, const std::string& name, const Component& by) {
  const std::vector<std::string> names = NamesIn(animation);
  LogError(by.Title() + ": in " + PlaceOf(NearestName(name, names), animation) + ": " +
           NotKnown("state or trigger", name, names));
}

void ExpectName(const Animator* animator, const std::string& name, const Component& by) {
  if (!animator || !animator->controller) return;
  const AnimatorController& animation = *animator->controller;
  if (animation.FindState(name) < 0 && animation.FindParameter(name, true) < 0) TellMissing(animation, name, by);
}

void ExpectTrigger(const Animator* animator, const std::string& name, const Component& by) {
  if (animator && animator->controller && animator->controller->FindParameter(name, true) < 0)
    TellMissing(*animator->controller, name, by);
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
