#include "game/levels/the_key_to_the_larder/Guest.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"

REGISTER_COMPONENT(Guest)

void Guest::Started() {
  DragObjectBase::Started();
  constexpr float length = 9;  // of what reaches in
  m_seat = object().Position().xy() - HeadingOf(object().Rotation() + pointsTo).Turned({length, 0});
}

void Guest::OnHeld() {
  constexpr float intoHand = 0.15f, pushes = 0.4f;
  if (!(pickupOffset == Vec2())) offsetPos = Lerp(offsetPos, pickupOffset, intoHand);
  const Vec2 to = object().Position().xy(), at = share->ClosestPoint(to);
  object().SetPosition(Vec3(at, object().Position().z));
  object().SetRotation(AngleOf(at - m_seat) - pointsTo);
  const bool isStopped = Length(to - at) > pushes;
  if (isStopped && !m_isStopped) PushAgainst(to);
  m_isStopped = isStopped;
  ReachFor(to);
}

void Guest::PushAgainst(Vec2 at) {
  constexpr float thick = 0.6f;
  for (Answers* fence : fences)
    if (Length(fence->object().Need<Collider>().ClosestPoint(at) - at) < thick) fence->Answer();
}

void Guest::ReachFor(Vec2 at) {
  const std::vector<Guest*> table = object().Parent()->AllInChildren<Guest>();
  const auto owner = std::ranges::find_if(table, [&](Guest* one) { return one != this && one->share->Contains(at); });
  Guest* minds = owner == table.end() ? nullptr : *owner;
  if (minds && minds != m_minds) minds->object().Need<Answers>().Answer();
  m_minds = minds;
}

void Guest::OnLateDrop() {
  m_minds = nullptr;
  constexpr float near = 0.01f;
  if (Length(object().Position().xy() - originObjectPos.xy()) < near) return;
  SlideTo(originObjectPos);
  TheTweens.TurnTo(object(), originObjectRot, 0.3f);
}
