#pragma once
#include "engine/core/Component.h"

class DragObject;

// Two pieces that are laid beside each other as in the whole hold together from then on: where the hand takes one, the
// other goes along, and both go to their places. That is so wherever they lie.
class HoldTogether : public Component {
 public:
  std::vector<Ref<DragObject>> pieces;  // each with its own place as its first target
  SETTINGS(Component, pieces)

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  using Pieces = std::vector<Ref<DragObject>>;

  Pieces JoinedTo(DragObject& piece) const;  // without itself
  void Taken(DragObject& piece);
  void LetGo(DragObject& piece);
  bool Join(DragObject& piece);
  bool HasRoom(const DragObject& piece) const;  // on the screen, and covering no other

  Ref<DragObject> m_first;  // that the hand took last
  Pieces m_others;          // that go along with it
  bool m_isHeld = false;
};
