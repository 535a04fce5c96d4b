#include "engine/physics/BodyConstraints.h"

#include "engine/content/ContentValue.h"
#include "engine/core/FieldTypes.h"

void Read(const ContentValue& from, BodyConstraints& constraints) {
  static constexpr std::string_view names[] = {"FreezeX", "FreezeY", "FreezeRotation"};
  if (!from.json.isArray()) return from.Expected("a list such as [\"FreezeX\", \"FreezeRotation\"]");
  constraints = 0;
  for (const Json::Value& json : from.json) {
    int bit = ReadName({from.file, json, from.above, from.title}, "constraint", names, -1);
    if (bit >= 0) constraints.bits |= 1 << bit;
  }
}
