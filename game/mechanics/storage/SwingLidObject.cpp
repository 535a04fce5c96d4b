/*
 * Turns clicks into opening and closing. A click that TryOpenCloseLid lets through goes to
 * ChangeLidState, which swings the lid and then announces it.
 */
#include "game/mechanics/storage/SwingLidObject.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(SwingLidObject)

void SwingLidObject::OnClicked() {
  if (TryOpenCloseLid()) ChangeLidState();
}

bool SwingLidObject::TryOpenCloseLid() {
  if (!LimitOpenCloseCount) return true;
  // The state before the click picks the count: an open lid spends a closing. With 1 left, the
  // first click passes and the next is refused.
  int& left = isOpen ? MaxClickCloseCount : MaxClickOpenCount;
  return left-- > 0;
}

void SwingLidObject::ChangeLidState() {
  if (isOpen) Close();
  else Open();
  GameEventManager::AddGameEvent<GameEvent_ObjectStateChange>({.LevelObject = this});
}

void SwingLidObject::Open(Callback<> onOpened) {
  if (isOpen) return onOpened();
  SetOpen(true);
  Show(OpenAnimTriggers, OpenSFX, onOpened);
}

void SwingLidObject::Close(Callback<> onClosed) {
  if (!isOpen) return onClosed();
  SetOpen(false);
  Show(CloseAnimTriggers, CloseSFX, onClosed);
}

void SwingLidObject::SetOpen(bool open) {
  isOpen = open;
  if (isOpen == PlaceOnOpen) SetPlaced(true);
}
