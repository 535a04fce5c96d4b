#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// Inside a level: the music fades out when that level slides in.
class FadeMusicOnLevelStart : public Component {
 protected:
  void Enabled() override;

 private:
  void LevelTransitionIn(GameEventData& details);
};
