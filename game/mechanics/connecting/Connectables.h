#pragma once
#include "game/mechanics/connecting/ConnectableObject.h"
#include "game/objects/ObjectController.h"

// Pieces that are to be joined into networks. It never reports by itself: it tells the level to look again at the
// controllers that it depends on, so it needs one.
class Connectables : public ObjectController {
 public:
  using Network = std::vector<Ref<ConnectableObject>>;
  struct ConnectionSolution {
    struct RequiredNetwork {  // these pieces, and no others
      Network connectedObjects;
      RECORD(connectedObjects)
      bool RequirementMet(const Network& connectedSet) const;
    };
    std::vector<RequiredNetwork> networks;  // all of them at once
    RECORD(networks)
  };

  Network connectableObjects;
  std::vector<ConnectionSolution> connectionSolutions;  // one of them is enough
  SETTINGS(ObjectController, connectableObjects, connectionSolutions)

  // Each has the pieces that can be reached from its last one, in the order in which they were found.
  std::vector<Network> connectionNetworks;

  void UpdateConnectionsNetwork();
  Network GetAllConnections(ConnectableObject& piece, Network& visited) const;
  bool CheckSolutions() const;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void ConnectableStateChanged(ConnectableObject&);
  ConnectableObject* OwnerOf(const Collider& end) const;
};
