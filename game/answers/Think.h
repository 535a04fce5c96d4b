#pragma once
#include "engine/maths/Vector.h"

class Animator;

// A thought, as templates/thought has it.
void Think(Animator& thought, Vec2 head);  // it comes up there
