#include "game/levels/sparkler/CollectedMark.h"

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/mechanics/fire/Matchbox.h"

REGISTER_COMPONENT(CollectedMark)

bool CollectedMark::IsThere() const {
  return std::ranges::any_of(Matchbox->Matches, [this](const Match* match) {
    return match->Color == Color || match->Color == MatchColor::White;
  });
}

void CollectedMark::Update() {
  constexpr float pull = 9, pop = 1.3f, seconds = 0.35f;
  const bool isThere = IsThere();
  if (isThere && !m_wasThere) {
    TheTweens.Scale(object(), object().LocalScale() * pop, seconds, {.ease = Ease::Punch});
    if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(static_cast<int>(Matchbox->Matches.size()) - 1);
  }
  m_wasThere = isThere;
  float& opacity = object().Need<SpriteRenderer>().color.a;
  opacity = Approach(opacity, isThere ? 1 : Pale, TheClock.frame, pull);
}
