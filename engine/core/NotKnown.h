#pragma once
#include <string>
#include <vector>

// For messages: no sound "clnk"; did you mean "clink"? The hint is left out when no name is near.
// What is known and yet can't be had is broken.
std::string NotKnown(const char* kind, const std::string& name, const std::vector<std::string>& known);
// The one with the fewest letters to change, or the same name on another path; empty when none is near.
std::string NearestName(const std::string& name, const std::vector<std::string>& names);
