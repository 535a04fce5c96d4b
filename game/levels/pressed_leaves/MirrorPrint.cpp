#include "game/levels/pressed_leaves/MirrorPrint.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/answers/Conversation.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(MirrorPrint)

void MirrorPrint::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &MirrorPrint::PickedUp);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &MirrorPrint::LetGo);
}

const LevelObject* MirrorPrint::Thing() const { return object().GetInParents<LevelObject>(); }

void MirrorPrint::PickedUp(GameEventData& data) {
  m_wasTaken = data.LevelObject && data.LevelObject == Thing();
  m_wasMoved |= m_wasTaken;
}

void MirrorPrint::LetGo(GameEventData& data) { m_tries += data.LevelObject && data.LevelObject == Thing(); }

// The first of two may lie anywhere; whoever has put the other one wrong, too, has had a try.
bool MirrorPrint::WasTried() const {
  const auto* leaf = object().Get<PlaceableObject>();
  const PlaceableObject* twin = leaf ? leaf->Partner() : nullptr;
  return !twin || (!leaf->IsSnapping() && m_tries + twin->object().Need<MirrorPrint>().m_tries > 1);
}

void MirrorPrint::LateUpdate() {
  const LevelObject* thing = Thing();
  const bool shows = (m_wasTaken && WasTried()) || (m_wasMoved && Conversation::HandIn(object()).IsLong());
  m_strength = Approach(m_strength, shows && thing && !thing->Placed() ? 1 : 0, TheClock.frame);
}

void MirrorPrint::Show(DrawOrder& list, const Surroundings& around) const {
  const auto* sprite = object().Get<SpriteRenderer>();
  if (m_strength <= 0 || !sprite || !sprite->IsEnabled()) return;
  Surroundings opposite = around;
  opposite.place = Affine{{-1, 0}, {0, 1}, {0, 0}} * around.place;
  if (Common(sprite->AreaAt(opposite.place), list.View()).IsEmpty()) return;
  m_shape.sprite = sprite;
  m_shape.opacity = opacity * m_strength;
  list.Add(m_shape, opposite, SortingLayer::Default, 0);
}

void MirrorPrint::Shape::Draw(Painter& painter, const Surroundings& around) const {
  sprite->DrawShape(painter, around.place, sprite->color.Faded(around.opacity * opacity));
}
