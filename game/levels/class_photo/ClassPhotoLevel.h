#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/class_photo/PencilRow.h"

class Collider;
class Pencil;
class PhotoOrder;
class SpriteRenderer;

// Pencils line up for their photo, in two ways. The first one hangs in the frame from then on, and whoever has them
// line up like that again gets another one of its kind.
class ClassPhotoLevel : public LaidOutLevel<PencilRow> {
 public:
  std::vector<Ref<Pencil>> Pencils;  // as the layout counts them; each has a "Face" in its first child
  Ref<Collider> floor;               // on which they lie at first
  Ref<PhotoOrder> FirstOrder, SecondOrder;
  Ref<SpriteRenderer> Sky;
  std::vector<Asset<Sprite>> Skies, Faces;
  Asset<Sprite> FlashedFace;
  std::vector<Asset<Sprite>> SpoiledPhotos;    // of which each day has one...
  std::vector<Ref<SpriteRenderer>> ShowPhoto;  // ...wherever it is seen
  Ref<SceneObject> FirstPhoto;                 // in its frame
  Ref<SceneObject> FirstEnding, SecondEnding;  // the latter once both orders have been found
  SETTINGS(LaidOutLevel, Pencils, floor, FirstOrder, SecondOrder, Sky, Skies, Faces, FlashedFace, SpoiledPhotos,
           ShowPhoto, FirstPhoto, FirstEnding, SecondEnding)

  void Init(const PencilRow& row) override;
  Color BackgroundColor() const override { return backgroundColor; }  // of the studio, whatever colours they have

  bool ColoursMatter() const override { return layout.IsSolution(RandomizedPencilSuccessType::BODY_COLOUR); }
  bool CheckWinCondition(GameEventData& data) override;

  void StandStraight();
  void Blink();  // before the flash
  void OpenEyes();

 private:
  void Dress(Pencil& pencil, const PencilRow::Look& look) const;
  void LieDown(const PencilRow& row) const;
  SpriteRenderer& FaceOf(const Pencil& pencil) const;

  std::vector<std::string> m_foundBefore;
};
