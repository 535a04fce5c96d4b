/*
 * Holds objects in numbered slots and keeps them sorted by slot. A content asks for a slot with
 * GetAvailableSlot and then hands it to AddContent, which parents it, starts its glide and shuts
 * the opening once the container is full; RemoveContent undoes this. The id of the glide is stored
 * with each entry, so that leaving can cancel it and the bobbing that follows can tell whether it
 * still belongs to the same stay. Drawing order is derived from the container's own, or from the
 * slots.
 */
#include "game/mechanics/storage/Container.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/mechanics/storage/Drawer.h"
#include "game/mechanics/storage/IContainerLid.h"
#include "game/objects/ObscureCollider.h"

REGISTER_COMPONENT(Container)

void Container::Enabled() {
  DragObject::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &Container::ContainerPickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &Container::ContainerDropped);
}

bool Container::IsOpen() const { return !Lid || Lid->IsOpen(); }

bool Container::IsFull() const { return MaxItems > 0 && static_cast<int>(m_containedObjects.size()) >= MaxItems; }

bool Container::ContainerIsObscured() const {
  // A shut drawer hides the container only once it has come to rest. Inactive parents are searched
  // as well.
  for (const Drawer* around : object().AllInParents<Drawer>(Inactive::Included))
    if (around->Shut() && !around->IsTransitioning()) return true;
  const auto* obscured = object().Get<ObscureCollider>();
  return obscured && TargetPlacementCollider &&
         obscured->PositionIsObscured(TargetPlacementCollider->object().Position().xy());
}

// ---- Being carried

void Container::EnableCollisions(bool enabled) {
  // The placement collider may be listed among the walls too. It is left out here because it has a
  // condition of its own: it stays off while the container is full.
  for (Collider* wall : Colliders)
    if (wall && wall != TargetPlacementCollider) wall->SetEnabled(enabled);
  if (TargetPlacementCollider) TargetPlacementCollider->SetEnabled(enabled && !IsFull());
}

// ---- Slots

const Container::ContainedObject* Container::EntryOf(const ContainableObject& content) const {
  // The result points into the vector, so it is good only until the next insert or erase.
  auto entry = std::find_if(m_containedObjects.begin(), m_containedObjects.end(),
                            [&](const ContainedObject& contained) { return contained.obj == &content; });
  return entry == m_containedObjects.end() ? nullptr : &*entry;
}

SceneObject* Container::GetContainableSlot(const ContainableObject& content) const {
  const int slot = GetContainableSlotID(content);
  return slot < 0 ? nullptr : static_cast<SceneObject*>(ContentTargetStates[slot]);
}

int Container::GetContainableSlotID(const ContainableObject& content) const {
  const ContainedObject* entry = EntryOf(content);
  return entry ? entry->slotIndex : -1;
}

// Preferred slots win in the order in which the content lists them; otherwise the nearest free one
// is taken. Without OccupySlots every slot that isn't null counts as free, however many contents
// it has.
int Container::GetAvailableSlot(const ContainableObject& content) const {
  std::vector<SceneObject*> available;
  for (int i = 0; i < static_cast<int>(ContentTargetStates.size()); ++i) {
    const bool isTaken = OccupySlots && std::any_of(m_containedObjects.begin(), m_containedObjects.end(),
                                                    [&](const ContainedObject& contained) {
                                                      // A slot held by the content itself doesn't count as
                                                      // taken, so it may be given the same one again.
                                                      return contained.slotIndex == i && contained.obj != &content;
                                                    });
    if (ContentTargetStates[i] && !isTaken) available.push_back(ContentTargetStates[i]);
  }
  if (available.empty()) return -1;
  for (SceneObject* preferred : content.PriorityTargetStates)
    if (preferred && Helpers::Contains(available, preferred)) return Helpers::IndexOf(ContentTargetStates, preferred);
  // Measured between world positions, since the content may still have another parent.
  const auto distance = [&](const SceneObject* slot) { return Length(slot->Position() - content.object().Position()); };
  SceneObject* nearest =
      *std::min_element(available.begin(), available.end(),
                        [&](const SceneObject* a, const SceneObject* b) { return distance(a) < distance(b); });
  return Helpers::IndexOf(ContentTargetStates, nearest);
}

// ---- Coming and going

void Container::AddContent(ContainableObject& content, int slotIndex, bool positionImmediate) {
  // Must come before SnapContent, which reads the content's local position as the start of the
  // glide and needs it in the same space as the slots.
  content.object().SetParent(ContentParent ? &*ContentParent : &object());
  // Finds the first entry with a higher slot, which keeps the list sorted and leaves equal slots
  // in order of arrival. With slots 0, 2, 2 present, a new 1 goes before the first 2 and a new 2
  // goes to the end.
  const auto behind = std::find_if(m_containedObjects.begin(), m_containedObjects.end(),
                                   [&](const ContainedObject& contained) { return contained.slotIndex > slotIndex; });
  m_containedObjects.insert(behind, {slotIndex, &content, SnapContent(content, slotIndex, positionImmediate)});
  if (IsFull()) {
    if (CloseOnFilled && Lid) Lid->Close();
    if (TargetPlacementCollider) TargetPlacementCollider->SetEnabled(false);
  }
  if (DoPlacedSounds && objectSFX) objectSFX->Placed();
}

void Container::RemoveContent(const ContainableObject& content) {
  const ContainedObject* entry = EntryOf(content);
  if (!entry) return;
  // Otherwise the glide would go on pulling the content towards the slot after it has left. It has
  // to happen before the erase, which makes entry invalid.
  TheTweens.Cancel(entry->glide);
  m_containedObjects.erase(m_containedObjects.begin() + (entry - m_containedObjects.data()));
  // While the container is carried its colliders stay off; ContainerDropped switches them on
  // again.
  if (TargetPlacementCollider && !isBeingHeld) TargetPlacementCollider->SetEnabled(true);
}

// Where the content comes to lie, below ContentParent: its picture stands in the slot, or hangs there by its pivot.
Vec3 Container::RestingPlace(const ContainableObject& content, const SceneObject& slot) const {
  // Only x and y are taken from the slot; its z serves SortOrderFor instead.
  Vec3 place(slot.LocalPosition().xy());
  if (ContainmentPlacement == ContainmentPlacementType::HangOnPivot || !content.renderer || !content.renderer->sprite)
    return place;
  const Sprite& picture = *content.renderer->sprite;
  // Raises the content by the height of its pivot, as turned with the slot. With a pivot of (0.5,
  // 0.5), Units() of 1 by 2 and a slot that isn't turned, that is 1 unit.
  place.y += HeadingOf(slot.LocalRotation()).Turned(picture.pivot * picture.Units()).y;
  return place;
}

TweenId Container::SnapContent(ContainableObject& content, int slotIndex, bool immediate) {
  const SceneObject& slot = *ContentTargetStates[slotIndex];
  auto glide = [this, content = Ref(&content), slot = Ref(&slot), from = content.object().LocalPosition(),
                fromTurn = content.object().LocalRotation(),
                to = RestingPlace(content, slot)](float part, float) mutable {
    // Either may be gone before the glide ends, hence the Refs and this check at each step.
    if (!content || !slot) return;
    // With moving slots both ends are renewed at each step, so part applies to the distance still
    // left. At part 1 the content lands exactly on the slot, wherever that is by then.
    if (TrackActiveTargetForContents) from = content->object().LocalPosition(), to = RestingPlace(*content, *slot);
    content->object().SetLocalPosition(Lerp(from, to, Clamp01(part)));
    content->object().SetLocalRotation(fromTurn + ShorterTurn(fromTurn, slot->LocalRotation()) * Clamp01(part));
  };
  auto settle = [this, content = Ref(&content)] {
    if (content && MediumBouyancy.bobCount > 0) Bouyancy(content);
  };
  // Immediate placement takes the same path with a duration of 0, so glide and settle serve both
  // cases.
  return TheTweens.Value(
      0, 1, immediate ? 0 : FinePositionTime,
      {.ease = Ease::OutCubic, .onStep = {this, glide}, .onComplete = {this, settle}, .on = &content.object()});
}

Routine Container::Bouyancy(Ref<ContainableObject> content) {
  const ContainerMediumBouyancy medium = MediumBouyancy;
  const TweenId glide = EntryOf(*content)->glide;  // a later one ends this
  const auto isHere = [&] {
    const ContainedObject* entry = content ? EntryOf(*content) : nullptr;
    return entry && entry->glide == glide;
  };
  // Taken once the glide is complete, so this is the resting value around which the content
  // swings.
  const float rest = medium.rotation ? content->object().LocalRotation() : content->object().LocalPosition().y;
  float reach = medium.bobDist;
  for (int bob = 0; bob < medium.bobCount; ++bob, reach /= 2) {
    for (float time = 0; time < medium.bobTime;) {
      // Capped at bobTime, so that each bob ends on a full sine wave, back at rest, however long
      // the last frame was.
      time = std::min(time + TheClock.frame, medium.bobTime);
      // Goes up by reach after a quarter of bobTime and down by as much after three quarters. A
      // bobDist of 0.4 with three bobs gives 0.4, 0.2 and 0.1.
      const float now = rest + std::sin(time / medium.bobTime * 2 * kPi) * reach;
      const Vec3 at = content->object().LocalPosition();
      if (medium.rotation) content->object().SetLocalRotation(now);
      else content->object().SetLocalPosition({at.x, now, at.z});
      co_await NextFrame();
      // The content may have left, or gone altogether, during the wait, so this is checked before
      // it is touched again.
      if (!isHere()) co_return;
    }
  }
}

// ---- How contents are drawn

int Container::SortOrderFor(const ContainableObject& content) const {
  const int own = renderer ? renderer->sortingOrder : 0, slotIndex = GetContainableSlotID(content);
  const SceneObject* slot = GetContainableSlot(content);
  // With an own order of 10, InFront gives 12, Behind 9, and UseSlotZ with a slot z of 3 gives 13.
  // Ordered and OrderReversed ignore the own order for what has a slot: with MaxItems 4, slot 0
  // gets 0 or 4, and slot 3 gets 3 or 1.
  switch (ContainedObjsSort) {
    case SortLayer::InFront: return own + 2;
    case SortLayer::UseSlotZ: return own + (slot ? static_cast<int>(Round(slot->LocalPosition().z)) : 0);
    case SortLayer::Ordered: return slot ? slotIndex : own - 1;
    case SortLayer::OrderReversed: return MaxItems - slotIndex;
    default: return own - 1;
  }
}

void Container::SetSortOrderAndZDepth(int sortIndex) {
  // The container's own order has to be set first, as the contents may take theirs from it.
  DragObject::SetSortOrderAndZDepth(sortIndex);
  SortContents();
}

void Container::SortContents() {
  for (const ContainedObject& contained : m_containedObjects)
    if (contained.obj) contained.obj->SetContainedSort();
}
