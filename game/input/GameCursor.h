#pragma once
#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/core/Tweens.h"

class Collider;
class GameState;
class Image;
class LevelObject;
class Sprite;
class VirtualPointer;
struct GameEventData;

// The player's hand: one cursor for mouse, finger and controller. It knows where it is on the screen, in the menus and
// in the world, what it hovers and what it holds, and shows it by its picture.
class GameCursor : public Component {
 public:
  static constexpr int startOrder = -5;  // after the managers
  static GameCursor* Input();            // null while the scene has none

  INNER_ENUM(CursorMode, Human, Cat)  // as a cat, every hand is a paw
  INNER_ENUM(CursorState, Hand, Grab, Point, PointLeft, PointRight, Eraser, Pet1, Pet2, Hidden, OutOfBounds, CatPaw,
             CatGrab)
  struct Sensitivity {  // a speed of the pointer that the settings offer
    std::string name;
    std::string key;  // of its name in the string tables
    int speed = 1;    // in screen heights a second
    RECORD(name, key, speed)
  };

  Ref<Image> cursorSprite;  // without it nothing shows
  Asset<Sprite> catPaw, catPawGrab, cursorHand, cursorGrab, cursorPoint, cursorEraser, cursorPet1, cursorPet2;
  float cursorEnlargeScale = 1.2f;  // over what can be taken
  float inactiveOpacity = 0.5f;     // over what can't
  std::vector<Sensitivity> joystickSensitivityOptions;
  int defaultSensitivityIndex = 0;
  float fineTunedSpeed = 1;
  float cursorSelectionSpeed = 1;  // seconds that it takes to where code sends it
  float grabbableDistance = 1;     // units by which a grab may miss
  LayerMask clickIgnoreLayers;     // neither grabbed nor hovered
  LayerMask clickBlockLayer;       // hides from the hand what lies below

  SETTINGS(Component, cursorSprite, catPaw, catPawGrab, cursorHand, cursorGrab, cursorPoint, cursorEraser, cursorPet1,
           cursorPet2, cursorEnlargeScale, inactiveOpacity, joystickSensitivityOptions, defaultSensitivityIndex,
           fineTunedSpeed, cursorSelectionSpeed, grabbableDistance, clickIgnoreLayers, clickBlockLayer)
  OPERATIONS(Component, OnButtonHover, OnButtonExit, OnGrabbableHover, HideCursor)

  // ---- State, readable by all
  Vec2 cursorScreenPos;  // pixels
  Vec2 cursorWorldPos;
  Vec2 snapDirection;              // in which keys or stick move it
  Ref<SceneObject> interactedObj;  // what is held
  int layerIndex = 0;              // sorting order and depth of what is picked up next
  bool isTouchDevice = true;       // the player uses fingers
  bool isCursorMoving = false;     // by keys or stick
  bool isHoveringObject = false;
  bool isHoldingObject = false;
  bool isHoldingDragObject = false;
  bool isInTapToHold = false;  // one press takes, the next lets go
  float joystickSensitivity = 1;
  CursorMode cursorMode = CursorMode::Human;
  CursorState cursorState = CursorState::Hand;

  bool IsHolding(const SceneObject& obj) const { return interactedObj == &obj; }
  bool joystickController() const;  // anything but a mouse
  bool isPointing() const { return cursorState == CursorState::Point; }
  bool cursorActive() const { return !IsInactiveCursorState(cursorState); }
  bool IsInteractionState() const;
  bool CursorIsOutOfBounds() const;  // the mouse has left the play area
  bool CursorIsPositioning() const { return TheTweens.IsRunning(m_cursorMoveTween); }
  bool CursorAssistActive() const;
  bool QuickSelectActive() const;
  LayerMask GetClickLayerMask() const { return ~clickIgnoreLayers; }
  static bool IsInactiveCursorState(CursorState state) {
    return state == CursorState::Hidden || state == CursorState::OutOfBounds;
  }

  // ---- Grabbing and letting go
  void Release();
  void ReleaseAnyHeldObject();
  void AutoReleaseGrab(float delay = 0.25f);
  void ReleaseAndCenterCursor();
  void SetPickupLayerIndex(int pickupLayerIndex);

  // ---- Its look
  void SetCursorMode(CursorMode mode) { cursorMode = mode; }
  void SetCursorState(CursorState state);
  void HideCursor() { SetCursorState(CursorState::Hidden); }
  void Reset(bool resetHover = false);  // to an open hand
  void Reset(CursorState state, CursorMode mode = CursorMode::Human);
  void SaveCursorState();
  void RestoreCursor();
  void OnButtonHover();
  void OnButtonExit();
  void OnGrabbableHover() { SetCursorState(CursorState::Hand); }

  // ---- What lies under it
  static std::vector<Collider*> GetSortedHits(const std::vector<Collider*>& colliderHits);  // topmost first
  static Collider* GetTopHit(const std::vector<Collider*>& colliderHits);                   // null without any
  SceneObject* GetHoveredInteractiveObject() const;                                         // of the level, or null
  bool IsHoveringInteractive() const;
  bool CursorIsHoveringLevelObject(const LevelObject& levelObj) const;
  bool PointerOverUIElement() const;
  std::vector<SceneObject*> PointerOverUIObjectsWithTag(const std::string& tag) const;
  bool IsPointerOverUIObject(const SceneObject& element) const;

  // ---- Moving it
  void SetCursorPosition(Vec2 cursorPosition, bool isScreenPoint = false, bool cancelIfHoldingObj = false);
  void UpdateCursorScreenPosition(Vec2 cursorPos);
  void OnScreenPositionChanged();  // also after the camera has moved
  void SetCursorSensitivity(float sensitivity);
  float GetCursorSensitivityPref() const;
  int SensitivityIndex() const;  // of the present speed

 protected:
  void Created() override;
  void Started() override;
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  static VirtualPointer* Pointer();
  void CheckDevice();
  void CheckBounds();
  void HandlePress();
  bool MayReleaseNow() const;
  void HandleMovement();
  void FeedInterface();

  void Grab();
  void GrabObject();
  void Take(Collider& candidate, LevelObject* levelObject);
  Collider* LevelObjectWithinRange(const std::vector<Ref<LevelObject>>& levelObjects) const;
  void GrabUI();

  void UpdateCursorSprite();
  void EnlargeCursor();
  bool MayUse(const SceneObject& element) const;  // no dialog lies above it, and nothing locks it

  void ControllerChanged();
  void SetInitialLevelPickupIndex(GameEventData& details);

  std::shared_ptr<GameState> m_currentState;  // of the game, at the last grab
  TweenId m_grabReleaseDelayedCall = 0, m_cursorMoveTween = 0, m_cursorEnlargeTween = 0;
  CursorState m_prevState = CursorState::Hand;
  CursorMode m_prevMode = CursorMode::Human;
};
