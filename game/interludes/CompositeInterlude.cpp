#include "game/interludes/CompositeInterlude.h"

#include <algorithm>

REGISTER_COMPONENT(CompositeInterlude)

// A won level doesn't wait for what comes after its end.
void CompositeInterlude::Started() {
  Interlude::Started();
  const bool comesAfterwards =
      triggerEvent == TriggerEvent::LevelComplete || triggerEvent == TriggerEvent::LevelTransitionOutComplete;
  for (Interlude* part : componentInterludes)
    if (part && comesAfterwards) part->Bypass = true;
}

void CompositeInterlude::OnTrigger() {
  for (Interlude* part : componentInterludes)
    if (part) part->QueueInterlude();
}

void CompositeInterlude::Update() {
  Interlude::Update();
  auto isOver = [](const Interlude* part) { return !part || part->eventDidComplete || part->Bypass; };
  if (InterludeInProgress() && std::all_of(componentInterludes.begin(), componentInterludes.end(), isOver))
    InterludeEventPerformed();
}

void CompositeInterlude::Refuse() {
  Interlude::Refuse();
  for (Interlude* part : componentInterludes)
    if (part && Bypass) part->Refuse();
}
