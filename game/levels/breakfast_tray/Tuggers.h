#pragma once
#include "engine/core/Routine.h"
#include "game/objects/ObjectController.h"

class AudioClip;
class ClickTrigger;
class DragObjectBase;
class RemovableObject;

// Sparrows round a tray. Each crumb that goes over its edge brings one more there, and whoever is touched flies across.
// They all want the croissant: let go, it is pulled to where most of them sit, until they tumble and it hops back onto
// its plate. Solved when all are here, and it is let go where their pulls cancel out: then it can only go up.
class Tuggers : public ObjectController {
 public:
  std::vector<Ref<RemovableObject>> crumbs;
  std::vector<Ref<ClickTrigger>> sparrows;  // one more than crumbs; the first is here from the start
  Ref<SceneObject>
      perches;  // round the tray's middle: in it where they can sit, each turned as who looks into the tray
  std::vector<Ref<SceneObject>> shadows;  // of those who still wait at the window
  Ref<DragObjectBase> croissant;
  Ref<DragObjectBase> plate;  // takes it along
  Vec2 sky;                   // where they fly with it
  std::vector<Asset<AudioClip>> chirps;
  Asset<AudioClip> wings, thud;
  SETTINGS(ObjectController, crumbs, sparrows, perches, shadows, croissant, plate, sky, chirps, wings, thud)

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
  void PlatePutDown(DragObjectBase& plate);
  void CroissantPutDown(DragObjectBase& croissant);
  void LetGo();
  SceneObject* FreePerch(Vec2 near) const;

  Vec2 PullAt(Vec2 place) const;  // of all who are here; a single one pulls with 1
  bool IsBalancedAt(Vec2 place) const;
  Vec2 DraggedFrom(Vec2 place) const;
  void TakeSides(Vec2 around);
  Routine Tug();
  Routine FlyOff();

  Vec3 OnPlate() const;
  float Growth() const;  // of the croissant, as it comes nearer to us
  void Move(Guest& guest);

  Do m_do = Do::Sit;
  std::vector<Guest> m_guests;
  Vec3 m_fromPlate;
  Routine m_tug;
};
