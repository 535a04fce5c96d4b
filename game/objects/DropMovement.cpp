#include "game/objects/DropMovement.h"

#include <algorithm>

#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Framing.h"
#include "game/objects/DragObjectBase.h"

void DropMovement::Begin() {
  using Drop = DragObjectBase::DropType;
  if (m_thing.dropType == Drop::Fall) Fall();
  else if (m_thing.dropType == Drop::Float) Float();
  else if (m_thing.dropType == Drop::Bounce) Bounce();
}

void DropMovement::Cancel() {
  TheTweens.Cancel(m_fall);
  TheTweens.Cancel(m_sway);
}

bool DropMovement::IsStuck() const {
  if (!m_thing.isDropping || m_thing.dropType != DragObjectBase::DropType::Physics) return false;
  constexpr int inPlace = FreezeX | FreezeY;
  const Rigidbody* body = m_thing.rigidbody;
  return !body || body->BodyType() != BodyType::Dynamic || body->GravityScale() == 0 ||
         (body->Constraints() & inPlace) == inPlace;
}

void DropMovement::Turn(SceneObject& what, float degrees) {
  CancelTurn();
  m_turn = TheTweens.TurnTo(what, degrees, m_thing.dropTiltSpeed);
}

// What was lifted as a picture comes down as one.
bool DropMovement::MovesPicture() const {
  return m_thing.liftAmount > 0 && m_thing.renderer && &m_thing.renderer->object() != &m_thing.object();
}

SceneObject& DropMovement::Moved() const { return MovesPicture() ? m_thing.renderer->object() : m_thing.object(); }

// Straight down, however its parent is turned, and to the same place in its level, though that may slide meanwhile.
void DropMovement::FallTo(float height, float seconds, TweenOptions options) {
  SceneObject& moved = Moved();
  auto tell = [this, then = options.onStep](float y, float part) {
    GameEventManager::AddGameEvent<GameEvent_ObjectDropping>({.LevelObject = &m_thing});
    then(y, part);
  };
  SceneObject* ground = RunningLevel::Content();
  if (!ground || !moved.IsIn(*ground)) {
    options.onStep = {&m_thing, tell};
    m_fall = TheTweens.MoveY(moved, height, seconds, std::move(options));
    return;
  }
  const Vec3 from = ground->ToLocal(moved.Position());
  const Vec3 to = ground->ToLocal({moved.Position().x, height, moved.Position().z});
  auto fall = [tell, falling = Ref(&moved), ground = Ref(ground)](float y, float part) {
    if (!falling || !ground) return;
    const Vec3 now = ground->ToLocal(falling->Position());
    falling->SetPosition(ground->ToWorld({now.x, y, now.z}));
    tell(y, part);
  };
  options.onStep = {&m_thing, fall};
  options.on = &moved;
  m_fall = TheTweens.Value(from.y, to.y, seconds, std::move(options));
}

void DropMovement::Fall() {
  float height = m_thing.collider ? m_thing.collider->WorldBounds().Size().y : 0;
  FallTo(m_thing.object().Position().y - Helpers::worldSize().y - height, m_thing.dropSpeed,
         {.ease = m_thing.fallEaseType, .onComplete = {&m_thing, &DragObjectBase::DropCompleted}});
}

// ---- Floating

void DropMovement::Float() {
  auto vanish = [this] {
    TheTweens.CancelAll(Moved());
    m_thing.object().SetActive(false);
    m_thing.DropCompleted();
  };
  FallTo(-10, m_thing.dropSpeed, {.ease = Ease::InSine, .onComplete = {&m_thing, vanish}});
  FloatXPos();
  FloatRotation(Moved());
}

void DropMovement::FloatXPos() {
  float to = m_thing.object().Position().x + TheWhim.Float(-m_thing.floatVariation, m_thing.floatVariation);
  m_sway = TheTweens.MoveX(Moved(), to, m_thing.floatSpeed,
                           {.ease = Ease::InOutSine, .onComplete = {&m_thing, [this] { FloatXPos(); }}});
}

void DropMovement::FloatRotation(SceneObject& floatingObj) {
  auto goOn = [this] {
    if (m_thing.isDropping) FloatRotation(m_thing.object());
  };
  TheTweens.TurnTo(floatingObj, TheWhim.Float(-90, 90), m_thing.floatSpeed,
                   {.ease = Ease::InOutCubic, .onComplete = {&m_thing, goOn}});
}

// ---- Bouncing

// How far its collider reaches below its position once the bounce has straightened it.
float DropMovement::LandingDepth() const {
  Vec2 at = m_thing.object().Position().xy();
  Heading turn = HeadingOf(m_thing.persistTilt ? 0 : m_thing.originObjectRot - m_thing.object().Rotation());
  Affine straightened{turn.Turned({1, 0}), turn.Turned({0, 1}), at - turn.Turned(at)};
  float depth = -Physics::kEndless;
  for (const Hull& part : m_thing.collider->WorldShape())
    depth = std::max(depth, at.y - part.Placed(straightened).Box().min.y);
  return depth;
}

static const DragObjectBase* BoxAround(const SceneObject& thing) {  // or itself
  const auto around = thing.AllInParents<DragObjectBase>();
  const auto box = std::ranges::find_if(around, &DragObjectBase::IsBox);
  return box == around.end() ? nullptr : *box;
}

float DropMovement::LandingHeight() const {
  const Collider* collider = m_thing.collider;
  if (!collider) return m_thing.initialObjectPos.y;
  const DragObjectBase* box = BoxAround(m_thing.object());
  for (const RayHit& hit : Physics::Get().Ray(collider->WorldBounds().centre.xy(), {0, -1}, Physics::kEndless,
                                              LayerMask::Of({"Surface"}), collider)) {
    const bool isInSameBox = box && BoxAround(hit.collider->object()) == box;
    if (isInSameBox || Physics::Get().IsIgnored(*collider, *hit.collider)) continue;
    float landing = hit.point.y + LandingDepth() + (MovesPicture() ? m_thing.originRendererPos.y : 0);
    // A surface that lets things through is seen from above: what is over it lies on it already.
    return hit.collider->IsTrigger() ? std::min(landing, Moved().Position().y) : landing;
  }
  return m_thing.initialObjectPos.y;
}

void DropMovement::Bounce() {
  const float landing = LandingHeight(), height = m_thing.object().Position().y - landing;
  constexpr float noBounce = 0.05f;
  if (height < noBounce) m_thing.TouchGround();
  const float seconds =
      m_thing.normalizeDrop ? std::sqrt(std::max(0.1f, height)) / m_thing.dropSpeed : m_thing.dropSpeed;
  auto listen = [this, lastY = Moved().Position().y](float, float) mutable {
    const float y = Moved().Position().y;
    if (y > std::exchange(lastY, y)) m_thing.TouchGround();
  };
  FallTo(landing, seconds,
         {.ease = Ease::OutBounce,
          .overshoot = m_thing.bounceAmount,
          .onStep = {&m_thing, listen},
          .onComplete = {&m_thing, &DragObjectBase::DropCompleted}});
  if (!m_thing.persistTilt) Turn(Moved(), m_thing.originObjectRot);
}
