#include "game/levels/breakfast_tray/BreakfastGuests.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Beckons.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Sorting.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(BreakfastGuests)

void BreakfastGuests::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(crumbs, this, &BreakfastGuests::Removed);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(crumbs, this, &BreakfastGuests::LaidDown);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(cup, this, &BreakfastGuests::CupPutDown);
}

static void Show(SceneObject& guest, const char* state) {
  if (auto* animator = guest.Get<Animator>()) animator->SetTrigger(state);
}

static bool Reaches(const SceneObject* guest, Vec2 at, float reach) {
  const auto* body = guest && guest->IsActive() ? guest->Get<Collider>() : nullptr;
  return body && body->WorldBounds().Flat().Grown(reach).Contains(at);
}

// ---- Who comes

// The nearest one who isn't here yet.
SceneObject* BreakfastGuests::NextGuest(Vec2 to, bool isBigBite) const {
  SceneObject *last = guests.back(), *nearest = nullptr;
  if (isBigBite && !last->IsActive()) return last;
  auto way = [&](const SceneObject& guest) { return Length(guest.Position().xy() - to); };
  for (SceneObject* guest : guests)
    if (guest != last && !guest->IsActive() && (!nearest || way(*guest) < way(*nearest))) nearest = guest;
  return nearest || last->IsActive() ? nearest : last;
}

void BreakfastGuests::Comes(SceneObject* guest) {
  constexpr float looksAround = 2.5f;
  if (!guest) return;
  guest->SetActive(true);
  if (guest == thief) TheTweens.Call(looksAround, {this, [this] { Steal(); }}, {.on = guest});
}

void BreakfastGuests::Removed(RemovableObject& crumb) {
  const Vec2 at = crumb.object().Position().xy();
  const long left =
      std::count_if(crumbs.begin(), crumbs.end(), [](const LevelObject* other) { return !other->Placed(); });
  Comes(NextGuest(at, crumbs.back() == &crumb));
  if (left == 1) Comes(guests.back());  // nobody misses that
  if (left == 0 && feast) feast->SetRotation(at.y > 0 ? 180 : 0);
}

// ---- What they want

// What slides back is let go there once more.
static bool LiesAsAtFirst(const DragObjectBase& thing) {
  constexpr float almost = 0.1f;
  return Length((thing.object().Position() - thing.originObjectPos).xy()) < almost;
}

// Before a guest's beak it is taken.
void BreakfastGuests::LaidDown(RemovableObject& crumb) {
  constexpr float reach = 0.4f;
  const Vec2 at = crumb.object().Position().xy();
  if (crumb.Placed() || LiesAsAtFirst(crumb)) return;
  if (Reaches(firstGuest, at, reach)) {
    if (thirst && thirst->IsActive()) return Refuse(crumb);
    return Eat(crumb, *firstGuest);
  }
  for (const SceneObject* guest : guests)
    if (Reaches(guest, at, reach)) return Eat(crumb, *guest);
}

// In under the beak.
void BreakfastGuests::Eat(RemovableObject& crumb, const SceneObject& guest) {
  if (crumb.renderer) Helpers::SetRendererSortOrder(*crumb.renderer, 0, SortingLayer::Object);
  crumb.RemoveObject(Unit((guest.Position() - crumb.object().Position()).xy()));
}

// Far too dry: it is coughed out again.
void BreakfastGuests::Refuse(RemovableObject& crumb) {
  constexpr float chokes = 0.4f;
  Show(*firstGuest, "Chokes");
  Show(*thirst, "Coughs");
  crumb.SetInteractable(false);
  auto cough = [back = Ref(&crumb)] {
    if (!back) return;
    back->SetInteractable(true);
    back->SlideTo(back->initialObjectPos);
  };
  TheTweens.Call(chokes, {this, cough}, {.on = &crumb.object()});
}

void BreakfastGuests::CupPutDown(DragObjectBase& cup) {
  constexpr float reach = 1.6f, sips = 1.7f;
  constexpr Vec2 underBeak{0, -2.5f};
  const Vec3 home = cup.originObjectPos;
  if (m_isDrinking || LiesAsAtFirst(cup)) return;
  const bool drinks = thirst && thirst->IsActive() && Reaches(firstGuest, cup.object().Position().xy(), reach);
  if (!drinks) {
    for (SceneObject* guest : guests)
      if (Reaches(guest, cup.object().Position().xy(), reach)) Show(*guest, "Refuses");
    return cup.SlideTo(home);
  }
  cup.SlideTo(Vec3(firstGuest->Position().xy() + underBeak, home.z));
  cup.SetInteractable(false);
  m_isDrinking = true;
  thirst->SetActive(false);
  if (auto* begs = firstGuest->Get<Beckons>()) begs->trigger = "Beckon";  // for crumbs, from now on
  Show(*firstGuest, "Drinks");
  auto goesBack = [this, home] {
    m_isDrinking = false;
    if (dregs) dregs->SetActive(false);
    this->cup->SetInteractable(true);
    this->cup->SlideTo(home);
    Comes(NextGuest(firstGuest->Position().xy(), false));
  };
  TheTweens.Call(sips, {this, goesBack}, {.on = &cup.object()});
}

// The nearest crumb if it isn't far, as soon as the hand is empty.
void BreakfastGuests::Steal() {
  constexpr float patience = 0.5f, far = 5;
  const Vec2 from = thief->Position().xy();
  auto isHeld = [](const DragObjectBase* thing) { return thing->isBeingHeld; };
  if (isHeld(cup) || std::any_of(crumbs.begin(), crumbs.end(), isHeld))
    return void(TheTweens.Call(patience, {this, [this] { Steal(); }}, {.on = thief}));
  RemovableObject* nearest = nullptr;
  auto way = [&](const RemovableObject& crumb) { return Length(crumb.object().Position().xy() - from); };
  for (RemovableObject* crumb : crumbs)
    if (crumb != crumbs.back() && !crumb->Placed() && (!nearest || way(*crumb) < way(*nearest))) nearest = crumb;
  if (!nearest || way(*nearest) > far) return;
  Show(*thief, "Steals");
  Eat(*nearest, *thief);
}
