#include "game/levels/biscuits/BakedTogether.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(BakedTogether)

void BakedTogether::Started() {
  m_leader = first, m_follower = second;
  GoAlong();
}

void BakedTogether::Enabled() {
  for (DragObject* piece : {&*first, &*second}) {
    GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(piece->object(), this, &BakedTogether::Taken);
    GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(piece->object(), this, &BakedTogether::LetGo);
  }
}

Vec2 BakedTogether::FromLeader() const {
  const Vec2 way = HeadingOf(m_leader->object().Rotation()).Turned(beside);
  return m_leader == first ? way : -way;
}

void BakedTogether::LateUpdate() {
  if (!m_isWhole) return;
  if (m_leader->isBeingHeld || m_leader->IsMovedToPosition()) GoAlong();
  else HoldOn();
}

void BakedTogether::GoAlong() {
  SceneObject &leader = m_leader->object(), &follower = m_follower->object();
  follower.SetRotation(leader.Rotation());
  follower.SetPosition(Vec3(leader.Position().xy() + FromLeader(), leader.Position().z));
}

// Whatever pushes one of them pushes both, and turns them.
void BakedTogether::HoldOn() {
  SceneObject &a = first->object(), &b = second->object();
  const Vec2 from = a.Position().xy(), to = b.Position().xy(), middle = (from + to) * 0.5f;
  const float turned = AngleOf(to - from) - AngleOf(beside);
  const Vec2 half = HeadingOf(turned).Turned(beside) * 0.5f;
  a.SetPosition(Vec3(middle - half, a.Position().z)), b.SetPosition(Vec3(middle + half, b.Position().z));
  for (SceneObject* piece : {&a, &b}) piece->SetRotation(turned);
}

Collider* BakedTogether::Plate() const {
  for (Collider* plate : plates)
    for (const DragObject* piece : {&*m_leader, &*m_follower})
      if (plate->Contains(piece->object().Position().xy())) return plate;
  return nullptr;
}

void BakedTogether::Taken(DragObject& piece) {
  if (!m_isWhole) return;
  const auto plate = std::ranges::find_if(plates, [&](const Collider* at) { return piece.ActiveTarget() == at; });
  if (plate != plates.end()) {
    guests[plate - plates.begin()]->Answer();
    return Break();
  }
  m_leader = &piece, m_follower = &piece == first ? second : first;
}

void BakedTogether::LetGo(DragObject& piece) {
  if (!m_isWhole || m_leader != &piece) return;
  GoAlong();
  constexpr float room = 0.5f, seconds = 0.15f;  // from the middle of a plate to theirs
  const Collider* plate = Plate();
  if (!plate) return;
  const Vec2 half = FromLeader() * 0.5f, middle = plate->object().Position().xy(),
             aside = piece.object().Position().xy() + half - middle;
  const Vec2 place = middle + Unit(aside) * std::min(Length(aside), room) - half;
  piece.MoveObjectToPosition(Vec3(place, piece.object().Position().z), seconds, Ease::OutQuad);
}

void BakedTogether::Break() {
  if (!std::exchange(m_isWhole, false)) return;
  for (DragObject* piece : {&*first, &*second}) piece->renderer->sprite = alone;
  SoundFX::Play(crack);
}
