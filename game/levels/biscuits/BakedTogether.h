#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Vector.h"
#include "engine/render/Sprite.h"

class Answers;
class AudioClip;
class Collider;
class DragObject;

// Two biscuits that have run into one another in the oven. Where the hand takes one, the other comes along, and both
// fit onto one plate. Its guest holds on to what lies there: pulled at, they break.
class BakedTogether : public Component {
 public:
  Ref<DragObject> first, second;  // each shows its own half
  Vec2 beside;                    // how the second lies from the first, unturned
  Asset<Sprite> alone;            // how each looks then
  Asset<AudioClip> crack;
  std::vector<Ref<Collider>> plates;
  std::vector<Ref<Answers>> guests;  // one for each plate
  SETTINGS(Component, first, second, beside, alone, crack, plates, guests)

  void Break();

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Taken(DragObject& piece);
  void LetGo(DragObject& piece);
  void GoAlong();
  void HoldOn();
  Vec2 FromLeader() const;
  Collider* Plate() const;  // below one of them

  bool m_isWhole = true;
  Ref<DragObject> m_leader, m_follower;  // whom the hand took last, and who goes along
};
