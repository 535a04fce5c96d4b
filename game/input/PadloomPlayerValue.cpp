#include "game/input/PadloomPlayerValue.h"

#include <iterator>

// In the order of PadloomValue.
static constexpr const char* kAxisNames[] = {"Select Next Object",
                                             "Select Prev Object",
                                             "Move Above",
                                             "Move Below",
                                             "Move Right",
                                             "Move Left",
                                             "Move Horizontal",
                                             "Move Vertical",
                                             "Zoom",
                                             "Select Above",
                                             "Select Below",
                                             "Select Right",
                                             "Select Left",
                                             "Quick Select Horizontal",
                                             "Quick Select Vertical",
                                             "DpadH",
                                             "DpadV"};

float PadloomPlayerValue::Custom(PadloomValue value, PadloomPlayer::ValueQuery query) {
  auto index = static_cast<std::size_t>(value);
  return index < std::size(kAxisNames) ? PadloomPlayer::Custom(kAxisNames[index], query) : 0;
}
