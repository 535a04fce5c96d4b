#pragma once
#include "engine/maths/Vector.h"

class Animator;

// A thought, as templates/thought has it, comes up at that head, towards the middle of the picture.
void Think(Animator& thought, Vec2 head, float size = 1);
