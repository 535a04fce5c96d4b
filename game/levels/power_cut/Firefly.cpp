#include "game/levels/power_cut/Firefly.h"

#include "engine/audio/AudioClip.h"
#include "engine/core/Waits.h"
#include "engine/maths/Numbers.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/levels/power_cut/CandlesObjectController.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Wick.h"

REGISTER_COMPONENT(Firefly)

constexpr float kHop = 0.42f;  // seconds

void Firefly::Started() {
  Interlude::Started();
  m_home = object().LocalPosition();
}

void Firefly::Enabled() {
  Interlude::Enabled();
  if (candles)
    GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(candles->Candles, this, &Firefly::CandleChanged);
}

void Firefly::Update() {
  Interlude::Update();
  if (candles && !eventQueued) LightStreet();
}

void Firefly::LightStreet() {
  const std::vector<bool> fit = candles->StandWithMost();
  for (std::size_t house = 0; house < std::min(lights.size(), fit.size()); ++house) {
    SoundFX* sounds = fit[house] && !lights[house]->IsActive() && IsAnyLit() ? SoundFX::Instance() : nullptr;
    lights[house]->SetActive(fit[house]);
    if (sounds) sounds->Placed(static_cast<int>(house));
  }
  const int before = std::exchange(m_litHouses, static_cast<int>(std::ranges::count(fit, true)));
  const std::size_t roof = std::max(m_litHouses - 2, 0);
  if (m_litHouses != before && cat && roof < roofs.size() && cat->LocalPosition().xy() != roofs[roof])
    Hop(*cat, roofs[roof], 0.8f, kHop);
}

void Firefly::CandleChanged(Candle&) {
  if (eventQueued || !IsAnyLit()) return;
  m_walk.Stop();
  if (object().LocalPosition() != m_home) FlyTo(m_home.xy(), 1);
}

bool Firefly::IsAnyLit() const { return std::ranges::any_of(*candles->Candles, &Candle::IsLit); }

bool Firefly::IsInVain() const { return candles && !eventQueued && !m_walk.IsRunning() && !IsAnyLit(); }

Routine Firefly::Visit() {
  const int inLine = candles->CountInLine();
  co_await FlyTo(PlaceOn(0), 1.1f);
  for (int wick = 1; wick < inLine; ++wick) co_await HopTo(wick);
  co_await MissWick(inLine);
  co_await FlyTo(m_home.xy(), 1);
}

// One more step like the last, and there is none: so high, or so low?
Wait Firefly::MissWick(int wick) {
  constexpr float hesitation = 0.35f;
  const Vec2 last = PlaceOn(wick - 1), step = last - PlaceOn(wick - 2);
  MoveTo({PlaceOn(wick).x, last.y + step.y}, kHop, 0.6f, Ease::Linear);
  TheTweens.TurnBy(object(), 14, hesitation, {.ease = Ease::Punch, .delay = kHop});
  TheTweens.TurnBy(object(), 14, hesitation, {.ease = Ease::Punch, .delay = kHop + hesitation});
  return Seconds(kHop + 2 * hesitation);
}

void Firefly::OnTrigger() {
  m_walk.Stop();
  m_walk = WalkToTheEnd();
}

Routine Firefly::WalkToTheEnd() {
  co_await FlyTo(PlaceOn(0), 0.7f);
  Light(0);
  for (int wick = 1; CandleAt(wick); ++wick) {
    co_await HopTo(wick);
    Light(wick);
  }
  int number = 0;
  for (SceneObject* light : lights) {
    if (light->IsActive()) continue;
    co_await FlyTo(light->LocalPosition().xy(), 0.4f);
    light->SetActive(true);
    if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(number++);
  }
  InterludeEventPerformed();
}

// ---- On its way

Candle* Firefly::CandleAt(int place) const {
  return candles && place < static_cast<int>(candles->Candles->size()) ? &*(*candles->Candles)[place] : nullptr;
}

void Firefly::Light(int wick) {
  Candle* candle = CandleAt(wick);
  if (!candle) return;
  candle->SetFlameType(::FlameType::Normal, true);
  candle->SetEnabled(false);  // it burns, and keeps its height
}

Vec2 Firefly::PlaceOn(int wick) const {
  constexpr float overFlame = 1;
  const Candle* candle = CandleAt(wick);
  if (!candle || !candle->Wick) return object().LocalPosition().xy();
  const Vec3 place = candle->Wick->object().Position() + Vec3(0, overFlame, 0);
  return object().Parent()->ToLocal(place).xy();
}

Wait Firefly::FlyTo(Vec2 place, float seconds) {
  constexpr float volume = 0.6f;
  SoundFX::Play(wings, volume);
  MoveTo(place, seconds, 0.5f, Ease::InOutSine);
  return Seconds(seconds);
}

Wait Firefly::HopTo(int wick) {
  constexpr float rest = 0.12f;
  MoveTo(PlaceOn(wick), kHop, 0.6f, Ease::Linear);
  return Seconds(kHop + rest);
}

void Firefly::MoveTo(Vec2 place, float seconds, float height, Ease ease) {
  TheTweens.Cancel(m_move);
  const Vec3 from = object().LocalPosition();
  object().SetLocalScale({place.x < from.x ? -1.0f : 1.0f, 1, 1});
  auto step = [=, this](float part, float) {
    const Vec2 now = Lerp(from.xy(), place, part) + Vec2{0, height * std::sin(part * kPi)};
    object().SetLocalPosition({now.x, now.y, from.z});
  };
  m_move = TheTweens.Value(0, 1, seconds, {.ease = ease, .onStep = {this, step}, .on = &object()});
}
