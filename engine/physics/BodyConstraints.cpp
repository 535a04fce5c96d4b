#include "engine/physics/BodyConstraints.h"

#include "engine/core/FieldTypes.h"

void Read(const ContentValue& from, BodyConstraints& constraints) {
  static constexpr std::string_view names[] = {"FreezeX", "FreezeY", "FreezeRotation"};
  constraints.bits = static_cast<int>(ReadNames(from, "constraint", names, static_cast<unsigned>(constraints.bits),
                                                "a list such as [\"FreezeX\", \"FreezeRotation\"]"));
}
