/*
 * Compares parents each frame and moves the object below the other's parent, or back below its
 * first one when doMatch is off.
 */
#include "game/behaviours/followers/MatchParent.h"

#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(MatchParent)

void MatchParent::Started() { m_originParent = object().Parent(); }

void MatchParent::Update() {
  if (doMatch && !objToMatch) return;
  const Ref<SceneObject> parent = doMatch ? Ref(objToMatch->Parent()) : m_originParent;
  if (parent != object().Parent()) object().SetParent(parent);
}
