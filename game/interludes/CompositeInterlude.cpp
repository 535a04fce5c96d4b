#include "game/interludes/CompositeInterlude.h"

#include <algorithm>

REGISTER_COMPONENT(CompositeInterlude)

void CompositeInterlude::Started() {
  Interlude::Started();
  for (Interlude* part : componentInterludes)
    if (part && ComesAfterwards()) part->Refuse();  // or the level would wait for it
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
