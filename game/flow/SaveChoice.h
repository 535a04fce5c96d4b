#pragma once
#include "engine/maths/DateTime.h"

struct SaveData;

// What counts where there are two saves, the device's own and the cloud's.
namespace SaveChoice {

DateTime SavedAt(const SaveData& save);
bool CloudGoesFirst(const SaveData& cloud, const SaveData& local);  // it has more days, or as many and is newer
// Nothing is lost when `other` takes its place: it is a later copy of the same game, with every solution and day.
bool IsCoveredBy(const SaveData& save, const SaveData& other);

}  // namespace SaveChoice
