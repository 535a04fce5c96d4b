#include "game/levels/sea_view/CurtainOpeningInterlude.h"

#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(CurtainOpeningInterlude)

void CurtainOpeningInterlude::OnTrigger() {
  for (SpriteRenderer* backing : backingCurtains)
    if (backing) backing->SetEnabled(false);
  Slide(leftCurtains, -curtainOpenDistance);
  Slide(rightCurtains, curtainOpenDistance);
  AnimSequenceInterlude::OnTrigger();
  auto* song = object().Get<QueueMusic>();
  if (Music* music = Music::Instance(); song && music) music->QueueSong(song, false);
}

void CurtainOpeningInterlude::Slide(const std::vector<Ref<Expandable>>& curtains, float by) const {
  for (Expandable* curtain : curtains) {
    if (!curtain) continue;
    curtain->SetEnabled(false);
    TheTweens.MoveLocalX(curtain->object(), curtain->object().LocalPosition().x + by, curtainOpeningTime,
                         {.ease = type});
  }
}
