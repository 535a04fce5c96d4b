#pragma once
#include "engine/core/Routine.h"
#include "game/answers/TriesAgain.h"
#include "game/objects/ObjectController.h"

class Animator;
class ClickTrigger;
class Collider;
class DragObjectBase;
class SpriteRenderer;

// Somebody asleep who wants everything that seems to be somebody else's: whatever lies on the tray, or is brought to
// their mouth. Only what lies in their own dish bores them, and nobody is to take the tray away.
// There is one mouth: once it is busy with less than the best, and this lies in their dish, somebody else can eat it.
// Until then a fork on the tray tries what lies there in vain: they peep at the best, and the rest is too hard.
class HelpsItself : public ObjectController, public ITries {
 public:
  std::vector<Ref<DragObjectBase>> supper;  // the best first
  Ref<Collider> tray;
  Ref<ClickTrigger> handles;  // what one pulls at to take that away: they hold it with their paw
  Ref<Collider> own;          // dish
  Ref<Collider> face;         // from which they push what they don't want; what they keep lies there, too
  Ref<SceneObject> plate;     // ours
  Ref<DragObjectBase> fork;   // ours, too
  Ref<SceneObject> hoard;     // where they keep it
  Ref<SpriteRenderer> arm;    // points to the left, and is stretched as far as it has to reach
  Ref<SceneObject> resting;   // that arm, as it lies there all the while
  Ref<Animator> head;         // "Smells" what it is about to take, "Minds" what is offered, and is "Busy"
  float patience = 0.9f;      // seconds
  SETTINGS(ObjectController, supper, tray, handles, own, face, plate, fork, hoard, arm, resting, head, patience)

  bool IsInVain() const override { return Tried(); }
  void Try() override { m_tries = Prick(); }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  bool IsInOwn(const DragObjectBase& thing) const;
  bool IsOnTray(const DragObjectBase& thing) const;
  bool IsOurs(const DragObjectBase& thing) const;
  DragObjectBase* Wanted() const;
  DragObjectBase* Tried() const;
  Routine Prick();
  bool IsBetter(const DragObjectBase& thing) const;  // than what they have
  void Refuse(DragObjectBase& thing);
  void Touched(ClickTrigger&);
  void HoldOn();
  void Take();
  void Reach();

  Ref<DragObjectBase> m_has, m_wants, m_takes;
  bool m_isTouched = false, m_holds = false;
  Vec2 m_touchedAt;
  float m_tempted = 0;  // seconds
  float m_reach = 0;    // 0 to 1, on the way there
  bool m_drags = false;
  Vec2 m_paw;
  Routine m_tries;
};
