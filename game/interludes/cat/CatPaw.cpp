#include "game/interludes/cat/CatPaw.h"

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/objects/DraggablesBase.h"

REGISTER_COMPONENT(CatPaw)

static std::vector<SceneObject*> Beside(const SceneObject& paw, std::string_view tag) {
  std::vector<SceneObject*> found = paw.Parent()->Children();
  std::erase_if(found, [&](const SceneObject* thing) { return thing->tag != tag; });
  return found;
}

void CatPaw::Update() {
  if (!m_isActive) {
    const LevelInterface* level = LevelInterface::Active();
    if (!level || level->GetRemainingObjectsCount() != 1) return;
    m_isActive = true;
    // Nobody takes one back now: without it the level could not be solved any more.
    for (SceneObject* thing : Beside(object(), "Object"))
      if (auto* loose = thing->Get<LevelObject>()) loose->SetInteractable(false);
    TheTweens.Call(pawSwipeDelay, {this, &CatPaw::EnterCatPaw}, {.on = &object()});
    return;
  }
  constexpr float kAllIsBared = -3, kMayTurn = 0;
  const float x = object().Position().x, previous = std::exchange(m_previousX, x);
  if (x < kAllIsBared) ReleaseCreditsMasks();
  if (x < kMayTurn && x > previous) StopCatPaw();
}

void CatPaw::TurnOnCollisions() {
  for (SceneObject* thing : Beside(object(), "Object")) {
    if (auto* loose = thing->Get<LevelObject>()) loose->SetEnabled(false);  // it counts as placed wherever it flies
    auto* body = thing->Get<Rigidbody>();
    if (!body) body = thing->Add<Rigidbody>();
    body->SetGravityScale(0);
    body->SetDrag(0.01f);
    body->SetMass(0.01f);
    if (auto* shape = thing->Get<Collider>()) shape->SetEnabled(true);
  }
}

void CatPaw::EnterCatPaw() {
  TurnOnCollisions();  // now that the last of them has come to rest
  if (rigidbody) rigidbody->SetConstraints({});
  SoundFX::Play(catpawSound);
  if (credits) credits->SetActive(true);
}

void CatPaw::ReleaseCreditsMasks() {
  using Mask = Drawable::MaskInteraction;
  if (credits) {
    for (auto* part : credits->AllInChildren<SpriteRenderer>(Inactive::Included))
      if (part->maskInteraction == Mask::VisibleInside) part->maskInteraction = Mask::None;
    if (auto* picture = credits->Get<SpriteRenderer>()) picture->maskInteraction = Mask::None;
  }
  for (SceneObject* cloth : Beside(object(), "Background")) cloth->SetActive(false);
}

void CatPaw::StopCatPaw() {
  if (rigidbody) rigidbody->SetConstraints(FreezeX | FreezeY);
  for (SceneObject* thing : Beside(object(), "Object"))  // or they would fly on for ever
    if (Helpers::PointIsOutOfBounds(thing->Position().xy())) thing->SetActive(false);
  // The last thing may lie where it belongs already.
  if (const LevelInterface* level = LevelInterface::Active())
    for (auto* puzzle : level->LevelTransform()->AllInChildren<DraggablesBase>())
      puzzle->CheckObjectsTargets(nullptr, nullptr, true);
  object().SetActive(false);
}
