#include "game/interludes/cat/CatSwipe.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Rigidbody.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/layouts/LevelRandomizer.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(CatSwipe)

void CatSwipe::AddSwipeables(const std::vector<Ref<SceneObject>>& newSwipeables) {
  for (const Ref<SceneObject>& object : newSwipeables)
    if (!Helpers::Contains(swipeObjects, object)) swipeObjects.push_back(object);
}

void CatSwipe::OnLevelRandomized(LevelRandomizer& randomizer) { swipeObjects = randomizer.GetCatSwipeObjects(); }

void CatSwipe::OnTrigger() {
  if (!IsInRunningLevel()) return;
  swipeObjects.clear();
  for (LevelObject* thing : currentLevel->allLevelObjects())
    if (thing) swipeObjects.push_back(&thing->object());
  if (turnOnCollisions) FreeObjects();
  AnimSequenceInterlude::OnTrigger();
  TheTweens.Call(0.15f, {this, &CatSwipe::PlaySwipe}, {.on = &object()});
}

// ---- What it pushes

static Collider& ColliderOf(SceneObject& object) {
  Collider* collider = object.Get<Collider>();
  return collider ? *collider : *object.Add<BoxCollider>();
}

void CatSwipe::FreeObjects() {
  m_swipeObjectsColliderOffsets.clear();
  for (SceneObject* object : swipeObjects) {
    object->Need<LevelObject>().SetEnabled(false);  // or it would see to its coming back
    Collider& collider = ColliderOf(*object);
    collider.SetEnabled(true);
    collider.SetTrigger(false);
    m_swipeObjectsColliderOffsets.push_back(collider.Offset());
    object->SetLayer(swipeCollisionsLayer);

    Rigidbody* body = object->Get<Rigidbody>();
    if (!body) body = object->Add<Rigidbody>();
    body->SetGravityScale(0);
    body->SetUseAutoMass(useAutoMass);
    if (swipeObjMass > 0) body->SetMass(swipeObjMass);
    if (swipeObjLinearDrag > 0) body->SetDrag(swipeObjLinearDrag);
    if (swipeObjAngularDrag > 0) body->SetAngularDrag(swipeObjAngularDrag);
    body->SetCollisionDetectionMode(collisionDetectionType == CollisionDetectionType::Continuous
                                        ? CollisionDetectionMode::Continuous
                                        : CollisionDetectionMode::Discrete);
    body->SetBodyType(BodyType::Dynamic);
    body->SetConstraints({});
    body->SetSimulated(true);
  }
}

void CatSwipe::Update() {
  AnimSequenceInterlude::Update();
  if (!IsSwiping() || eventDidPerform || !turnOnCollisions || swipeAngularMagnitude <= 0 || !swipeRigidbody) return;
  const Vec2 paw = swipeRigidbody->object().ToWorld(swipeRigidbody->CenterOfMass()).xy();
  for (SceneObject* object : swipeObjects)
    if (Collider* collider = object ? object->Get<Collider>() : nullptr)
      collider->SetOffset(Unit(object->Position().xy() - paw) * swipeAngularMagnitude);
}

void CatSwipe::OnPerformed() {
  if (!turnOnCollisions || swipeAngularMagnitude <= 0) return;
  for (std::size_t i = 0; i < m_swipeObjectsColliderOffsets.size(); ++i)
    if (Collider* collider = swipeObjects[i] ? swipeObjects[i]->Get<Collider>() : nullptr)
      collider->SetOffset(m_swipeObjectsColliderOffsets[i]);
}

// ---- What is heard

void CatSwipe::PlayCatSound() { SoundFX::Play(catSound); }

void CatSwipe::PlaySwipe() {
  SoundFX::Play(swipeSound);
  Music* music = Music::Instance();
  if (!pauseMusic || !music) return;
  constexpr float kFade = 0.3f;
  music->FadeMusic(0, kFade, true, false, nullptr);
  SoundFX::Play(prePauseSound);
  if (pauseMusicDelay <= 0) return;
  m_isMusicHeld = true;
  auto resume = [this] {
    SoundFX::Play(afterPauseSound);
    ResumeMusic();
  };
  TheTweens.Call(pauseMusicDelay, {this, resume}, {.on = &object()});
}

void CatSwipe::ResumeMusic() {
  Music* music = Music::Instance();
  if (std::exchange(m_isMusicHeld, false) && music) music->Play();
}

void CatSwipe::Destroyed() { ResumeMusic(); }  // somebody has left meanwhile
