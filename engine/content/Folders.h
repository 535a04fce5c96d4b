#pragma once

// Where this build finds what the game is given.
extern const char CONTENT[];
extern const char PICTURES[];  // as drawn from those in the content folder
