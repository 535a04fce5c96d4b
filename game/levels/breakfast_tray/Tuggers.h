#pragma once
#include "engine/core/Routine.h"
#include "game/objects/ObjectController.h"

class Animator;
class AudioClip;
class ClickTrigger;
class Collider;
class DragObjectBase;
class RemovableObject;
class Sprite;
class SpriteRenderer;

// Sparrows round a tray. Each crumb that goes over its edge brings one more there, and whoever is touched flies across.
// They all want the croissant: let go, it is pulled to where most of them sit, until those tumble and it hops back onto
// its plate, and one thinks of what they lack: of more sparrows, of a pull from both sides, or else of a croissant in
// their middle. So it does when all are here, and nothing happens. Solved then, once it is let go where their pulls
// cancel out: it can only go up.
class Tuggers : public ObjectController {
 public:
  std::vector<Ref<RemovableObject>> crumbs;
  std::vector<Ref<ClickTrigger>> sparrows;  // one more than crumbs; the first is here from the start
  Ref<SceneObject> perches;  // the tray's middle: in it is where they can sit, each turned to look into the tray
  std::vector<Ref<SceneObject>> shadows;  // of those who still wait at the window
  Ref<DragObjectBase> croissant;
  std::vector<Ref<Collider>> dishes;           // on which no crumb is left
  Ref<Animator> thought;                       // of whoever is nearest to a crumb that is left on the tray
  Ref<SpriteRenderer> wish;                    // in it
  Asset<Sprite> friends, bothSides, inMiddle;  // what is wished for after a pull in vain, the first that they lack
  Vec2 sky;                                    // where they fly with it
  std::vector<Asset<AudioClip>> chirps;
  Asset<AudioClip> wings, thud;
  SETTINGS(ObjectController, crumbs, sparrows, perches, shadows, croissant, dishes, thought, wish, friends, bothSides,
           inMiddle, sky, chirps, wings, thud)

 protected:
  void Started() override;
  void Enabled() override;
  void LateUpdate() override;

 private:
  enum class Do { Sit, Pull, Lift, Tumble };
  struct Guest {
    Ref<SceneObject> body, perch;
    Vec3 size;
    Vec2 side;  // of the croissant, on which it pulls; none for who came too late
    std::string shows = "Sits";
  };

  void CrumbGone(RemovableObject& crumb);
  void CrumbPutDown(RemovableObject& crumb);
  void Touched(ClickTrigger& sparrow);
  void LetGo(DragObjectBase& croissant);
  void FlyAcross(Guest& guest);
  SceneObject* FreePerch(Vec2 near) const;

  Vec2 PullAt(Vec2 place) const;  // of all who are here; a single one pulls with 1
  bool IsBalancedAt(Vec2 place) const;
  Vec2 DraggedFrom(Vec2 place) const;
  void TakeSides(Vec2 around);
  Routine Tug();
  Routine FlyOff();

  float Growth() const;  // of the croissant, as it comes nearer to us
  void Move(Guest& guest);
  void ThinkOfWhatLacks(bool isMiddleFair);  // whoever sits farthest from the plate
  void ThinkWhenIdle();

  Do m_do = Do::Sit;
  std::vector<Guest> m_guests;
  Vec2 m_strongest;  // side of the last pull; none if they agreed
  Vec3 m_home;       // on its plate
  Routine m_tug;
  float m_idle = 0;  // seconds since all are here, and sit
};
