#include "game/behaviours/followers/TrackObject.h"

#include "game/helpers/Hierarchy.h"

REGISTER_COMPONENT(TrackObject)

void TrackObject::Started() {
  if (!objectToTrack) return;
  m_initialPos = PositionOf(object());
  m_initialObjectPos = PositionOf(*objectToTrack);
}

void TrackObject::Update() {
  if (objectToTrack && !Helpers::HasLayer(object(), "IsBeingHeld")) object().SetPosition(GetTrackedPosition());
}

Vec3 TrackObject::GetTrackedPosition() const {
  Vec3 place = PositionOf(*objectToTrack);
  if (moveRelative) place += m_initialPos - m_initialObjectPos;
  if (lockAxis == Axis::X) place.x = m_initialPos.x;
  if (lockAxis == Axis::Y) place.y = m_initialPos.y;
  if (lockAxis == Axis::Z) place.z = m_initialPos.z;
  return place;
}

Vec3 TrackObject::PositionOf(const SceneObject& object) const {
  return coordSpace == CoordSpace::Local ? object.LocalPosition() : object.Position();
}
