#include "game/levels/washing_line/PegsOn.h"

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "game/mechanics/arrangements/DraggablesOrdered.h"

REGISTER_COMPONENT(PegsOn)

void PegsOn::Update() {
  const auto hanging = puzzle->GetObjectsOccupyingTargets(puzzle->GetTargetsInGroup(object()));
  const bool isInOrder =
      std::ranges::all_of(hanging, [](const DragObject* washing) { return washing && washing->Placed(); });
  if (isInOrder != m_pegs.empty()) return;
  for (SceneObject* pegs : std::exchange(m_pegs, {})) pegs->SetActive(false);
  if (!isInOrder) return;
  for (const DragObject* washing : hanging) m_pegs.push_back(washing->object().Child("Pegs"));
  for (SceneObject* pegs : m_pegs) pegs->SetActive(true);
}
