#pragma once
#include "game/objects/ObjectController.h"

class AudioClip;
class DragObjectBase;
class LevelInterface;
class LevelObject;
class SelectionGroup;
struct GameEventData;

// Quick selection: with keys or a pad the player jumps from thing to thing, and from place to place with what the hand
// carries. Cursor assist: a hand that stops just short of a thing is helped onto it. Both can be switched off in the
// settings.
class ObjectSelector : public Component {
 public:
  float selectCooldownTime = 1;       // seconds after a jump until the next one
  float dotThreshhold = 0.15f;        // the least cosine between the asked direction and that to a thing
  float maxSnapDistance = 1.5f;       // units that the hand is helped along
  float snapRaycastExtension = 0.1f;  // units from a thing's edge to where it is helped
  Asset<AudioClip> objectSelectSFX;
  SETTINGS(Component, selectCooldownTime, dotThreshhold, maxSnapDistance, snapRaycastExtension, objectSelectSFX)

  void SelectObject(Vec2 direction);  // what lies that way; in a group that holds on to the hand, its next member

 protected:
  void Started() override;
  void Update() override;

 private:
  void GetLevelObjects(GameEventData& data);
  void CallSnap(GameEventData& data);
  bool MaySelect() const;
  void SelectWithNeighbourButtons();
  void SelectNeighbour(int by);
  void Select(const LevelObject* selected);
  void JumpTo(Vec2 point);
  void DoSelectCooldown();

  // ---- With something in the hand
  using Place = ObjectController::Place;
  std::vector<Place> PlacesFor(DragObjectBase& held) const;
  std::optional<Vec2> PlaceInDirection(DragObjectBase& held, Vec2 direction) const;  // a taken one only if none is free
  std::optional<Vec2> NextPlace(DragObjectBase& held, int by) const;  // from left to right, and on from the other end
  void CarryTo(std::optional<Vec2> place);
  void FollowGrip();

  // In the hand's group, or else the nearest along that axis, and on from its other end.
  LevelObject* Neighbour(Vec2 direction) const;
  SelectionGroup* GroupAtCursor() const;
  LevelObject* ClosestObjectToCursor() const;
  std::vector<LevelObject*> FilterSelectableObjects() const;
  std::optional<float> DistanceTo(Vec2 point, Vec2 direction) const;  // longer to the side; none when it lies elsewhere
  LevelObject* GetClosestObjectInDirection(Vec2 direction) const;
  enum class End { Near, Far };
  LevelObject* GetClosestObjectAlongAxis(Vec2 direction, End end) const;

  bool ShouldSnapCursor() const;
  std::optional<Vec2> SnapPoint(Vec2 direction) const;

  Ref<LevelInterface> m_currentLevel;  // once it has slid in
  bool m_selectCooldown = false;
  std::optional<Vec2> m_carriedTo;  // until the hand moves on
  Vec2 m_handGoal;                  // for that
};
