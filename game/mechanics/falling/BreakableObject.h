#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/render/Sprite.h"
#include "game/objects/DragObject.h"

// It cracks when it falls hard, or each time that it is taken. After the last crack it breaks: its pieces appear where
// they lie, and it has gone and counts as placed.
class BreakableObject : public DragObject {
 public:
  INNER_ENUM(BreakOnEvent, SurfaceCollision, Grab)
  INNER_ENUM(VelocityType, DeltaTime, RigidbodyMagnitude)  // seconds of its fall, or units per second as it lands
  enum class BreakState { None, Cracked, Broken };

  bool IsBreakable = true;
  BreakOnEvent breakEvent = BreakOnEvent::SurfaceCollision;
  int indexToCrack = 1;     // cracks after which it counts as cracked, and is heard to be
  float dropThreshold = 1;  // a fall cracks it only above this
  VelocityType velocityType = VelocityType::DeltaTime;
  bool assignBrokenObjPositionToBase = false;  // the pieces appear where it breaks
  bool addScatterEffect = false;               // and are pushed apart
  float shatterForce = 2;
  std::vector<Asset<Sprite>> crackedSprites;  // how it looks before the first crack, before the second and so on
  Ref<SceneObject> brokenObjects;             // what lies in it are the pieces
  Asset<AudioClip> crackSoundFx;
  Asset<AudioClip> breakSoundFx;
  SETTINGS(DragObject, IsBreakable, breakEvent, indexToCrack, dropThreshold, velocityType,
           assignBrokenObjPositionToBase, addScatterEffect, shatterForce, crackedSprites, brokenObjects, crackSoundFx,
           breakSoundFx)

  std::vector<Ref<SceneObject>> pieces;  // listed once more, one is pushed once more
  int breakIndex = 1;                    // cracks left until it breaks, once it is initialised

  int totalNumOfCracks() const { return static_cast<int>(crackedSprites.size()); }
  int numOfDrops() const { return totalNumOfCracks() - breakIndex; }  // that have cracked it
  bool IsBroken() const { return breakIndex <= 0; }
  float Strain() const { return m_strain; }  // of its last fall: above 1 it cracks
  BreakState CurrentBreakState() const;
  void SetIsBreakable(bool isBreakable, const std::string& breakEventString);
  void CrackObject();
  void SetBreakableState(BreakState state);
  void SetBreakableInactive();
  void SetBreakableSprite(int index);

  void Init() override;
  void SetPlaced(bool isPlaced, const GameEventData* overrideData = nullptr, bool bypassEventCalls = false) override;
  bool AllowSolutionless() const override { return IsBroken() || DragObject::AllowSolutionless(); }

 protected:
  void ContactBegin(const Contact& contact) override;
  void OnMove() override;
  void OnPickup() override;
  void OnSurfaceCollision(Collider& surface) override;

 private:
  void HidePieces();
  void ReleasePieces();

  float m_deltaTimeVelocity = 0;  // seconds that it has fallen since it was taken
  float m_landingSpeed = 0;       // at its last contact
  float m_strain = 0;
};
