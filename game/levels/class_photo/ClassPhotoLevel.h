#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/class_photo/PencilRow.h"

class MindsOrder;
class ObjectsOrder;
class Pencil;
class Shuffleables;
class SpriteRenderer;

// Pencils line up for their photo, in two ways. After the first one it hangs in the frame, and the same order won't do
// again.
class ClassPhotoLevel : public LaidOutLevel<PencilRow> {
 public:
  Ref<::Shuffleables> Shuffleables;  // the bench
  std::vector<Ref<Pencil>> Pencils;  // as the layout counts them; each has a "Face" in its first child
  Ref<ObjectsOrder> FirstOrder, SecondOrder;
  Ref<ObjectsOrder> Taken;      // gets the order that there is a photo of
  Ref<MindsOrder> SeenAlready;  // and somebody minds it
  Ref<SpriteRenderer> Sky;
  std::vector<Asset<Sprite>> Skies, Faces;
  Asset<Sprite> FlashedFace;
  Ref<SceneObject> FirstPhoto;                 // in its frame
  Ref<SceneObject> FirstEnding, SecondEnding;  // of which each visit has one
  SETTINGS(LaidOutLevel, Shuffleables, Pencils, FirstOrder, SecondOrder, Taken, SeenAlready, Sky, Skies, Faces,
           FlashedFace, FirstPhoto, FirstEnding, SecondEnding)

  void Init(const PencilRow& row) override;
  Color BackgroundColor() const override { return backgroundColor; }  // of the studio, whatever colours they have

  void StandStraight();
  void Blink();  // before the flash
  void OpenEyes();

 private:
  void Dress(Pencil& pencil, const PencilRow::Look& look) const;
  SpriteRenderer& FaceOf(const Pencil& pencil) const;
};
