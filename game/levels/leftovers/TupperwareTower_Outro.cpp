#include "game/levels/leftovers/TupperwareTower_Outro.h"

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/levels/leftovers/TupperwareTower.h"

REGISTER_COMPONENT(TupperwareTower_Outro)

void TupperwareTower_Outro::Started() {
  Interlude::Started();
  tower = object().Parent()->GetInChildren<TupperwareTower>();
  fallingBlocks = object().GetInChildren<StackableGrid>();
  if (!fallingBlocks) return;
  for (GridObject* block : fallingBlocks->gridObjects) {
    auto& box = dynamic_cast<TupperwareTowerObject&>(*block);
    box.inPlay = box.isLocked = true;
    box.object().SetActive(false);
  }
}

void TupperwareTower_Outro::QueueOutroMusic() {
  auto* request = object().Get<QueueMusic>();
  Music* music = Music::Instance();
  if (!request || !music) return;
  music->ResetQueues(false);
  music->QueueSong(request, false);
}

void TupperwareTower_Outro::OnTrigger() {
  if (GameCursor* hand = GameCursor::Input()) hand->HideCursor();
  TransitionUpwards();
  TheTweens.Call(dropBlocksDelay, {this, &TupperwareTower_Outro::DoFallingBlocks}, {.on = &object()});
}

void TupperwareTower_Outro::TestInterlude() {
  for (GridObject* box : std::vector(tower->gridObjects)) {
    box->object().SetParent(&tower->foundationBlocks->object());
    box->SetPlaced(true);
  }
  tower->TowerIsCompleted();
  Interlude::TestInterlude();
}

void TupperwareTower_Outro::TransitionUpwards() {
  if (!tower || !tower->foundationBlocks) return DoFinale();
  const float before = tower->ascentDistance;
  const float height = tower->MoonHeight() - before;
  auto rise = [this, before, height, from = tower->foundationBlocks->object().LocalPosition()](float part, float) {
    if (!tower || !tower->foundationBlocks) return;
    tower->isAscending = true;
    tower->ascentDistance = before + height * part;
    tower->foundationBlocks->object().SetLocalPosition(from - Vec3(0, height * part));
    for (const Ref<LevelObject>& thing : currentLevel->allLevelObjects()) {
      auto* box = thing.As<TupperwareTowerObject>();
      if (box && !box->inPlay && !box->isLocked) box->dropSpeed += transitionSpeed * part;
    }
  };
  TheTweens.Value(0, 1, transitionSpeed,
                  {.ease = Ease::InOutQuart,
                   .onStep = {this, rise},
                   .onComplete = {this, &TupperwareTower_Outro::DoFinale},
                   .on = &object()});
}

void TupperwareTower_Outro::DoFallingBlocks() {
  if (!fallingBlocks || !tower) return;
  float delay = 0;
  for (GridObject* block : fallingBlocks->gridObjects) {
    if (!block) continue;
    block->object().SetActive(true);
    delay += TheRandom.Float(tower->autoBlockStagger.x, tower->autoBlockStagger.y);
    auto drop = [block] {
      block->dropTiltRandom = false;
      block->DropObject(true);
    };
    TheTweens.Call(delay, {block, drop}, {.on = &object()});
  }
}

void TupperwareTower_Outro::HideFallingBlocks() {
  if (!fallingBlocks) return;
  for (GridObject* block : fallingBlocks->gridObjects)
    if (block) block->object().SetActive(false);
}

void TupperwareTower_Outro::DoFinale() {
  auto begin = [this] {
    if (!finale) return FinaleComplete();
    if (auto* picture = finale->Get<SpriteRenderer>())
      Helpers::SetRendererSortLayer(*picture, SortingLayer::Foreground);
    for (const Ref<SceneObject>& part : {finale, finaleSecondaryElements})
      if (auto* animator = part ? part->Get<Animator>() : nullptr) animator->SetTrigger("Finale");
  };
  TheTweens.Call(finaleStartDelay, {this, begin}, {.on = &object()});
}
