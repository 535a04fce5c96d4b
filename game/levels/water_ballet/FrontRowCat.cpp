#include "game/levels/water_ballet/FrontRowCat.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/SongClock.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"

REGISTER_COMPONENT(FrontRowCat)

void FrontRowCat::Started() {
  m_seat = object().LocalPosition();
  Update();
}

void FrontRowCat::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_DanceCompleted>(this, &FrontRowCat::DanceCompleted);
}

void FrontRowCat::Update() {
  constexpr float kBar = 3, kSpeed = 2.5f;
  m_hidden = Approach(m_hidden, m_isThere ? 0 : 1, TheClock.frame, kSpeed);
  const float sinceDrop = SongClock::Get().PartOfStep(kBar), duck = ducks * std::exp(-6 * sinceDrop);
  object().SetLocalPosition(m_seat + Vec3(hides * std::min(1.0f, m_hidden + duck)));
}
