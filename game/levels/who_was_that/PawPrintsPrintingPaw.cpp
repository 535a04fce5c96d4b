#include "game/levels/who_was_that/PawPrintsPrintingPaw.h"

#include <algorithm>
#include <limits>

#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/mechanics/cleaning/Clearables.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(PawPrintsPrintingPaw)

static bool IsShown(const Ref<LevelObject>& print) { return print && print->object().IsActiveItself(); }

bool PawPrintsPrintingPaw::TryPrint(Vec2 startPos, Vec2 targetPos, Callback<> onComplete) {
  const std::vector<Ref<LevelObject>>& prints = Clearables->ClearableObjects;
  if (static_cast<int>(prints.size()) >= MaxTotalPrints) return false;
  if (std::ranges::count_if(prints, IsShown) >= MaxActivePrints) return false;
  object().SetActive(true);
  object().Need<SpriteRenderer>().sprite = ReachSprite;
  object().SetLocalPosition(Vec3(startPos));
  object().SetLocalRotation(AngleOf(targetPos - startPos) + 90);  // it is drawn as if it reached down
  const float half = Extensions::RandomRange(TheWhim, PrintTimeRange) / 2;
  auto reached = [=, this] { OnTargetReached(startPos, half, onComplete); };
  TheTweens.MoveLocal(object(), Vec3(targetPos), half, {.ease = Ease::InSine, .onComplete = {this, reached}});
  return true;
}

float PawPrintsPrintingPaw::DistanceToNextPrint(Vec2 place) const {
  const Vec2 there = object().Parent() ? object().Parent()->Position().xy() + place : place;
  float nearest = std::numeric_limits<float>::max();
  for (const Ref<LevelObject>& print : Clearables->ClearableObjects)
    if (IsShown(print)) nearest = std::min(nearest, Length(print->object().Position().xy() - there));
  return nearest;
}

void PawPrintsPrintingPaw::OnTargetReached(Vec2 returnPos, float time, Callback<> onComplete) {
  object().Need<SpriteRenderer>().sprite = RetractSprite;
  // A floor that is about to leave was clean, and stays so.
  const LevelInterface* level = LevelInterface::Active();
  if (level && level->interactable() && !level->IsTransitioning()) Stamp();
  TheTweens.MoveLocal(object(), Vec3(returnPos), time, {.ease = Ease::InSine, .onComplete = std::move(onComplete)});
}

void PawPrintsPrintingPaw::Stamp() {
  LevelObject& print = NextPrint();
  print.SetPlaced(false);
  print.object().SetPosition(Vec3(object().Position().xy(), print.object().Position().z));
  print.object().SetLocalRotation(object().LocalRotation() + 180);  // toes first
  print.object().SetActive(true);
  Clearables->AddClearableObject(print);
}

LevelObject& PawPrintsPrintingPaw::NextPrint() {
  const std::vector<Ref<LevelObject>>& prints = Clearables->ClearableObjects;
  const auto gone = std::ranges::find_if_not(prints, IsShown);
  if (gone != prints.end() && *gone) return **gone;
  SceneObject& first = prints.front()->object();
  return Instantiate(first, first.Parent())->Need<LevelObject>();
}
