#include "game/levels/muddy_boots/ElusiveTail.h"

#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/mechanics/cleaning/DirtyObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ElusiveTail)

void ElusiveTail::Started() {
  Beckons::Started();
  m_root = object().LocalPosition();
}

Vec2 ElusiveTail::Root() const { return object().Parent()->ToWorld(m_root).xy(); }

void ElusiveTail::Update() {
  tip->collider->SetEnabled(patience == 0);  // however fast the brush is
  if (TheTweens.IsRunning(m_swing)) return;
  if (brush->isBeingHeld) {
    m_step = 0;
    const bool isNear = Length((brush->objectPos - tip->object().Position()).xy()) < reach;
    if (isNear && patience > 0 && tip->DirtyIndex() > 0) Flee();
  } else if (m_step > 0 || (LevelObject::AreAllPlaced(others) && tip->DirtyIndex() > 0 && CanFetchBrush())) GoOn();
}

bool ElusiveTail::CanFetchBrush() const {
  return brush->object().Position().x - Root().x > fetchesFrom && brush->IsAtRest();
}

bool ElusiveTail::IsDue() const {
  return tip->DirtyIndex() > 0 && m_step == 0 && !brush->isBeingHeld && !CanFetchBrush() && Beckons::IsDue();
}

void ElusiveTail::Swing(float degrees, float seconds, Ease ease) {
  m_swing = TheTweens.TurnLocalTo(object(), degrees, seconds, {.ease = ease});
}

void ElusiveTail::TakeSide(float side) {
  constexpr float seconds = 0.18f;
  TheTweens.MoveLocalX(object(), side * m_root.x, seconds);
  TheTweens.Scale(object(), {side, 1, 1}, seconds);
}

void ElusiveTail::Flee() {
  constexpr struct {
    float side, degrees;
  } places[] = {{1, 0}, {1, -38}, {-1, 0}, {1, 14}, {-1, 22}};
  if (LevelObject::AreAllPlaced(others)) --patience;
  m_hidden = patience == 0 ? 0 : (m_hidden + 1) % static_cast<int>(std::size(places));
  TakeSide(places[m_hidden].side);
  Swing(places[m_hidden].degrees * places[m_hidden].side, 0.18f, Ease::OutBack);
  SoundFX::Play(GetAsset<AudioClip>("puff"));
}

void ElusiveTail::Beckon() {
  constexpr float degrees = 16, seconds = 0.9f;
  m_swing = TheTweens.TurnBy(object(), degrees, seconds, {.ease = Ease::Punch});
  SoundFX::Play(GetAsset<AudioClip>("puff"));
}

void ElusiveTail::GoOn() {
  constexpr float raised = -12, lowered = -34;
  switch (m_step++) {
    case 0:
      TakeSide(1);
      brush->SlideTo(Vec3(Root() + brushesAt));
      return Swing(raised, 0.9f, Ease::InOutSine);  // until the brush has fallen
    case 1:
      TheTweens.TurnTo(brush->object(), 180, 0.3f, {.ease = Ease::OutBack});
      return Swing(raised, 0.4f, Ease::InOutSine);
    case 2:
    case 4: return Swing(lowered, 0.22f, Ease::OutQuad);
    case 3:
    case 5:
      if (tip->DirtyIndex() > 0) tip->Clean();
      return Swing(raised, 0.3f, Ease::InOutSine);
    default:
      m_step = m_hidden = 0;
      TheTweens.TurnTo(brush->object(), 0, 0.3f);
      Swing(0, 0.4f, Ease::OutBack);
  }
}
