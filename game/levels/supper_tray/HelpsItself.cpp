#include "game/levels/supper_tray/HelpsItself.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(HelpsItself)

void HelpsItself::Started() { RegisterObjectController(); }

void HelpsItself::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(handles, this, &HelpsItself::Touched);
}

// ---- What they want

bool HelpsItself::IsInOwn(const DragObjectBase& thing) const {
  return thing.IsAtRest() && own->Contains(thing.object().Position().xy());
}

bool HelpsItself::IsOnTray(const DragObjectBase& thing) const {
  return thing.IsAtRest() && tray->Contains(thing.object().Position().xy());
}

bool HelpsItself::IsOurs(const DragObjectBase& thing) const { return IsOnTray(thing) && !IsInOwn(thing); }

DragObjectBase* HelpsItself::Wanted() const {
  for (DragObjectBase* thing : supper) {
    if (thing == m_has) break;
    if (IsOurs(*thing)) return thing;
  }
  return nullptr;
}

void HelpsItself::Update() {
  HoldOn();
  Take();
  Reach();
  head->SetBool("Busy", m_has);
  Refuse(*fork);
  if (IsSolved) return;
  if (m_has && m_has->isBeingHeld) m_has = nullptr;
  for (DragObjectBase* thing : supper) Refuse(*thing);

  DragObjectBase* wanted = m_takes || m_holds ? nullptr : Wanted();
  if (wanted && wanted != m_wants) head->SetTrigger("Smells");
  m_tempted = wanted && wanted == m_wants ? m_tempted + TheClock.frame : 0;
  m_wants = wanted;
  if (m_tempted > patience) {
    m_takes = wanted;
    Helpers::DrawWith(*m_takes->renderer, *arm, -2);
    m_takes->SetInteractable(false);
  }
  const DragObjectBase *best = supper.front(), *chews = m_takes ? m_takes : m_has;
  if (chews && chews != best && IsInOwn(*best)) Report(true);
}

// ---- What our fork wants

DragObjectBase* HelpsItself::Tried() const {
  if (IsSolved || m_takes || Wanted() || !IsOnTray(*fork)) return nullptr;
  const auto food = std::ranges::find_if(supper, [this](const auto& thing) { return IsOnTray(*thing); });
  return food == supper.end() ? nullptr : &**food;
}

Routine HelpsItself::Prick() {
  constexpr Vec2 belowTines{0.2f, -1.1f};
  const Ref<DragObjectBase> food = Tried();
  const Vec3 lay = fork->object().Position();
  fork->SlideTo({food->object().Position().xy() + belowTines, lay.z});
  co_await Until([this] { return !fork->IsSliding(); });
  if (fork->isBeingHeld || IsSolved) co_return;
  if (food == supper.front()) head->SetTrigger("Smells");
  else food->object().Need<Answers>().Answer();
  fork->SlideTo(lay);
}

// ---- What they do about it

bool HelpsItself::IsBetter(const DragObjectBase& thing) const {
  const auto first = std::ranges::find_if(supper, [&](const auto& it) { return it == &thing || it == m_has; });
  return first != supper.end() && *first == &thing;
}

void HelpsItself::Refuse(DragObjectBase& thing) {
  const bool isTheirs = &thing == m_has || &thing == m_takes;
  if (isTheirs || !thing.IsAtRest() || !face->Contains(thing.object().Position().xy())) return;
  if (!m_takes && IsBetter(thing)) {
    if (m_has) m_has->SlideTo({plate->Position().xy(), m_has->object().Position().z});
    thing.SlideTo(hoard->Position());
    m_has = &thing;
    return;
  }
  const bool isPlateFree = std::ranges::none_of(supper, [this](const auto& other) { return IsOurs(*other); });
  if (isPlateFree) thing.SlideTo({plate->Position().xy(), thing.object().Position().z});
  else thing.SlideOutOf(*face);
  head->SetTrigger("Minds");
}

void HelpsItself::Touched(ClickTrigger&) {
  m_isTouched = true;
  if (const GameCursor* hand = GameCursor::Input()) m_touchedAt = hand->cursorWorldPos;
}

void HelpsItself::HoldOn() {
  constexpr float kPulls = 0.3f;  // units
  const GameCursor* hand = GameCursor::Input();
  if (!hand || !InputHelpers::InputGrab() || m_takes || IsSolved) m_isTouched = m_holds = false;
  if (!m_isTouched || m_holds || Length(hand->cursorWorldPos - m_touchedAt) < kPulls) return;
  m_holds = true;
  head->SetTrigger("Minds");
}

void HelpsItself::Take() {
  constexpr float kSeconds = 0.3f;
  m_reach = Clamp01(m_reach + (m_takes || m_holds ? TheClock.frame : -TheClock.frame) / kSeconds);
  if (!m_takes || m_reach < 1 || m_takes->IsSliding()) return;
  m_drags = !m_drags;
  if (m_drags) {
    if (m_takes->objectSFX) m_takes->objectSFX->PickedUp();
    if (m_has) m_has->SlideTo(m_takes->object().Position());
    m_has = nullptr;
    m_takes->SlideTo(hoard->Position());
  } else {
    m_takes->SetInteractable(!IsSolved);
    m_has = std::exchange(m_takes, nullptr);
  }
}

void HelpsItself::Reach() {
  const bool isOut = m_reach > 0;
  if (isOut != arm->object().IsActive()) arm->object().SetActive(isOut), resting->SetActive(!isOut);
  if (!isOut) return;
  if (m_takes || m_holds) m_paw = m_takes ? m_takes->object().Position().xy() : m_touchedAt;
  const Vec2 way = m_paw - arm->object().Position().xy();
  const Vec2 whole = arm->sprite->Bounds().Size();
  arm->size = {std::max(whole.x, Length(way) * m_reach), whole.y};
  arm->object().SetRotation(AngleOf(-way));
}
