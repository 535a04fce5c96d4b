#include "game/mechanics/switches/Toggleables.h"

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/switches/ToggleObject.h"

REGISTER_COMPONENT(Toggleables)

void Toggleables::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectStateChange>(this, &Toggleables::ObjectStateChange);
}

void Toggleables::Started() {
  for (const auto* toggles : {&ToggleOnObjects, &ToggleOffObjects})
    for (ToggleObject* toggle : *toggles)
      if (toggle && !Helpers::Contains(*m_allObjects, toggle)) m_allObjects->push_back(toggle);
  SetObjects(m_allObjects);
  RegisterObjectController();
  for (const Ref<LevelObject>& object : std::vector(*m_allObjects)) {
    auto* toggle = object.As<ToggleObject>();
    if (!toggle) continue;
    toggle->SetPlacedOnToggleOn(Helpers::Contains(ToggleOnObjects, toggle));
    OnObjectStateChange(*toggle);
  }
}

void Toggleables::OnObjectStateChange(ToggleObject& toggle) {
  toggle.SetPlaced(toggle.IsToggledOn == Helpers::Contains(ToggleOnObjects, &toggle));
}

void Toggleables::ObjectStateChange(GameEventData& data) {
  if (m_allObjects->empty()) return;  // it hasn't started yet, and others tell of the state in which they do
  auto* toggle = data.LevelObject.As<ToggleObject>();
  if (toggle && Helpers::Contains(*m_allObjects, toggle)) OnObjectStateChange(*toggle);
  if (LevelObject::AreAllPlaced(m_allObjects)) SetSolved(true);
}

void Toggleables::OnSolved() {
  ObjectController::OnSolved();
  if (!deactivateOnComplete) return;
  for (LevelObject* toggle : *m_allObjects)
    if (toggle && toggle->collider) toggle->collider->SetEnabled(false);
}
