#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class Collider;
class SortingGroup;
struct GameEventData;

// For whoever wonders why a thing is drawn above another: lists in which sorting group each thing of the level is, anew
// half a second after every drop. The log shows the list.
class DebugPrioritySortGroups : public Component {
 public:
  struct PrioritySortingGroups {
    Ref<SceneObject> obj;
    Ref<SortingGroup> prioritySortGroup;  // may be none
    std::string sortGroupLayer;
    int sortOrder = 0;

    PrioritySortingGroups(SceneObject& object, SortingGroup* group);
  };

  bool debugRecursive = false;  // the outermost group instead
  SETTINGS(Component, debugRecursive)

  std::vector<PrioritySortingGroups> prioritySortingGroups;  // of the level's objects, then of what covers others

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void RefreshLater(GameEventData& data);
  void Refresh();
  void List(SceneObject& object);

  std::vector<Ref<Collider>> m_obscurers;
};
