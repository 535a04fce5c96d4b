#pragma once
#include <vector>

#include "engine/core/Ref.h"

class LevelInterface;
class ContentValue;
using LevelList = std::vector<Ref<LevelInterface>>;

// As a setting, a level is named by its entry's template, "levels/pencils", or in a catalogue, "campaign/Pencils".
void Read(const ContentValue& from, Ref<LevelInterface>& level);

// Several of them are a list of such names, or the name of a catalogue: one template with all entries below it, in the
// order of play. A LevelInterface of its own says what holds for all of them: their colour, and the index of the first.
// Any further catalogue needs that, beyond the campaign's: an index belongs to one level of the whole game. Saved days
// hold it, so whatever can be a day writes its own, for good.
void Read(const ContentValue& from, LevelList& levels);
