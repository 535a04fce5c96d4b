#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Animator;
class LevelInterface;
class PawPrintsCloth;
class PawPrintsPrintingPaw;
class PolygonCollider;
class Sprite;

// Whoever was that: from beyond the upper edge it stamps new paw prints, and snatches the cloth when that comes near.
// Ranges are drawn from, each time anew.
class PawPrintsCatBehaviour : public Component {
 public:
  INNER_ENUM(State, None, Printing, GrabbingCloth, HoldingCloth, ReturningCloth)

  Ref<PawPrintsCloth> Cloth;
  Ref<SceneObject> ClothPivot;  // on the arm: where it holds the cloth
  Ref<::Animator> Animator;     // of the arm, which is hidden while it rests

  // ---- Printing
  Vec2 PrintXRange{-8, 8};
  Vec2 PrintYRange{-1, -2};                 // from the upper edge
  Vec2 TriggerPrintTimeRange{0.75f, 1.5f};  // seconds from one print to the next
  Ref<PawPrintsPrintingPaw> PrintingPaw;

  // ---- Snatching the cloth
  std::vector<std::string> GrabAnimTriggerNames;  // one of them
  Ref<PolygonCollider> GrabCollider;              // the outline of what is seen of the arm
  float ClothToPawTime = 0.1f;
  Vec2 GrabYOffsetRange{0, 2};                 // the arm is so much higher than at rest
  Vec2 TriggerGrabTimeRange{0.75f, 1.5f};      // seconds that it leaves the cloth alone
  Vec2 TriggerDistFromTopOfScreenRange{3, 6};  // so near the upper edge it is tempted
  Vec2 GrabAnimSpeedRange{0.75f, 1.5f};        // with the cloth, it is as fast as it can
  Vec2 ReturnClothTimeRange{0.75f, 1.5f};      // seconds until it throws the cloth back, and of its flight
  float ReturnClothOffscreenStartDist = 4;     // above the upper edge
  Vec2 ReturnClothXRange{-4, 4}, ReturnClothYRange{0, 3};
  Vec2 ReturnClothAngleRange{-60, 60};

  std::vector<Asset<AudioClip>> CatPawSFX, ClothReturnSFX;
  SETTINGS(Component, Cloth, ClothPivot, Animator, PrintXRange, PrintYRange, TriggerPrintTimeRange, PrintingPaw,
           GrabAnimTriggerNames, GrabCollider, ClothToPawTime, GrabYOffsetRange, TriggerGrabTimeRange,
           TriggerDistFromTopOfScreenRange, GrabAnimSpeedRange, ReturnClothTimeRange, ReturnClothOffscreenStartDist,
           ReturnClothXRange, ReturnClothYRange, ReturnClothAngleRange, CatPawSFX, ClothReturnSFX)
  OPERATIONS(Component, OnDoorClosed, OnGrabCompleteAnimEvent, LeaveItAlone)

  void LeaveItAlone() { Cloth = nullptr; }  // it snatches that no more

  State CurrentState() const { return m_state; }
  void OnDoorClosed();             // from then on it prints
  void OnGrabCompleteAnimEvent();  // the arm is back
  void ChangeState(State newState) { m_state = newState; }
  void ResetState();

 protected:
  void Created() override;
  void Enabled() override;
  void Update() override;
  void LateUpdate() override;

 private:
  bool Rests() const;
  void Print();
  Vec2 CleanestSpot() const;  // from the upper edge
  void OnPrintComplete();
  void GrabWhenTempted();
  void CatchWhatItTouches();
  void Hold(PawPrintsCloth& cloth);
  void ThrowBack();
  void LetGo();
  void ClothHasLanded();
  void OnLevelTransitionOut(LevelInterface& level);

  State m_state = State::None;
  float m_pawStartY = 0;
  float m_nextPrintingDelay = 2147483648.0f;  // never, before the door has banged
  float m_nextTriggerDelay = 0, m_nextTriggerClothY = 0;
  float m_returnClothTime = 0;
  Ref<SceneObject> m_clothOrigin;  // in which it lay
  Ref<PawPrintsCloth> m_heldCloth;
  Asset<Sprite> m_outlined;
};
