#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/class_photo/PencilRow.h"

class Collider;
class MindsOrder;
class Pencil;
class PhotoOrder;
class SpriteRenderer;

// Pencils line up for their photo, in two ways. After the first one it hangs in the frame, and the same order won't do
// again.
class ClassPhotoLevel : public LaidOutLevel<PencilRow> {
 public:
  std::vector<Ref<Pencil>> Pencils;  // as the layout counts them; each has a "Face" in its first child
  Ref<Collider> floor;               // on which they lie at first
  Ref<PhotoOrder> FirstOrder, SecondOrder;
  Ref<PhotoOrder> Taken;        // gets the order that there is a photo of
  Ref<MindsOrder> SeenAlready;  // and somebody minds it
  Ref<SpriteRenderer> Sky;
  std::vector<Asset<Sprite>> Skies, Faces;
  Asset<Sprite> FlashedFace;
  std::vector<Asset<Sprite>> SpoiledPhotos;    // of which each day has one...
  std::vector<Ref<SpriteRenderer>> ShowPhoto;  // ...wherever it is seen
  Ref<SceneObject> FirstPhoto;                 // in its frame
  Ref<SceneObject> FirstEnding, SecondEnding;  // of which each visit has one
  SETTINGS(LaidOutLevel, Pencils, floor, FirstOrder, SecondOrder, Taken, SeenAlready, Sky, Skies, Faces,
           FlashedFace, SpoiledPhotos, ShowPhoto, FirstPhoto, FirstEnding, SecondEnding)

  void Init(const PencilRow& row) override;
  Color BackgroundColor() const override { return backgroundColor; }  // of the studio, whatever colours they have

  bool ColoursMatter() const override { return layout.IsSolution(RandomizedPencilSuccessType::BODY_COLOUR); }

  void StandStraight();
  void Blink();  // before the flash
  void OpenEyes();

 private:
  void Dress(Pencil& pencil, const PencilRow::Look& look) const;
  void LieDown(const PencilRow& row) const;
  SpriteRenderer& FaceOf(const Pencil& pencil) const;
};
