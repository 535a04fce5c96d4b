#include "game/levels/picnic/TupperwareLids.h"

#include <algorithm>

#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "engine/render/Renderer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Maths.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TupperwareLids)

static void Play(QueueMusic* music) {
  if (music && music->object().IsActive() && Music::Instance()) Music::Instance()->QueueSong(music, false);
}

void TupperwareLids::Enabled() {
  Draggables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(dragObjects, this, &TupperwareLids::LidPlaced);
}

void TupperwareLids::Started() {
  Draggables::Started();
  for (DragObject* lid : dragObjects) {
    lid->Init();
    m_homes.push_back(lid->object().LocalPosition());
    lid->object().SetLocalScale({0, 0, 1});
    lid->object().SetActive(false);
  }
  object().SetRotation(180);
  if (!debugLids) return;
  object().SetParent(nullptr, Keep::Local);
  TheTweens.Call(0.1f, {this, &TupperwareLids::TransitionIn}, {.on = &object()});
}

// ---- They come

void TupperwareLids::TransitionIn() {
  auto toFront = [this] {
    for (DragObject* lid : dragObjects)
      if (auto* group = lid ? lid->object().Get<SortingGroup>() : nullptr)
        group->sortingLayer = SortingLayer::Foreground;
  };
  TheTweens.TurnTo(object(), 0, transitionSpeed.x, {.ease = Ease::OutQuad, .onComplete = {this, toFront}});
  for (std::size_t i = 0; i < dragObjects->size(); ++i)
    if (DragObject* lid = dragObjects[i]) FlyIn(*lid, m_homes[i], (transitionDelay.x + i) * transitionInStagger);
  float later = 0;
  for (Component* component : object().Components())
    if (auto* music = dynamic_cast<QueueMusic*>(component)) {
      TheTweens.Call(later, {this, [music = Ref(music)] { Play(music); }}, {.on = &object()});
      later += 2;
    }
}

void TupperwareLids::FlyIn(DragObject& lid, Vec3 home, float delay) {
  SceneObject& it = lid.object();
  it.SetPosition({0, 0, it.Position().z});
  it.SetActive(true);
  TheTweens.Scale(it, {1, 1, 1}, transitionSpeed.x, {.ease = Ease::OutBack, .delay = delay});
  TheTweens.MoveLocal(it, home, transitionSpeed.x, {.ease = Ease::OutQuad, .delay = delay});
  TheTweens.Call(delay, {this, [this] { SoundFX::Play(lidsTransitionInSfx); }}, {.on = &it});
}

// ---- They don't fit

bool TupperwareLids::HasLidOnPile() const {
  return std::ranges::any_of(dragObjects, [](const DragObject* lid) { return lid && lid->Placed(); });
}

void TupperwareLids::LidPlaced(DragObject&) {
  m_hasBegun = true;
  m_shake = Shake();
  Curse();
  const auto isFor = [this](const auto& each) {
    return m_lidPlacedIndex < static_cast<int>(std::min(dragObjects->size(), each.size()));
  };
  if (isFor(lidsIncorrectSfx)) SoundFX::Play(lidsIncorrectSfx[m_lidPlacedIndex]);
  if (isFor(lidsMusicQueues)) Play(lidsMusicQueues[m_lidPlacedIndex++]);
}

Routine TupperwareLids::Shake() {
  auto turn = [this](float to, float seconds, Ease ease) {
    TheTweens.Cancel(m_turn);
    if (tupperwareStack) m_turn = TheTweens.TurnTo(*tupperwareStack, to, seconds, {.ease = ease});
    return Seconds(seconds);
  };
  co_await turn(stackShakeAmount, stackShakeSpeed / 2, Ease::OutCirc);
  co_await turn(-stackShakeAmount, stackShakeSpeed, Ease::OutCirc);
  co_await turn(0, stackShakeSpeed * 2, Ease::OutElastic);
  if (!IsSolved || transitioningOut) co_return;
  transitioningOut = true;
  TransitionOut();
}

void TupperwareLids::Curse() {
  if (!noiseContainer) return;
  noiseContainer->SetLocalScale({Helpers::PosOrNeg(TheWhim, 1), Helpers::PosOrNeg(TheWhim, 1), 1});
  noiseContainer->SetActive(true);
  TheTweens.Cancel(m_silence);
  auto silence = [this] { noiseContainer->SetActive(false); };
  m_silence = TheTweens.Call(noiseDuration, {this, silence}, {.on = noiseContainer});
}

void TupperwareLids::TransitionOut() {
  if (transitionOutTween == 0)
    transitionOutTween = TheTweens.Call(transitionDelay.y, {this, &TupperwareLids::Fall}, {.on = &object()});
}

void TupperwareLids::Fall() {
  constexpr float outOfView = -17;  // with all that lies on it, also on a high screen
  SoundFX::Play(lidsFallSfx);
  if (!tupperwareStack) return;
  TheTweens.MoveY(*tupperwareStack, outOfView, transitionSpeed.y, {.ease = Ease::InSine});
  TheTweens.TurnTo(*tupperwareStack, Helpers::PosOrNeg(TheWhim, 2 * stackShakeAmount), transitionSpeed.y,
                   {.ease = Ease::InSine});
}
