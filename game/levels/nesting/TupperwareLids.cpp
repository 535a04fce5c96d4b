#include "game/levels/nesting/TupperwareLids.h"

#include <algorithm>

#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "engine/render/Renderer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Beckons.h"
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

void TupperwareLids::LidPlaced(DragObject&) {
  if (LiesOneAlone()) ++m_triedAlone;
  m_shake = Shake();
  Curse();
  const int lids = static_cast<int>(dragObjects->size());
  auto isNext = [&](const auto& list) { return m_lidPlacedIndex < std::min(lids, static_cast<int>(list.size())); };
  if (isNext(lidsIncorrectSfx)) SoundFX::Play(lidsIncorrectSfx[m_lidPlacedIndex]);
  if (isNext(lidsMusicQueues)) Play(lidsMusicQueues[m_lidPlacedIndex++]);
}

Routine TupperwareLids::Shake() {
  auto turn = [this](float to, float seconds, Ease ease) {
    if (tupperwareStack) TheTweens.TurnTo(*tupperwareStack, to, seconds, {.ease = ease});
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
  auto silence = [this] {
    noiseContainer->SetActive(false);
    if (adviser && m_triedAlone > 1 && LiesOneAlone()) adviser->Ask();
  };
  m_silence = TheTweens.Call(noiseDuration, {this, silence}, {.on = noiseContainer});
}

bool TupperwareLids::LiesOneAlone() const { return std::ranges::count_if(*dragObjects, &DragObject::Placed) == 1; }

void TupperwareLids::TransitionOut() {
  if (transitionOutTween == 0)
    transitionOutTween = TheTweens.Call(transitionDelay.y, {this, &TupperwareLids::Fall}, {.on = &object()});
}

void TupperwareLids::Fall() {
  constexpr float outOfView = -10;
  SoundFX::Play(lidsFallSfx);
  if (!tupperwareStack) return;
  auto isGone = [this] { tupperwareStack->SetActive(false); };  // or the level would take it along as it leaves
  TheTweens.MoveY(*tupperwareStack, outOfView, transitionSpeed.y, {.ease = Ease::InSine, .onComplete = {this, isGone}});
  TheTweens.TurnTo(*tupperwareStack, Helpers::PosOrNeg(TheWhim, 2 * stackShakeAmount), transitionSpeed.y,
                   {.ease = Ease::InSine});
}
