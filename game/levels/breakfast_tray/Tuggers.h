#pragma once
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"
#include "game/answers/TriesAgain.h"
#include "game/objects/ObjectController.h"

class Animator;
class AudioClip;
class ClickTrigger;
class DragObjectBase;
class LineRenderer;
class RemovableObject;
class Sprite;

// Sparrows round a tray, each with a thread of honey to the croissant, which so lies where all of them together pull
// it, wherever the hand lays it. Each crumb that is let go, or goes over the edge, brings one more there. They shy from
// the hand, and whoever is touched, or has the croissant pushed at them, flies across, or to where the hand leads it.
// Pulled to the plate in the tray's middle it slides into its hollow, and can only go up: solved once all are here.
// Fewer can't lift it, and call for those who still wait.
class Tuggers : public ObjectController, public ITries {
 public:
  std::vector<Ref<RemovableObject>> crumbs;
  std::vector<Ref<ClickTrigger>> sparrows;  // one more than crumbs; the first is here from the start
  std::vector<Ref<LineRenderer>> threads;   // one for each
  Ref<SceneObject> perches;  // the tray's middle: in it is where they can sit, each turned to look into the tray
  std::vector<Ref<SceneObject>> shadows;  // of those who still wait at the window
  Ref<DragObjectBase> croissant;
  Ref<Animator> thief;   // who "Leaps" at the croissant when it comes near,
  Asset<Sprite> bitten;  // of which this is left
  std::vector<Asset<AudioClip>> bites;
  Vec2 sky;  // where they fly with it
  std::vector<Asset<AudioClip>> chirps;
  Asset<AudioClip> wings;
  SETTINGS(ObjectController, crumbs, sparrows, threads, perches, shadows, croissant, thief, bitten, bites, sky, chirps,
           wings)
  OPERATIONS(ObjectController, TryAcross)

  void TryAcross();  // by itself, as long as the hand hasn't touched any
  bool IsInVain() const override { return m_isTooHeavy && !m_lift.IsRunning(); }
  void Try() override { m_lift = TryToLift(); }

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  struct Guest {
    Ref<SceneObject> body, perch;
    Vec3 size;
    Vec2 side;  // of the croissant, on which it flies with it
    std::string shows = "Sits";
    bool hasThread = false;  // since it has come
  };

  void CrumbGone(RemovableObject& crumb);
  void CrumbPutDown(RemovableObject& crumb);
  void Touched(ClickTrigger& sparrow);
  void LetGo();
  void FlyAcross(Guest& guest);
  void FlyTo(Guest& guest, Vec2 near);
  void MakeRoom();
  bool Shies(const Guest& guest) const;
  SceneObject* FreePerch(Vec2 near) const;

  void Pull();
  void Tempt();
  Routine TryToLift();
  Routine FlyOff();

  float Growth() const;  // of the croissant, as it comes nearer to us
  void Move(Guest& guest);
  void SpinThreads();

  std::vector<Guest> m_guests;
  bool m_isPulled = false;     // it is on its way
  bool m_isTooHeavy = false;   // for those who hold it over the plate
  float m_rests = 0;           // seconds
  float m_alarmed = 0;         // for so many more
  TweenId m_tries = 0;         // until the first flies back
  bool m_isKnown = false;      // the hand has touched one
  Ref<SceneObject> m_touched;  // the sparrow that the hand presses
  Vec2 m_touchedAt;
  bool m_isNear = false;  // the croissant, to the thief
  Routine m_flight, m_lift;
  bool m_flies = false, m_isUp = false;
};
