#pragma once
#include "engine/core/Component.h"

class LevelObject;
struct GameEventData;

// Clicks on one object count as clicks on another: the handle lifts the lid.
class ObjectEventMirror : public Component {
 public:
  Ref<LevelObject> MirrorObject;  // the one that is clicked
  Ref<LevelObject> LocalObject;   // the one that hears of it
  SETTINGS(Component, MirrorObject, LocalObject)

 protected:
  void Enabled() override;

 private:
  void ObjectClicked(LevelObject&);
  void ObjectReleased(LevelObject&);
  template <class Event> void Tell(GameEventData told);

  bool m_isTelling = false;  // ends the round when objects mirror each other
};
