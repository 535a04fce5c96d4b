#pragma once
#include "game/answers/TriesAgain.h"
#include "game/interludes/Interlude.h"

class AudioClip;
class Candle;
class CandlesObjectController;

// Comes whenever all candles are out, and walks over their wicks as far as they are in line. There it looks for the
// next one where a step like the last would lead, finds none, and tries again later. The house behind each candle whose
// wick stands with the most is lit at once, also while it burns, and the cat gets a roof further with each of them.
// Once the row is in order, the firefly gets to its end, lights all candles, and takes the light along up the hill.
class Firefly : public Interlude, public ITries {
 public:
  Ref<CandlesObjectController> candles;
  std::vector<Ref<SceneObject>> lights;  // behind each candle, and beyond; those that are still out wait for it
  Ref<SceneObject> cat;
  std::vector<Vec2> roofs;  // where it sits: with two houses lit, with three ...
  Asset<AudioClip> wings;
  SETTINGS(Interlude, candles, lights, cat, roofs, wings)

  void OnTrigger() override;
  bool IsInVain() const override;
  void Try() override { m_walk = Visit(); }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void CandleChanged(Candle&);
  bool IsAnyLit() const;
  void LightStreet();
  Routine Visit();
  Routine WalkToTheEnd();
  Wait FlyTo(Vec2 place, float seconds);
  Wait HopTo(int wick);
  Wait MissWick(int wick);
  Candle* CandleAt(int place) const;  // or null
  void Light(int wick);
  Vec2 PlaceOn(int wick) const;
  void MoveTo(Vec2 place, float seconds, float height, Ease ease);

  Vec3 m_home;  // out of view
  Routine m_walk;
  TweenId m_move = 0;
  int m_litHouses = 0;
};
