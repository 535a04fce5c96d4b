#include "game/levels/pencil_case/Bite.h"

#include <algorithm>

#include "engine/physics/BoxCollider.h"
#include "game/behaviours/looks/Answers.h"
#include "game/behaviours/looks/LooksAtMissing.h"
#include "game/events/GameEventManager.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(Bite)

void Bite::Started() {
  SetObjects(std::vector{Ref<LevelObject>(chin)}, false, false);
  RegisterObjectController();
}

void Bite::Enabled() { GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(chin, this, &Bite::LetGo); }

static float LengthOf(const DragObject* tooth) { return tooth ? tooth->object().Get<BoxCollider>()->Size().y : 0; }

DragObject* Bite::ToothIn(const BoxCollider& place) const {
  for (DragObject* tooth : teeth->GetObjectsInTarget(place))
    if (!tooth->isBeingHeld) return tooth;
  return nullptr;
}

void Bite::Update() {
  if (IsSolved) return;
  const float open = chin->originObjectPos.y, height = chin->object().Position().y;
  float highest = open + travel;
  DragObject *sore = nullptr, *below = nullptr;
  for (std::size_t i = 0; i < upper.size(); ++i) {
    DragObject *above = ToothIn(*upper[i]), *under = ToothIn(*lower[i]);
    const float room = upper[i]->object().Position().y - lower[i]->object().Position().y;
    const float meets = height + room - LengthOf(above) - LengthOf(under);
    if (!above || !under || meets > highest - 0.01f) continue;
    highest = meets, sore = above, below = under;
  }
  const float way = std::max(highest - open, 0.01f);
  track->SetSize({track->Size().x, way});
  track->object().SetPosition({chin->originObjectPos.x, open + way / 2, 0});

  constexpr float kTouches = 0.03f;
  const bool isUp = chin->isBeingHeld && height > highest - kTouches;
  if (!isUp) sore = nullptr;
  if (sore && sore != m_sore)
    for (DragObject* tooth : {sore, below}) tooth->object().Get<Answers>()->Answer();
  m_sore = sore;
  for (LooksAtMissing* pupil : pupils) pupil->watched = sore ? &sore->object() : nullptr;
  if (isUp && !sore && teeth->IsSolved) Shut();
}

void Bite::Shut() {
  chin->SetPlaced(true);
  chin->SetInteractable(false);
  Report(true, Smiles() ? 1 : 0);
}

bool Bite::Smiles() const {
  const auto length = [this](std::size_t i) { return LengthOf(ToothIn(*upper[i])); };
  return length(0) < length(1) && length(3) < length(2);
}

void Bite::LetGo(DragObject& dropped) {
  if (!dropped.Placed()) dropped.MoveObjectToPosition(dropped.originObjectPos, 0.5f, Ease::OutBounce);
}
