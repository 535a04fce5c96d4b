#pragma once
#include "game/mechanics/fire/Match.h"

// On the white matchbox, the place of a colour: pale until a match of it lies in the box.
class CollectedMark : public Component {
 public:
  Ref<::Matchbox> Matchbox;
  MatchColor Color = MatchColor::None;
  float Pale = 0.45f;
  SETTINGS(Component, Matchbox, Color, Pale)

 protected:
  void Update() override;

 private:
  bool IsThere() const;

  bool m_wasThere = false;
};
