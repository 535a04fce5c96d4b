#include "game/mechanics/connecting/Connectables.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Connectables)

void Connectables::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(connectableObjects, this,
                                                             &Connectables::ConnectableStateChanged);
}

void Connectables::Started() {
  SharedList<Ref<LevelObject>> things;  // what the hand takes: a drag object comes before its piece
  for (ConnectableObject* piece : connectableObjects)
    if (piece) things->push_back(piece->object().Get<LevelObject>());
  SetObjects(things);
  RegisterObjectController();
}

void Connectables::ConnectableStateChanged(ConnectableObject&) {
  UpdateConnectionsNetwork();
  SetSolved(CheckSolutions());
}

// ---- Networks

ConnectableObject* Connectables::OwnerOf(const Collider& end) const {
  for (ConnectableObject* piece : connectableObjects)
    for (const DragObject* own : piece ? piece->Endpoints : std::vector<Ref<DragObject>>())
      if (own && own->collider == &end) return piece;
  return nullptr;
}

void Connectables::UpdateConnectionsNetwork() {
  connectionNetworks.clear();
  Network remaining = connectableObjects;
  std::erase(remaining, nullptr);
  while (!remaining.empty()) {
    const Ref<ConnectableObject> first = remaining.front();
    Network visited, found = GetAllConnections(*first, visited);
    found.push_back(first);
    std::erase_if(remaining, [&](const Ref<ConnectableObject>& piece) { return Helpers::Contains(found, piece); });
    connectionNetworks.push_back(found);
  }
}

Connectables::Network Connectables::GetAllConnections(ConnectableObject& piece, Network& visited) const {
  visited.push_back(&piece);
  Network found;
  for (DragObject* end : piece.Endpoints) {
    const Collider* target = end ? end->ActiveTarget() : nullptr;
    ConnectableObject* joined = target ? OwnerOf(*target) : nullptr;
    if (!joined || Helpers::Contains(visited, joined)) continue;
    found.push_back(joined);
    const Network beyond = GetAllConnections(*joined, visited);
    found.insert(found.end(), beyond.begin(), beyond.end());
  }
  return found;
}

// ---- Solutions

bool Connectables::ConnectionSolution::RequiredNetwork::RequirementMet(const Network& connectedSet) const {
  auto isIn = [](const Network& network) {
    return [&](const Ref<ConnectableObject>& piece) { return Helpers::Contains(network, piece); };
  };
  return connectedSet.size() == connectedObjects.size() && std::ranges::all_of(connectedSet, isIn(connectedObjects)) &&
         std::ranges::all_of(connectedObjects, isIn(connectedSet));
}

bool Connectables::CheckSolutions() const {
  return std::ranges::any_of(connectionSolutions, [this](const ConnectionSolution& solution) {
    return std::ranges::all_of(solution.networks, [this](const ConnectionSolution::RequiredNetwork& required) {
      return std::ranges::any_of(connectionNetworks,
                                 [&](const Network& network) { return required.RequirementMet(network); });
    });
  });
}
