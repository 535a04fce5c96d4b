#pragma once
#include "engine/core/Component.h"

class RemovableObject;

// A crumb that is to be brushed off the table: a stroke sends it off, and who lives there eats it if it comes near.
// Once all neighbours have what they need, that one also eats what lies beside it, and the rest hops.
class LeftCrumb : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  void LetGo(RemovableObject& crumb);
  void FlyTo(SceneObject& eater);

  float m_waited = 0;      // seconds
  bool m_hasGone = false;  // or is on its way into somebody's mouth
};
