#include "game/levels/full_plates/Neighbour.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/full_plates/SharedTable.h"
#include "game/mechanics/switches/IndexedSprite.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Neighbour)

static constexpr float s_below = 2.9f;  // where nobody is seen behind a sill

void Neighbour::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &Neighbour::Called);
}

void Neighbour::Started() {
  m_shoulders = arms.front()->Position().y;
  StretchTo(m_shoulders);
  who->SetActive(false);
  constexpr float smells = 0.9f, last = 2;
  TheTweens.Call(TheWhim.Float(smells, last), {this, &Neighbour::LookOut}, {.on = &object()});
}

void Neighbour::Called(ClickTrigger&) {
  if (!m_hasLookedOut) LookOut();
  else if (!IsBusy() && !m_isOffered) m_asks = HoldOutHands();
}

void Neighbour::LookOut() {
  if (std::exchange(m_hasLookedOut, true)) return;
  const float height = who->LocalPosition().y;
  who->SetActive(true);
  who->SetLocalPosition({who->LocalPosition().x, height - s_below, who->LocalPosition().z});
  TheTweens.MoveLocalY(*who, height, 0.45f, {.ease = Ease::OutBack, .delay = TheWhim.Float(0, 0.2f)});
}

// ---- Handing a plate back

Routine Neighbour::Exchange(Ref<DragObject> plate) {
  constexpr float onSill = -0.75f, inWindow = 0.84f;
  SceneObject& dish = plate->object();
  plate->SetInteractable(false);
  dish.SetParent(&object());
  plate->renderer->maskInteraction = Drawable::MaskInteraction::VisibleInside;
  TheTweens.MoveLocal(dish, {0, onSill, 0}, 0.2f, {.ease = Ease::OutQuad});
  TheTweens.Scale(dish, {inWindow, inWindow, 1}, 0.2f);
  while (IsBusy()) co_await NextFrame();
  m_plate = plate;
  Withdraw();
  co_await Seconds(0.28f);

  TheTweens.MoveLocalY(dish, onSill - s_below, 0.3f, {.ease = Ease::InBack});
  co_await Seconds(0.4f);
  auto& heap = dish.Need<IndexedSprite>();
  heap.SpriteRenderer->sprite = heap.Sprites[returns[heap.CurrentIndex]];
  who->Need<Answers>().Answer();
  co_await Seconds(0.25f);
  TheTweens.MoveLocalY(dish, onSill, 0.3f, {.ease = Ease::OutBack});
  co_await Seconds(0.45f);

  dish.SetParent(plate->originParent);
  plate->renderer->maskInteraction = Drawable::MaskInteraction::None;
  plate->ResetSort();
  m_carries = true;
  TheTweens.Move(dish, object().NeedInParents<SharedTable>().MakeRoom(*plate, *this), 0.45f, {.ease = Ease::InOutSine});
  TheTweens.Scale(dish, plate->originObjectScale, 0.4f);
  co_await Seconds(0.47f);
  m_carries = false;
  m_plate = nullptr;
  plate->objectSFX->Collide();
  plate->SetInteractable(true);
  Withdraw();
  heap.SetIndex(returns[heap.CurrentIndex]);
}

void Neighbour::LateUpdate() {
  who->Need<SpriteRenderer>().sprite = object().NeedInParents<SharedTable>().HasTreatOf(*this) ? pleased : longs;
  if (m_carries) StretchTo(m_plate->object().Position().y);
  const bool isOffered = object().NeedInParents<SharedTable>().IsHeldBefore(*window);
  if (isOffered == std::exchange(m_isOffered, isOffered) || IsBusy()) return;
  constexpr float receives = 1.5f;
  m_asks.Stop();
  if (isOffered) Reach(m_shoulders - receives, 0.2f);
  else Withdraw();
}

// ---- Their arms

void Neighbour::StretchTo(float height) {
  constexpr float sleeve = 2.22f, palm = 0.7f, shortest = 0.12f;  // units; and of a sleeve
  m_hands = height;
  const float part = (m_shoulders - height - palm) / sleeve;
  for (SceneObject* arm : arms) {
    arm->SetActive(part > shortest);
    arm->SetLocalScale({arm->LocalScale().x, part, 1});
  }
}

void Neighbour::Reach(float height, float seconds, float degrees) {
  TheTweens.Cancel(m_reaches);
  m_reaches = TheTweens.Value(
      m_hands, height, seconds,
      {.ease = Ease::InOutSine, .onStep = {this, [this](float now, float) { StretchTo(now); }}, .on = &object()});
  for (SceneObject* arm : arms) TheTweens.TurnLocalTo(*arm, degrees, seconds);
}

void Neighbour::Withdraw() { Reach(m_shoulders, 0.25f); }

// ---- Asking for something

bool Neighbour::IsDue() const {
  const auto* table = object().GetInParents<SharedTable>();
  return m_hasLookedOut && table->IsAtRest() && !table->HasTreatOf(*this) && Beckons::IsDue();
}

void Neighbour::Beckon() { m_asks = HoldOutHands(); }

// Towards the middle of the table, where there is something else.
Routine Neighbour::HoldOutHands() {
  constexpr float out = 2.5f, further = 0.35f, inwards = 4.5f;  // units, and degrees for each from the middle
  const float degrees = -inwards * object().Position().x;
  Reach(m_shoulders - out, 0.4f, degrees);
  co_await Seconds(0.45f);
  for (float more : {further, 0.0f, further, 0.0f}) {
    if (IsBusy()) co_return;
    Reach(m_shoulders - out - more, 0.22f, degrees);
    co_await Seconds(0.24f);
  }
  if (!IsBusy()) Withdraw();
}
