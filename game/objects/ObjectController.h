#pragma once
#include "engine/core/Component.h"
#include "engine/core/SharedList.h"

class DragObjectBase;
class LevelInterface;
class LevelObject;
class Sprite;

// Manages one puzzle of a level: a set of level objects, whether they are in order, and which of the accepted orders it
// is. A concrete controller joins its level, hears of its own things, and reports whether they are in order:
//   void Plates::Started() {
//     SetObjects(plates);
//     RegisterObjectController();
//   }
//   void Plates::Enabled() {
//     GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(plates, this, &Plates::PlatePlaced);
//   }
//   void Plates::PlatePlaced(DragObject&) { Report(LevelObject::AreAllPlaced(plates)); }
class ObjectController : public Component {
 public:
  struct SolutionDetails {  // names one solution of one controller
    Ref<ObjectController> controller;
    int solutionId = -1;
    RECORD(controller, solutionId)
    bool SolutionMatches(const ObjectController& objController) const;
  };

  Ref<LevelInterface> level;  // found when the controller joins its level
  bool IsSolved = false;
  int SolutionId = 0;              // -1 after a check that found none
  bool OverrideLevelHint = false;  // the hint screen may show these hints in place of the level's
  std::vector<Asset<Sprite>> Hints;

 protected:
  std::vector<Ref<ObjectController>> dependencies;  // must be solved too
  bool matchDependencySolutions = false;            // and with the same solution id

 public:
  SETTINGS(Component, IsSolved, SolutionId, dependencies, matchDependencySolutions, OverrideLevelHint, Hints)

  bool HasHints() const { return !Hints.empty(); }
  const SharedList<Ref<LevelObject>>& ManagedObjects() const { return m_managedObjects; }
  bool AreDependenciesSolved() const;
  bool IsDependencySolved(const ObjectController& dependency) const;

  struct Place {
    Vec2 at;  // of a thing's pivot
    bool isFree = true;
  };
  virtual std::vector<Place> PlacesFor(DragObjectBase& /*held*/) { return {}; }  // to which keys carry it (replace)
  // This thing of its own may lie anywhere, as long as all lie right together, and they don't.
  virtual bool IsPartOfDisorder(const LevelObject&) const { return false; }  // (replace)

  void Reset();
  void SetSolved(bool solved);  // without telling the level
  // Before the level is told. It lets the level look again at the controllers that waited for this one. (extend)
  virtual void OnSolved();

  // ---- For its Started hook
  // Hands the objects to the level too: in place of all that it had, and each in front of the one before it.
  void SetObjects(SharedList<Ref<LevelObject>> levelObjects, bool clearPrevious = false, bool sortObjects = true);
  void RegisterObjectController();  // from now on the level counts on it

 protected:
  // ---- For whoever has looked at its things
  enum class Dependencies { Awaited, Ignored };
  // Notes whether they are in order, and in which one: -1 is none. If they are, the level is told: at once, or by the
  // dependencies as soon as they are solved too.
  void Report(bool isSolved, int solutionId, Dependencies dependencies = Dependencies::Awaited);
  void Report(bool isSolved, Dependencies dependencies = Dependencies::Awaited);  // with the solution id that it has

 private:
  LevelInterface* FindLevel();
  bool IsInLevel() const;

  SharedList<Ref<LevelObject>> m_managedObjects;
};
