#pragma once
#include "engine/core/Component.h"

class LevelInterface;

// Inside a level: the music fades out when that level slides in.
class FadeMusicOnLevelStart : public Component {
 protected:
  void Enabled() override;

 private:
  void LevelTransitionIn(LevelInterface&);
};
