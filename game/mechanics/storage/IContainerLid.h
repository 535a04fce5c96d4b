#pragma once
#include "engine/core/Callback.h"

class LevelObject;

// Anything that closes a container: a lid that is laid on it, or one that swings.
class IContainerLid {
 public:
  virtual ~IContainerLid() = default;
  virtual bool IsOpen() const = 0;
  virtual void Close(Callback<> onClosed = {}) = 0;
  // With whom GameEvent_ObjectStateChange tells that it has opened or closed.
  virtual const LevelObject* AnnouncedBy() const = 0;
};
