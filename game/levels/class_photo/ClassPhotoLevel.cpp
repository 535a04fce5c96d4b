#include "game/levels/class_photo/ClassPhotoLevel.h"

#include <cmath>

#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/layouts/LieApart.h"
#include "game/layouts/TwoOrders.h"
#include "game/levels/class_photo/PhotoOrder.h"
#include "game/levels/pencils/Pencil.h"

REGISTER_COMPONENT(ClassPhotoLevel)

void ClassPhotoLevel::Init(const PencilRow& row) {
  if (!row.data) return;
  for (std::size_t i = 0; i < Pencils.size(); ++i) Dress(*Pencils[i], row.pencils.at(i));
  LieDown(row);
  Sky->sprite = Skies.at(row.sky);
  for (SpriteRenderer* photo : ShowPhoto) photo->sprite = SpoiledPhotos.at(row.spoiled);

  auto fill = [this](PhotoOrder& accepted, const PencilRow::Order& order, RandomizedPencilSuccessType type) {
    for (const int number : order) accepted.objectsOrder.push_back(&Pencils.at(number)->object());
    accepted.isBySize = type == RandomizedPencilSuccessType::LENGTH;
  };
  fill(*FirstOrder, row.firstOrder, row.firstSolution);
  fill(*SecondOrder, row.secondOrder, row.secondSolution);
  m_foundBefore = TwoOrders::FoundBefore();
  FirstPhoto->SetActive(!m_foundBefore.empty());
}

bool ClassPhotoLevel::CheckWinCondition(GameEventData& data) {
  if (!LaidOutLevel::CheckWinCondition(data)) return false;
  (TwoOrders::IsLast(solvedSolutionId, m_foundBefore) ? FirstEnding : SecondEnding)->SetActive(false);
  return true;
}

SpriteRenderer& ClassPhotoLevel::FaceOf(const Pencil& pencil) const {
  return pencil.object().Children().front()->Child("Face")->Need<SpriteRenderer>();
}

// They stand on the bench, and whatever rubbers they have, the longer ones are taller.
void ClassPhotoLevel::Dress(Pencil& pencil, const PencilRow::Look& look) const {
  pencil.SetBodyColour(look.body);
  pencil.SetLeadColour(look.lead);
  if (look.hardness) pencil.SetHardness(look.hardness);
  else pencil.SetHardnessEnabled(false);
  pencil.SetEraser(look.eraser);
  constexpr float kRubber = 1.05f;  // of middle size
  const float length = look.length + kRubber - look.eraser->Units().y;
  pencil.Body->size.y = length;
  pencil.SetTopType(look.top);
  pencil.UpdateVisual(true);
  constexpr float kBelowCollar = 0.78f;
  SpriteRenderer& face = FaceOf(pencil);
  face.sprite = Faces.at(look.face);
  face.object().SetLocalPosition({0, length / 2 - kBelowCollar, 0});
}

// To either side. On the bench they still lean a little, each in its own way.
void ClassPhotoLevel::LieDown(const PencilRow& row) const {
  constexpr float kLying = 90, kPart = 0.35f;  // of how things lie that were dropped
  std::vector<Collider*> lying;
  for (std::size_t i = 0; i < Pencils.size(); ++i) {
    const auto& [at, degrees] = row.lies.at(i);
    SceneObject& pencil = Pencils[i]->object();
    pencil.SetPosition(floor->object().Position() + Vec3(at));
    pencil.SetRotation(std::copysign(kLying, degrees));
    pencil.Children().front()->SetLocalRotation(degrees * kPart);
    lying.push_back(&pencil.Need<Collider>());
  }
  LieApart(lying, *floor, {});
}

void ClassPhotoLevel::StandStraight() {
  constexpr float kSeconds = 0.25f;
  for (const Pencil* pencil : Pencils)
    TheTweens.TurnLocalTo(*pencil->object().Children().front(), 0, kSeconds, {.ease = Ease::OutBack});
}

void ClassPhotoLevel::Blink() {
  for (const Pencil* pencil : Pencils) FaceOf(*pencil).sprite = FlashedFace;
}
void ClassPhotoLevel::OpenEyes() {
  for (std::size_t i = 0; i < Pencils.size(); ++i) FaceOf(*Pencils[i]).sprite = Faces.at(layout.pencils[i].face);
}
