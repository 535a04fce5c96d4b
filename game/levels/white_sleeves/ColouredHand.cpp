#include "game/levels/white_sleeves/ColouredHand.h"

#include <utility>

REGISTER_COMPONENT(ColouredHand)

ColouredHand* ColouredHand::OfPlayer() {
  GameCursor* cursor = GameCursor::Input();
  if (!cursor) return nullptr;
  auto* hand = cursor->object().Get<ColouredHand>();
  return hand ? hand : cursor->object().Add<ColouredHand>();
}

void ColouredHand::Exchange() {
  GameCursor& cursor = object().Need<GameCursor>();
  std::swap(cursor.cursorHand, m_others.hand);
  std::swap(cursor.cursorGrab, m_others.grab);
  std::swap(cursor.cursorPoint, m_others.point);
  std::swap(cursor.cursorPet1, m_others.pet1);
  std::swap(cursor.cursorPet2, m_others.pet2);
  m_isColoured = !m_isColoured;
}

void ColouredHand::Colour(const Pictures& pictures) {
  Wipe();
  m_others = pictures;
  m_day = DateTime::Now().Date();
  Exchange();
}

void ColouredHand::Wipe() {
  if (m_isColoured) Exchange();
}

void ColouredHand::Update() {
  if (m_isColoured && DateTime::Now().Date() != m_day) Wipe();
}
