#pragma once
#include <string>

class Animator;
class Component;

// Somebody starts who will set a trigger of an animation, or play a state, by a name from the content. One that isn't
// there is told, as theirs. What not every animation has may be missing, but not misspelt by a letter.
void ExpectName(const Animator* animator, const std::string& name, const Component& by);
void ExpectTrigger(const Animator* animator, const std::string& name, const Component& by);
void ExpectNoSlipOf(const Animator* animator, const std::string& name, const Component& by);
