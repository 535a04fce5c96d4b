#include "game/answers/Reason.h"

#include "game/answers/Conversation.h"

REGISTER_COMPONENT(Reason)

const HandsRest& Reason::Hand() const { return Conversation::HandIn(object()); }
