#pragma once
#include "engine/core/Settings.h"

// The direction in which an order was found.
ENUM(OrderState, Unordered, Ordered, ReverseOrdered)
