#include "game/levels/television_shelf/Copycat.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/answers/Answers.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/levels/television_shelf/GameboyMiniGame.h"

REGISTER_COMPONENT(Copycat)

void Copycat::Started() { m_home = object().LocalPosition().x; }

void Copycat::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &Copycat::Clicked); }

void Copycat::Clicked(GameEventData& data) {
  if (Helpers::IndexOf(console->gameBoyData.buttons, data.SceneObject) < 0) return;
  m_asleep = 0;
  BothHop();
}

void Copycat::BothHop() const {
  for (SceneObject* cat : {&object(), &console->gameBoyData.shape->object()}) cat->Need<Answers>().Answer();
}

void Copycat::Update() {
  const GameboyMiniGame::GameBoyData& game = console->gameBoyData;
  const bool isAsleep = game.shapeIndex == 0;
  m_asleep = isAsleep && !console->IsMinigameSolved() ? m_asleep + TheClock.frame : 0;
  if (m_asleep > nap) console->SwitchShape(), BothHop();
  Vec3 at = object().LocalPosition();
  at.x = Approach(at.x, m_home + reach * game.shapePosition.x, TheClock.frame, 12);
  object().SetLocalPosition(at);
  for (int i = 0; i < static_cast<int>(poses.size()); ++i) poses[i]->SetActive(i == game.shapeIndex);
}
