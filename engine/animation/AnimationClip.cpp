#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include "engine/content/ContentValue.h"
#include "engine/core/BoundEvent.h"
#include "engine/maths/Numbers.h"

const AnimationClip::Key& AnimationClip::Track::KeyAt(float time) const {
  auto next =
      std::upper_bound(keys.begin(), keys.end(), time, [](float time, const Key& key) { return time < key.time; });
  return next == keys.begin() ? keys.front() : next[-1];
}

Numbers AnimationClip::Track::At(float time) const {
  const Key& from = KeyAt(time);
  if (&from == &keys.back() || time <= from.time) return from.numbers;
  const Key& to = (&from)[1];
  float part = Eased(to.ease, (time - from.time) / (to.time - from.time));
  Numbers numbers;
  for (std::size_t i = 0; i < numbers.size(); ++i) numbers[i] = Lerp(from.numbers[i], to.numbers[i], part);
  return numbers;
}

float AnimationClip::PoseTime(double playhead) const {
  if (!loops || seconds <= 0) return static_cast<float>(std::clamp<double>(playhead, 0, seconds));
  return static_cast<float>(playhead - seconds * std::floor(playhead / seconds));
}

std::vector<const AnimationClip::Event*> AnimationClip::EventsBetween(double from, double to, bool withStart) const {
  std::vector<const Event*> passed;
  if (events.empty() || (from == to && !withStart)) return passed;
  double low = std::min(from, to), high = std::max(from, to);
  bool repeats = loops && seconds > 0;
  int firstRound = repeats ? static_cast<int>(std::floor(low / seconds)) : 0;
  int lastRound = repeats ? static_cast<int>(std::floor(high / seconds)) : 0;
  for (int round = firstRound; round <= lastRound; ++round)
    for (const Event& event : events) {
      double time = event.time + round * static_cast<double>(seconds);
      if (time == from ? withStart : time >= low && time <= high) passed.push_back(&event);
    }
  if (to < from) std::reverse(passed.begin(), passed.end());
  return passed;
}

static void ReadKeyValue(const ContentValue& from, const AnimatedValue& what, AnimationClip::Key& key) {
  if (what.count == 1) return Read(from, key.numbers[0]);
  std::shared_ptr<void> value = what.type->make();
  what.type->read(from, value.get());
  if (what.count) std::copy_n(static_cast<const float*>(value.get()), what.count, key.numbers.begin());
  else key.other = value;
}

// Keys and events alike: a time, which rises, then what happens at it, then perhaps a third thing.
static bool ReadTime(const ContentValue& from, const char* form, float before, float& time) {
  const Json::Value& json = from.json;
  if (!json.isArray() || json.size() < 2 || json.size() > 3 || !json[0].isNumeric()) return from.Expected(form), false;
  time = json[0].asFloat();
  if (time >= before && time >= 0) return true;
  from.Wrong("the time has to rise");
  return false;
}

static void ReadTrack(const ContentValue& from, Ease ease, AnimationClip& clip) {
  AnimationClip::Track track;
  if (!ReadTitle(from, track.what)) return;
  bool isList = from.json.isArray() && !from.json.empty() && from.json[0].isArray();
  if (!isList) ReadKeyValue(from, track.what, track.keys.emplace_back());
  for (Json::ArrayIndex i = 0; isList && i < from.json.size(); ++i) {
    const Json::Value& json = from.json[i];
    ContentValue item{from.file, json, from.above, from.title + "[" + std::to_string(i) + "]"};
    AnimationClip::Key key{0, ease};
    if (!ReadTime(item, "[time, value] or [time, value, ease]", i ? track.keys.back().time : 0, key.time)) return;
    ReadKeyValue({from.file, json[1], from.above, item.title}, track.what, key);
    if (json.size() == 3) Read({from.file, json[2], from.above, item.title}, key.ease);
    track.keys.push_back(std::move(key));
  }
  clip.seconds = std::max(clip.seconds, track.keys.back().time);
  clip.tracks.push_back(std::move(track));
}

static void ReadEvent(const ContentValue& from, void* into) {
  AnimationClip& clip = *static_cast<AnimationClip*>(into);
  AnimationClip::Event event{.source = from.Source()};
  float before = clip.events.empty() ? 0 : clip.events.back().time;
  if (!ReadTime(from, "[time, operation] or [time, operation, argument]", before, event.time)) return;
  Read({from.file, from.json[1], from.above, from.title}, event.operation);
  if (from.json.size() == 3) Read({from.file, from.json[2], from.above, from.title}, event.argument);
  clip.seconds = std::max(clip.seconds, event.time);
  clip.events.push_back(std::move(event));
}

void Read(const ContentValue& from, AnimationClip& clip) {
  if (!from.json.isObject()) return from.Expected("{ \"keys\": { ... } }");
  Ease ease = Ease::InOutSine;
  if (from.json.isMember("ease")) Read({from.file, from.json["ease"], &from, "ease"}, ease);
  for (const ContentValue& value : from.Members()) {
    const std::string& name = value.title;
    if (name == "ease") continue;  // the keys needed it first
    else if (name == "loop") Read(value, clip.loops);
    else if (name == "events") ReadItems(value, &clip, ReadEvent);
    else if (name == "keys" && !value.json.isObject()) value.Expected("{ \"at\": [[0, [0, 0]], [1, [0, 2]]] }");
    else if (name == "keys")
      for (const ContentValue& keys : value.Members()) ReadTrack({from.file, keys.json, &from, keys.title}, ease, clip);
    else if (name != "seconds") value.UnknownKey("key", {"keys", "events", "loop", "ease", "seconds"});
  }
  if (from.json.isMember("seconds")) Read({from.file, from.json["seconds"], &from, "seconds"}, clip.seconds);
}
