#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/storage/Cupboard.h"

// A cupboard in which things stand side by side, and never in each other. What is let go lands on the board below it,
// and its neighbours make way at once. When the shelf is a little too short the last one stands in front of the others,
// where the door will meet it; what finds no room at all goes back. Cups need less: they stand in each other.
class CrockeryCupboard : public Cupboard {
 public:
  Ref<Collider> Worktop;                // where all lands that is let go beside the shelves
  std::vector<Ref<Collider>> Coasters;  // each for one cup
  std::vector<Ref<DragObjectBase>> Cups;
  float CupHeight = 0.6f;  // by which a cup stands higher in another one
  int CupsInAPile = 3;
  bool OpensForWhatIsLeft = true;  // shut on an incomplete set
  Ref<SceneObject>
      Reminder;  // shown once the door has met what looks out, or has shut without everything; may be empty

  SETTINGS(Cupboard, Worktop, Coasters, Cups, CupHeight, CupsInAPile, OpensForWhatIsLeft, Reminder)

  bool SticksOut(const DragObjectBase& object, const CupboardCompartment& compartment) const override;
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups = nullptr) override;
  void StruckByDoor(LevelObject& object) override;
  const DragObjectBase* CupBelow(const DragObjectBase& cup) const;  // in which it stands; null for none

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;
  void ObjectPickedUp(DragObjectBase& thing) override;
  void ObjectDropped(DragObjectBase& thing) override;

 private:
  struct Standing {
    Ref<DragObjectBase> thing;
    Ref<Collider> board;
    Ref<DragObjectBase> in;  // the cup below it
    float x = 0;             // where it stands, or is on its way to
    bool looksOut = false;
    TweenId slide = 0, fall = 0;
  };

  void AskForWhatIsLeft(CupboardCompartment& compartment);

  Standing* Find(const DragObjectBase* thing);
  const Standing* Find(const DragObjectBase* thing) const;
  bool StandsWell(const DragObjectBase& thing) const;  // or would, if it were let go now
  std::vector<Standing*> Row(const Collider& board);   // from left to right, without what stands in something
  float FreeLength(const Collider& board) const;       // below 0: something looks out
  bool CarriesCup(const DragObjectBase& thing) const;
  bool FindsRoom(const DragObjectBase& thing, const Collider& board, Vec2 at);
  bool IsTaken(const Collider& coaster) const;
  Collider* BoardBelow(const DragObjectBase& thing) const;
  DragObjectBase* CupToStandIn(const DragObjectBase& thing, const Collider& board, Vec2 at) const;
  const Standing& Bottom(const Standing& standing) const;  // of its pile
  int HeightInPile(const Standing& standing) const;        // 0 on the board, 1 in a cup there
  void Stand(DragObjectBase& thing);
  void Leave(DragObjectBase& thing);
  void Arrange(Collider& board, const DragObjectBase* newest);
  void LineUp(const Collider& board, const DragObjectBase* newest);
  void MoveToPlace(Standing& standing);

  std::vector<Standing> m_standing;  // in the order in which they came
  Standing m_takenFrom;              // of what is held
  bool m_hasStarted = false;
};
