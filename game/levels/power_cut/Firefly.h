#pragma once
#include "game/interludes/Interlude.h"

class AudioClip;
class Candle;
class CandlesObjectController;
class LevelInterface;
class Sprite;
class SpriteRenderer;

// Comes whenever no candle burns, and walks over their wicks as far as they are in line. There it looks for the next
// one where a step like the last would lead, finds none, and tries again later. Once it gets to the end, it takes the
// light along, from house to house.
class Firefly : public Interlude {
 public:
  Ref<CandlesObjectController> candles;
  std::vector<Ref<SceneObject>> lights;  // that go on as it comes to each of them; its goal is the last one's place
  Asset<AudioClip> wings;
  Ref<SpriteRenderer> dream;  // somebody's, of its way over what the candles are closer to:
  Asset<Sprite> levelRow, stairs;
  SETTINGS(Interlude, candles, lights, wings, dream, levelRow, stairs)

  void OnTrigger() override;

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void LevelHasCome(LevelInterface&) { LookAgain(); }
  void CandleChanged(Candle&) { LookAgain(); }
  void LookAgain();
  void DreamOfWay();
  Routine Visit();
  Routine WalkToTheEnd();
  Wait FlyTo(Vec2 place, float seconds);
  Wait HopTo(Vec2 place);
  Wait MissWick(int wick);
  Vec2 PlaceOn(int wick) const;
  void MoveTo(Vec2 place, float seconds, float height, Ease ease);

  Vec3 m_home;  // out of view
  Routine m_walk;
  TweenId m_move = 0;
};
