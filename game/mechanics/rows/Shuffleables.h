#pragma once
#include <memory>

#include "engine/core/Layers.h"
#include "game/objects/ObjectController.h"

class BoxCollider;
class DragObjectBase;
class LayoutController;
class ObjectsOrder;
class SolutionSets;
enum class DragAxis;

ENUM(LayoutDirection, Horizontal, Vertical, LayoutController, Linear)  // in a box, on a bent line, or on a straight one
ENUM(LayoutSort, None, BackToFront, FrontToBack)                       // which end of the row is drawn in front

// A row of things to be put in order, such as books on a shelf. Whatever the hand moves in it keeps its place among the
// others, and these make room at once. The row is solved when it stands in one of its accepted orders and nothing of it
// is held. From an open row things can be taken out, and put back.
class Shuffleables : public ObjectController {
 public:
  INNER_ENUM(WidthCalcType, ObjectBounds, OriginSize, FixedSize)

  std::vector<Ref<DragObjectBase>> shuffleObjects;  // all that belong to it, wherever they are
  LayoutDirection layoutDirection = LayoutDirection::Horizontal;
  Ref<::LayoutController> LayoutController;  // the line of that direction
  Ref<SceneObject> startPoint, endPoint;     // of a straight line; its end stays free
  Ref<BoxCollider> dragBounds;               // the row's box; a closed row holds its things in it
  float dragBoundsMargin = 0;                // units kept free at both ends of the box

  // ---- How much room a thing takes
  WidthCalcType widthCalcType = WidthCalcType::ObjectBounds;  // as it is now, as it was at first, or the same for all:
  Vec2 shuffleObjCalcSize;                                    // with FixedSize, and always of the slots
  bool allowEmptySpaces = false;   // with FixedSize: a thing stays in the slot that it is let go over
  bool takesNearestPlace = false;  // with FixedSize: others make room before a thing has passed their middle
  bool swapOnDrop = false;  // with FixedSize: only what is right under a thing makes room, until the hand goes on

  LayoutSort LayoutType = LayoutSort::None;

  // ---- An open row
  bool allowRemoveFromShuffle = false;
  bool autoAddToShuffleIfRoom = false;  // also takes in what the player has never touched
  bool preventShuffleOverflow = false;  // takes nothing in that has no room
  LayerName shuffleObjLayer;            // collision layer of what is in it; unchanged when empty

  // ---- How things stand in it
  bool verticalAlignObjectsInShuffle = false;      // at the height of the box
  bool dynamicAlignObjectsInShuffle = false;       // each at the height of one of these:
  std::vector<Ref<SceneObject>> dynamicPositions;  // a place for each, from the left
  float shuffleSpeed = 1;                          // seconds to make room
  bool enforceAlignment = false;                   // turns what stands askew
  bool cleanupPhysicsOnSolve = false;              // solved, they stand on the "Surface" below and have no bodies

  // ---- What solves it
  std::vector<Ref<ObjectsOrder>> solutions;  // the first that matches counts; not those that are disabled
  Ref<SolutionSets> solutionSets;            // orders that count as the same; then each has to be in one
  bool setObjectsPlaced = true;              // what stands where an accepted order wants it is marked as placed

  SETTINGS(ObjectController, shuffleObjects, layoutDirection, LayoutController, startPoint, endPoint, dragBounds,
           dragBoundsMargin, widthCalcType, shuffleObjCalcSize, allowEmptySpaces, takesNearestPlace, swapOnDrop,
           LayoutType, allowRemoveFromShuffle, autoAddToShuffleIfRoom, preventShuffleOverflow, shuffleObjLayer,
           verticalAlignObjectsInShuffle, dynamicAlignObjectsInShuffle, dynamicPositions, shuffleSpeed,
           enforceAlignment, cleanupPhysicsOnSolve, solutions, solutionSets, setObjectsPlaced)

  using Objects = std::vector<Ref<DragObjectBase>>;

  // Lays out one kind of row.
  class LayoutHandler {
   public:
    explicit LayoutHandler(Shuffleables& row) : shuffleables(row) {}
    virtual ~LayoutHandler() = default;

    virtual void SortObjects(const DragObjectBase* interactedObj) = 0;  // as they stand now
    virtual bool CanObjectsAllFit(const Objects& objects) const = 0;
    virtual void PositionObjectsInShuffle(bool tweenShuffle) = 0;
    virtual int MaxFixedObjectsFit() const = 0;  // slots

    float ShuffleableWidthArea() const;
    float ShuffleableHeightArea() const;
    Vec2 GetObjectCalcSize(const DragObjectBase* shuffleObj) const;
    void MoveObjectToPoint(DragObjectBase& shuffleObj, Vec3 to, bool tweenShuffle, DragAxis moveAxis) const;

   protected:
    Shuffleables& shuffleables;
  };
  class BoxLayoutHandler;
  class HorizontalLayoutHandler;
  class VerticalLayoutHandler;
  class LineLayoutHandler;

  // ---- The row
  const SharedList<Ref<DragObjectBase>>& ObjectsInShuffle() const { return m_objectsInShuffle; }
  bool HasObjectsInShuffle() const { return !m_objectsInShuffle->empty(); }  // empty spaces count
  bool ObjectIsInShuffle(const DragObjectBase& obj) const { return GetObjectShuffleIndex(obj) >= 0; }
  int GetObjectShuffleIndex(const DragObjectBase& obj) const;                            // -1 when it is not in the row
  const DragObjectBase* GetOverlappedObject(const DragObjectBase& interactedObj) const;  // or null
  static bool AreOverlapping(const DragObjectBase& interactedObj, const DragObjectBase& shuffleObj);

  std::vector<Place> PlacesFor(DragObjectBase& held) override;  // where the others stand: they make room
  bool IsPartOfDisorder(const LevelObject& thing) const override;

  // In place of those that it had. After its start, SetupObjects puts them in the row.
  void SetNewShuffleObjects(const Objects& objects);
  void SortObjectsInShuffle(const DragObjectBase* interactedObj);

  // ---- Hooks of the rows that derive from it. `interactedObj` is what the hand moves, or null.
  virtual void SetupObjects();                                             // fills the row anew (extend)
  virtual bool TryLayoutObjects() const { return HasObjectsInShuffle(); }  // may it be laid out now? (replace)
  virtual void LayoutObjectsToFit(const DragObjectBase* interactedObj, bool tweenShuffle);
  virtual int GetSolutionId();  // of the order that it stands in; -1 for none (replace)
  virtual bool CheckSolutionIsLegal(int) const { return true; }  // a veto on that order (replace)
  virtual bool CheckSolved() const;                              // may it count, whatever its order? (replace)
  virtual void UpdateSolvedCondition();                          // reports anew (extend)
  void OnSolved() override;

 protected:
  void Enabled() override;  // (extend)
  void Started() override;
  virtual void ObjectPickedUp(DragObjectBase& object);  // one of its things was (extend)
  virtual void ObjectIsMoving(DragObjectBase& object);
  virtual void ObjectDropped(DragObjectBase& object);

  std::vector<SceneObject*> CurrentOrder() const;  // as the accepted orders see it

  // From first to last. With empty spaces it has an entry for each slot, empty where nothing stands.
  SharedList<Ref<DragObjectBase>> m_objectsInShuffle;
  std::unique_ptr<LayoutHandler> m_layoutHandler;  // soon after it has started

 private:
  Routine Begin();
  void InitLayoutHandler();

  void UpdateShuffleObjects(DragObjectBase* interactedShuffleObj = nullptr);  // none: all
  bool TryAddObjectToShuffle(DragObjectBase& shuffleObj) const;
  void AddObjectToShuffle(DragObjectBase& shuffleObj);
  void RemoveObjectFromShuffle(DragObjectBase& shuffleObj);

  void SetLayoutRenderOrder();
  void SetObjectsPlaced();
  void CleanupPhysicsOnShuffleComplete();

  std::vector<Vec2> m_shufflePositions;  // of each entry, as last laid out from left to right
};
