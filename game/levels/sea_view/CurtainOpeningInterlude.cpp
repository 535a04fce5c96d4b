#include "game/levels/sea_view/CurtainOpeningInterlude.h"

#include "engine/render/SpriteRenderer.h"
#include "game/audio/Music.h"
#include "game/levels/sea_view/CurtainCloth.h"
#include "game/mechanics/sliding/Expandable.h"

REGISTER_COMPONENT(CurtainOpeningInterlude)

void CurtainOpeningInterlude::OnTrigger() {
  for (SpriteRenderer* backing : backingCurtains)
    if (backing) backing->SetEnabled(false);
  Gather(leftCurtains);
  Gather(rightCurtains);
  AnimSequenceInterlude::OnTrigger();
  auto* song = object().Get<QueueMusic>();
  if (Music* music = Music::Instance(); song && music) music->QueueSong(song, false);
}

void CurtainOpeningInterlude::Gather(const std::vector<Ref<Expandable>>& curtains) const {
  float taken = 0;  // of the rail
  for (Expandable* curtain : curtains) {
    const auto& cloth = curtain->object().Need<CurtainCloth>();
    taken += gathered;
    curtain->SetEnabled(false);
    TheTweens.MoveLocalX(curtain->object(), cloth.HeldAt(cloth.side * (cloth.end - taken)), curtainOpeningTime,
                         {.ease = type});
  }
}
