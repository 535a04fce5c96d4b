#pragma once
#include "engine/core/Layers.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "game/input/HandOrder.h"

class Collider;
class Controller;
class GameState;
class Image;
class LevelObject;
class Sprite;
class VirtualPointer;
struct GameEventData;

// The player's hand: one cursor for mouse, finger and controller. It knows where it is on the screen, in the menus and
// in the world, what it hovers and what it holds, and shows it by its picture. Its object lies in a canvas of its own:
// templates/cursor.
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
  Vec2 cursorUIPos;      // pixels of the menus' canvas, from its middle
  Vec2 cursorWorldPos;
  Vec2 snapDirection;              // in which keys or stick move it
  Ref<SceneObject> interactedObj;  // what is held
  bool isTouchDevice = true;       // the player uses fingers
  bool isCursorMoving = false;     // by keys or stick
  bool isHoveringObject = false;
  bool isHoldingObject = false;
  bool isHoldingDragObject = false;
  bool isPressTaken = false;   // the present press was for something in the level, even if it has let go by itself
  bool isInTapToHold = false;  // one press takes, the next lets go
  float joystickSensitivity = 1;
  CursorMode cursorMode = CursorMode::Human;
  CursorState cursorState = CursorState::Hand;
  int timesHidden = 0;  // by HideCursor

  bool IsHolding(const SceneObject& obj) const { return interactedObj == &obj; }
  int layerIndex() const { return m_order.Front(); }  // sorting order and depth of what was picked up last
  bool IsInitialised() const { return cursorSprite; }
  bool joystickController() const;  // anything but a mouse
  bool isPointing() const { return cursorState == CursorState::Point; }
  bool cursorActive() const { return !IsInactiveCursorState(cursorState); }
  bool IsInteractionState() const;    // its look stays whatever it hovers
  bool CursorIsOutOfBounds() const;   // the mouse has left the play area
  bool CursorIsWithinWindow() const;  // the mouse, strictly
  static Vec2 rawCursorPos();         // of the mouse
  static Vec2 MovementAxis();         // of keys, stick or mouse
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
  void SetPickupLayerIndex(int pickupLayerIndex) { m_order.Begin(pickupLayerIndex); }
  int NextLayerIndex() { return m_order.Next(); }  // for what is moved without being picked up

  // ---- Its look
  void SetCursorMode(CursorMode mode) { cursorMode = mode; }
  void SetCursorState(CursorState state);
  void HideCursor() { SetCursorState(CursorState::Hidden), ++timesHidden; }
  void CursorVisibility(bool visible = true);  // of the picture only
  void Reset(bool resetHover = false);         // to an open hand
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
  Vec2 GripOf(const LevelObject& levelObj) const;  // where a press takes it, as near to its selection point as can be
  bool IsHoveringInteractive() const;
  bool InteractionBypassesHover() const;  // the level select is being pushed along
  bool CursorIsHoveringLevelObject(const LevelObject& levelObj) const;
  bool IsOver(const Collider& collider) const;  // and nothing lies in front of it
  template <class T> bool IsHoveringComponent() const { return FirstOn<T>(HoveredObjects()); }  // beside a collider

  // Of the interface, topmost first. Locked parts don't count, nor does what lies behind an open dialog.
  bool PointerOverUIElement() const;  // something to press
  std::vector<SceneObject*> PointerOverUIObjectsWithTag(std::string_view tag) const;
  // These two also see through dialogs.
  bool IsPointerOverUIObject(const SceneObject& uiRect) const;  // or over something in it
  template <class T> T* PointerOverUIComponent() const;         // null when there is none
  std::vector<SceneObject*> GetHoveredUIElements() const;       // all of them
  static bool InputCanvasIsInteractable(const SceneObject& inputGroup);

  // ---- Moving it
  // Glides to a point of the world, or with `isCanvasPoint` to a pixel of the screen. A press on the way arrives at
  // once, unless what it takes is to end the glide.
  void SetCursorPosition(Vec2 cursorPosition, bool isCanvasPoint = false, bool cancelIfHoldingObj = false);
  void Arrive();  // at once, where it glides to
  void UpdateCursorScreenPosition(Vec2 cursorPos);
  Vec2 GetCursorScreenPosition() const;
  void OnScreenPositionChanged();  // also after the camera has moved
  void SetCursorSpeed(float speed);
  void SetCursorSensitivity(float sensitivity);
  float GetCursorSensitivityPref() const;
  int SensitivityIndex() const;  // of the present speed

 protected:
  void Created() override;
  void Started() override;
  void Enabled() override;
  void PhysicsStep() override;
  void Update() override;

 private:
  static constexpr std::string_view kGrabbable = "Grabbable";  // tag of what the hand takes in menus
  static bool IsMainScene();
  static VirtualPointer* Pointer();
  void CheckDevice();
  void SetTouchDevice(bool isTouch);
  void CheckBounds();
  void HandlePress();
  bool MustLetGo() const;
  void HandleMovement();
  float SpeedOfKeys() const;
  void HandleSeveralFingers();
  void MoveView();
  void FeedInterface();

  void Grab();
  void GrabObject();
  void Take(SceneObject& taken, LevelObject* levelObject);
  std::vector<Collider*> WithinReach(Vec2 point) const;  // of a press there, in the order in which it reaches them
  Collider* LevelObjectWithinRange(Vec2 point) const;
  const LevelObject* TakenAt(Vec2 point) const;
  static bool IsControlAt(Vec2 point);  // of the interface, which takes the press before any thing below it
  void GrabUI();

  void UpdateCursorSprite();
  void ShowLook();
  void OpenHand(bool isOverNothing);
  void EnlargeCursor();
  std::vector<SceneObject*> HoveredObjects() const;

  void ControllerChanged();
  void SetInitialLevelPickupIndex(GameEventData& details);

  HandOrder m_order;

  // At the last grab:
  std::shared_ptr<GameState> m_currentState;  // of the game
  Ref<Controller> m_grabbingController;

  bool m_wasHolding = false;   // in the last frame
  int m_viewMoved = 0;         // in which frame
  std::optional<Vec2> m_goal;  // on the screen, of a glide that a press cuts short
  float m_movingFor = 0;       // real seconds that keys or stick have moved it in about one direction
  TweenId m_grabReleaseDelayedCall = 0, m_cursorMoveTween = 0, m_cursorEnlargeTween = 0;
  CursorState m_prevState = CursorState::Hand;
  CursorMode m_prevMode = CursorMode::Human;
};

template <class T> T* GameCursor::PointerOverUIComponent() const {
  for (SceneObject* element : GetHoveredUIElements())
    if (T* found = element->Get<T>(); found && InputCanvasIsInteractable(*element)) return found;
  return nullptr;
}
