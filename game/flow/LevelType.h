#pragma once
#include "engine/core/Settings.h"

ENUM(LevelType, Puzzle, Chapter)  // Chapter: a card between levels, which completes by itself
