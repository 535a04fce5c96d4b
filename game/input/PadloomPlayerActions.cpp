#include "game/input/PadloomPlayerActions.h"

static constexpr std::pair<PadloomActions, const char*> kActionNames[] = {
    {PadloomActions::Enter, "Grab"},
    {PadloomActions::Back, "Back"},
    {PadloomActions::Start, "Start"},
    {PadloomActions::NextObj, "Select Next Object"},
    {PadloomActions::PrevObj, "Select Prev Object"},
    {PadloomActions::RightObj, "Select Right Object"},
    {PadloomActions::LeftObj, "Select Left Object"},
    {PadloomActions::ActionTopRow1, "ActionTopRow1"},
    {PadloomActions::ActionTopRow2, "ActionTopRow2"},
};

PadloomActions PadloomPlayerActions::Custom(PadloomActions mask, PadloomPlayer::ButtonQuery query) {
  PadloomActions result = PadloomActions::None;
  for (auto& [action, name] : kActionNames)
    if ((mask & action) != PadloomActions::None && PadloomPlayer::Custom(name, query)) result = result | action;
  SetLastInteraction(result);
  return result;
}
