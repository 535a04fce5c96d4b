#include "game/mechanics/fire/Candle.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Clock.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/fire/Match.h"
#include "game/mechanics/fire/Wick.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(Candle)

void Candle::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &Candle::Clicked);
  if (Body) GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(Body->object(), this, &Candle::BodyClicked);
  const auto& [index, setups] = SetupSelfDetails;
  if (HasSelfSetups()) Init(SetupDetails(setups.at(index).settings));
}

void Candle::Disabled() { TheTweens.CancelAll(object()); }

void Candle::Init(const SetupDetails& settings) {
  m_settings = settings;
  m_heightNormal = settings.startHeightNormal;

  m_drips.clear();
  m_dripSprites.clear();
  if (DripsFolder) {
    for (SceneObject* drip : std::vector(DripsFolder->Children())) DestroyNow(drip);
    for (int i = 1; i <= MaxDrips; ++i) {
      SceneObject* drip = NewObject("Drip " + std::to_string(i), DripsFolder);
      drip->SetActive(false);
      auto& picture = *drip->Add<SpriteRenderer>();
      if (Body) Helpers::DrawWith(picture, *Body);
      m_dripSprites.push_back(drip);
    }
  }
  if (Holder && settings.holder) Holder->sprite = settings.holder;
  if (Holder && settings.layout) {
    const float part = settings.candleCount < 2 ? 0.5f : settings.index / (settings.candleCount - 1.0f);
    const float x = Lerp(settings.positionRange.x, settings.positionRange.y, Clamp01(part));
    Holder->object().SetLocalPosition({x + settings.holderXOffset, settings.floorHeight, 0});
  }
  Shape();
  if (Wick) Wick->Init(settings.match);
  SetFlameType(settings.startFlame, false);

  m_candleAudioSource = object().Get<AudioSource>();
  if (!m_candleAudioSource) return;
  m_candleAudioSource->clip = BurnSound;
  m_candleAudioSource->volume = 0;
  m_candleAudioSource->Play();
}

// ---- Its flame

float Candle::WickHeight() const { return Wick ? Wick->object().Position().y : 0; }

bool Candle::PreventSelection() const { return !IsLit() || LevelObject::PreventSelection(); }

void Candle::Clicked(GameEventData& data) {
  const SceneObject* touched = data.SceneObject;
  if (touched && ((Flame && touched == &Flame->object()) || (Wick && touched == &Wick->object())))
    SetFlameType(::FlameType::None, true);
}

void Candle::BodyClicked(ClickTrigger&) { SetFlameType(::FlameType::None, true); }

void Candle::SetFlameType(::FlameType flameType, bool doFlameSfx) {
  if (!Flame) return;
  const ::FlameType before = Flame->FlameType;
  Flame->SetFlameType(flameType, false);
  if (flameType == before) return;
  const bool isMagic = flameType == ::FlameType::Magic;
  if (IsLit()) {
    Flame->SetScale(isMagic ? MagicFlameScale : NormalFlameScale);
    m_dripDelayTime = Extensions::RandomRange(TheWhim, DripFrequencyRange);
  }
  if (doFlameSfx) SoundFX::Play(!IsLit() ? ExtinguishSound : isMagic ? IgniteMagicSound : IgniteNormalSound);
  if (m_candleAudioSource) m_candleAudioSource->volume = IsLit() ? burnVolume : 0;
  m_settings.startFlame = flameType;
  if (HasSelfSetups()) SetupSelfDetails.setups.at(SetupSelfDetails.SetupIndex).settings = m_settings;
  if (!IsLit()) {
    if (Wick) Wick->ShowSmoke();
    GameEventManager::AddGameEvent<GameEvent_ObjectPositioned>({.LevelObject = this});
  }
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
}

// ---- Burning

void Candle::Update() {
  if (IsLit()) Burn();
  if (m_settings.layout) StandInRow();
  Shape();
  Melt();
  if (m_settings.drips) UpdateDrips();
}

void Candle::Burn() {
  const float direction = Flame->FlameType == ::FlameType::Magic ? BURN_UP : BURN_DOWN;
  m_heightNormal = Clamp01(m_heightNormal + TheClock.frame * m_settings.burnSpeed * direction);
  if (!ExtinguishAtMinMaxSize || (m_heightNormal > 0 && m_heightNormal < 1)) return;
  Shape();  // whoever hears of it measures it
  SetFlameType(::FlameType::None, true);
}

void Candle::StandInRow() {
  if (!Holder) return;
  const Rect view = Helpers::WorldScreenBounds().Flat();
  const float step = view.Size().x / static_cast<float>(m_settings.candleCount + 1);
  const float x = view.min.x + step * static_cast<float>(m_settings.index + 1) + m_settings.holderXOffset;
  Holder->object().SetLocalPosition({x, m_settings.floorHeight, 0});
}

// Its body's picture goes on upwards rather than being stretched, so that the wax keeps its grain.
void Candle::Shape() {
  if (!Body || !Body->sprite) return;
  const Vec2 piece = Body->sprite->Units();
  Body->size = {piece.x, piece.y * (1 + Lerp(BodyHeightRange.x, BodyHeightRange.y, m_heightNormal))};
  if (Holder) {
    const float holderHeight = Holder->sprite ? Holder->sprite->Units().y : 0;
    Body->object().SetLocalPosition(Holder->object().LocalPosition() +
                                    Vec3(-m_settings.holderXOffset, holderHeight - m_settings.holderDepth, 0));
  }
  if (auto* touchable = Body->object().Get<BoxCollider>(); touchable && touchable->Size().y != Body->size.y) {
    touchable->SetSize({touchable->Size().x, Body->size.y});
    touchable->SetOffset({0, Body->size.y / 2});
  }
  const float overlap = static_cast<float>(TipYOffsetInPixels) / Body->sprite->pixelsPerUnit;
  if (Tip) Tip->object().SetLocalPosition(Body->object().LocalPosition() + Vec3(0, Body->size.y - overlap, 0));
}

void Candle::Melt() {
  const auto& frames = m_settings.meltFrames;
  if (Tip && !frames.empty())
    Tip->sprite = frames[static_cast<std::size_t>((1 - m_heightNormal) * static_cast<float>(frames.size() - 1))];
}

// ---- Drips

void Candle::UpdateDrips() {
  if (IsLit() && m_dripDelayTime > 0 && (m_dripDelayTime -= TheClock.frame) <= 0) {
    m_dripDelayTime = Extensions::RandomRange(TheWhim, DripFrequencyRange);
    StartDrip(TheWhim.Unit() >= 0.5f);
  }
  std::erase_if(m_drips, [this](Drip& drip) { return !UpdateDrip(drip); });
}

void Candle::StartDrip(bool isLeft) {
  const auto free = std::ranges::find_if(m_dripSprites, [](SceneObject* drip) { return !drip->IsActiveItself(); });
  const auto& sprites = isLeft ? LeftDripSprites : RightDripSprites;
  if (free == m_dripSprites.end() || sprites.empty() || DripCurves.empty()) return;
  SceneObject& go = **free;
  go.SetActive(true);
  const Vec3 foot = Body->object().Position();
  go.SetPosition({foot.x + (isLeft ? LeftDripOffset : RightDripOffset), foot.y, foot.z});
  go.Need<SpriteRenderer>().sprite = Extensions::RandomElement(TheWhim, sprites);
  const float life = Extensions::RandomRange(TheWhim, DripLifetimeRange);
  m_drips.push_back(
      {&go, &Extensions::RandomElement(TheWhim, DripCurves), life, life, Flame->FlameType == ::FlameType::Magic});
}

bool Candle::UpdateDrip(Drip& drip) const {
  drip.lifeTime -= TheClock.frame;
  const float progress = 1 - Clamp01(drip.lifeTime / drip.startTime);
  const Vec3 scale = drip.go->LocalScale(), place = drip.go->Position();
  drip.go->SetLocalScale({drip.curve->At(progress), scale.y, scale.z});
  const float top = (WickHeight() + Tip->object().Position().y) / 2;
  const float foot = Body->object().Position().y + drip.go->Need<SpriteRenderer>().sprite->Units().y;
  const float run = Clamp01(std::sin(progress * kPi / 2)), way = drip.rises ? 1 - run : run;
  drip.go->SetPosition({place.x, Lerp(top, foot, way), place.z});
  if (progress == 1) drip.go->SetActive(false);
  return progress < 1;
}
