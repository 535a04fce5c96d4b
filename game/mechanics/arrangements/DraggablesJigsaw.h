#pragma once
#include "game/objects/Draggables.h"

class AudioClip;

// A jigsaw. Once it is solved, its pieces can become one thing that the player carries as a whole.
class DraggablesJigsaw : public Draggables {
 public:
  bool CombineJigsawOnCompletion = false;
  Ref<SceneObject> JigsawCompositeObject;  // a DragObject with a picture, inactive until then
  bool SyncToObjectLayerOnCombine = true;  // it gets the collision layer of the first piece
  bool DoPlacedSoundOnCombine = false;
  Asset<AudioClip> OnCombinedSFX;
  float joinTolerance = 0;  // how far off two may lie to each other, away from the whole, and still be joined; 0: never
  float joinReach = 1000;   // units that they may then go to the whole; farther away they lie as they were laid
  SETTINGS(Draggables, CombineJigsawOnCompletion, JigsawCompositeObject, SyncToObjectLayerOnCombine,
           DoPlacedSoundOnCombine, OnCombinedSFX, joinTolerance, joinReach)

  bool Combined() const { return m_compositeDragObj; }

  void OnDropObject(DragObject& piece) override;  // laid beside one that it fits, it takes that along to their targets
  void OnSolved() override;                       // combines the pieces as soon as they lie still
  void CreateCombinedCompositeObject();           // in their place; once
  int GetTopObjectSort() const;                   // the highest order among their pictures
  void DeactivateDragObjects();

 private:
  Routine CombineAtRest();
  bool FitTogether(const DragObject& a, const DragObject& b) const;
  static void AddOutlineCollider(DragObject& whole);

  Ref<DragObject> m_compositeDragObj;
  Routine m_combining;
};
