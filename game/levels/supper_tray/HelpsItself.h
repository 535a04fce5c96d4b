#pragma once
#include "engine/core/Routine.h"
#include "game/answers/TriesAgain.h"
#include "game/objects/ObjectController.h"

class Animator;
class Collider;
class DragObjectBase;
class SpriteRenderer;

// Somebody asleep who wants nothing that is offered, and everything that seems to be somebody else's: whatever lies on
// the tray. Only what lies in their own dish bores them. What is offered they push onto our plate, and take it there.
// There is one mouth: once it is busy with less than the best, and this lies in their dish, somebody else can eat it.
// Until then a fork on the tray tries what lies there in vain: they peep at the best, and the rest is too hard.
class HelpsItself : public ObjectController, public ITries {
 public:
  std::vector<Ref<DragObjectBase>> supper;  // the best first
  Ref<Collider> tray;
  Ref<Collider> own;         // dish
  Ref<Collider> face;        // from which they push what is offered; what they keep lies there, too
  Ref<SceneObject> plate;    // ours
  Ref<DragObjectBase> fork;  // ours, too
  Ref<SceneObject> hoard;    // where they keep it
  Ref<SpriteRenderer> arm;   // points to the left, and is stretched as far as it has to reach
  Ref<SceneObject> resting;  // that arm, as it lies there all the while
  Ref<Animator> head;        // "Smells" what it is about to take, "Minds" what is offered, and is "Busy"
  float patience = 0.9f;     // seconds
  SETTINGS(ObjectController, supper, tray, own, face, plate, fork, hoard, arm, resting, head, patience)

  bool IsInVain() const override { return Tried(); }
  void Try() override { m_tries = Prick(); }

 protected:
  void Started() override;
  void Update() override;

 private:
  bool IsInOwn(const DragObjectBase& thing) const;
  bool IsOnTray(const DragObjectBase& thing) const;
  bool IsOurs(const DragObjectBase& thing) const;
  DragObjectBase* Wanted() const;
  DragObjectBase* Tried() const;
  Routine Prick();
  void Refuse(DragObjectBase& thing);
  void Take();
  void Reach();

  Ref<DragObjectBase> m_has, m_wants, m_takes;
  float m_tempted = 0;  // seconds
  float m_reach = 0;    // 0 to 1, on the way there
  bool m_drags = false;
  Vec2 m_paw;
  Routine m_tries;
};
