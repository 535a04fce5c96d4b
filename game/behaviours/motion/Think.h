#pragma once
#include "engine/maths/Vector.h"

class Animator;

void Think(Animator& thought, Vec2 head);  // as templates/thought has it: it comes up there
