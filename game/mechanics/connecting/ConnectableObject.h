#pragma once
#include "game/objects/LevelObject.h"

class Collider;
class DragObject;

// A piece that is joined to others by its ends: a string of lights, a pipe, a rail. It is placed once each of its ends
// lies on one of another piece. Beside a drag object that snaps, it comes along so that the ends meet.
class ConnectableObject : public LevelObject {
 public:
  std::vector<Ref<DragObject>> Endpoints;
  bool snapsToOthers = true;  // off for what has places of its own
  SETTINGS(LevelObject, Endpoints, snapsToOthers)

  std::vector<Ref<Collider>> ActiveConnectedTargets;  // the other pieces' ends that its own lie on

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void EndpointConnected(DragObject& end);
  void EndpointDisconnected(DragObject&) { UpdateStateAndNotifyConnectable(); }
  void LetGo(DragObject&);
  void UpdateStateAndNotifyConnectable();
  void SnapConnection(DragObject& connected);
  bool IsOnTheMove() const;

  Ref<DragObject> m_dragObj;  // which carries the whole piece; may be empty
};
