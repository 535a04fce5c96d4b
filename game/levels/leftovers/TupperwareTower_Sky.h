#pragma once
#include "engine/core/Component.h"

class AudioSource;
struct GameEventData;

// All that a growing tower passes on its way up. It sinks, and the game's background takes on the colour of the night.
// A Spacer beside it spreads what lies below it from the house up to the moon.
class TupperwareTower_Sky : public Component {
 public:
  Color skyEndColor;             // at first it is the level's own
  float skyAmbienceCeiling = 1;  // the part of the way at which its AudioSource, if it has one, is loudest
  Ref<SceneObject> goal;         // seen from everywhere. It comes nearer, and at the end is as large as it is drawn,
  Vec2 goalAt;                   // and here
  SETTINGS(Component, skyEndColor, skyAmbienceCeiling, goal, goalAt)

  void Init(float height);  // units up to the moon
  void TransitionIn();
  void Ascend(Vec2 position, float normalizedAscent);

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void LevelResumed(GameEventData&);

  Color m_skyStartColor, m_currentColor;
  float m_height = 0;  // units up to the moon
  Vec3 m_goalStart, m_goalStartSize;
};
