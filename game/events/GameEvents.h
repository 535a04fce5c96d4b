#pragma once
#include <memory>
#include <string>

#include "engine/core/Ref.h"
#include "engine/maths/Vector.h"

class CatEvent;
class CleanableSurface;
class ClickTrigger;
class Collider;
class CollisionGridObject;
class Container;
class Controller;
class Drawer;
class Interlude;
class LevelInterface;
class LevelObject;
class Menu;
class ObjectController;
class QueueMusic;
class RectTransform;
class SceneObject;
struct Contact;
struct DLCDetails;
struct MenuData;

// What an event tells its listeners. The raiser fills the fields that the event's family names; the others are empty.
struct GameEventData {
  Ref<::Menu> Menu;
  Ref<RectTransform> MenuItem;
  std::shared_ptr<::MenuData> MenuData;
  Ref<::LevelInterface> LevelInterface;
  Ref<::Interlude> Interlude;
  Ref<::CatEvent> CatEvent;
  Ref<::ObjectController> ObjectController;
  Ref<::LevelObject> LevelObject;
  Ref<::LevelObject> OtherObject;  // a dependency
  Ref<::CleanableSurface> CleanableSurface;
  Ref<CollisionGridObject> CollisionGrid;
  Ref<::SceneObject> SceneObject;  // what was really hit or released
  Ref<Collider> Target;
  Ref<Collider> Surface;
  const Contact* Collision = nullptr;
  Ref<::Container> Container;
  Ref<::Drawer> Drawer;
  Ref<ClickTrigger> Trigger;
  const DLCDetails* DLC = nullptr;
  Ref<QueueMusic> MusicQueue;
  const ::Controller* Controller = nullptr;  // the device that the player uses
  Vec2 Position;
  int Index = 0;
  int Count = 0;
  bool State = false;
  std::string SolutionId;
};

// What can happen. Events are heard by their exact class, never by the family. One that few hear stands beside the
// class that raises it, since half the game is built anew when this file changes.
struct GameEvent {
  static constexpr bool waitsWhilePaused = false;  // held back until the pause ends
};
template <auto field> struct GameEventAbout : GameEvent {  // whom ListenToOwn goes by
  static constexpr auto subject = field;
};

struct Nullable_GameEvent : GameEvent {};  // no data
struct GameEvent_NewSaveGame : Nullable_GameEvent {};
struct GameEvent_CampaignFinished : Nullable_GameEvent {};
struct GameEvent_ModalActivated : Nullable_GameEvent {};
struct GameEvent_ModalDismissed : Nullable_GameEvent {};

struct Position_GameEvent : GameEvent {};                  // Position
struct GameEvent_OnClick : Position_GameEvent {};          // a press while nothing is held
struct GameEvent_CursorIdleStart : Position_GameEvent {};  // Position: the direction that the cursor moved in

struct State_GameEvent : GameEvent {};             // State
struct GameEvent_GamePaused : State_GameEvent {};  // State: the new pause flag

struct Trigger_GameEvent : GameEventAbout<&GameEventData::Trigger> {};
struct GameEvent_TriggerClicked : Trigger_GameEvent {};

struct Controller_GameEvent : GameEvent {};  // Controller
struct GameEvent_ControllerChanged : Controller_GameEvent {};

struct Menu_GameEvent : GameEvent {};            // Menu, MenuData
struct GameEvent_MenuOpen : Menu_GameEvent {};   // a request to the menu manager
struct GameEvent_MenuClose : Menu_GameEvent {};  // likewise
struct GameEvent_MenuActivated : Menu_GameEvent {};
struct GameEvent_MenuDeactivated : Menu_GameEvent {};
struct GameEvent_MenuSelected : Menu_GameEvent {};
struct GameEvent_MenuItemSelected : Menu_GameEvent {};  // with MenuItem
struct GameEvent_MenuItemGrabbed : Menu_GameEvent {};   // with MenuItem

struct Interlude_GameEvent : GameEventAbout<&GameEventData::Interlude> {};
struct GameEvent_InterludeStart : Interlude_GameEvent {};
struct GameEvent_InterludeEnd : Interlude_GameEvent {};

struct Cat_GameEvent : GameEventAbout<&GameEventData::CatEvent> {};
struct GameEvent_CatEvent : Cat_GameEvent {};           // the cat pulls at something
struct GameEvent_CatPetStreak : Nullable_GameEvent {};  // it was stroked in time from the first stroke on

struct MusicQueue_GameEvent : GameEventAbout<&GameEventData::MusicQueue> {};
struct GameEvent_MusicQueueTriggered : MusicQueue_GameEvent {};  // its song begins

struct DLC_GameEvent : GameEvent {};              // DLC
struct GameEvent_DLCFinished : DLC_GameEvent {};  // raised again at every look while the expansion is complete

struct Level_GameEvent : GameEventAbout<&GameEventData::LevelInterface> {};
struct GameEvent_LevelSelected : Level_GameEvent {};              // its icon was chosen
struct GameEvent_LevelIconSelected : Level_GameEvent {};          // its icon is highlighted
struct GameEvent_LevelTransitionIn : Level_GameEvent {};          // it begins to slide in
struct GameEvent_LevelTransitionInComplete : Level_GameEvent {};  // it is in place and takes input
struct GameEvent_LevelScoreChanged : Level_GameEvent {};
struct GameEvent_LevelConditionMet : Level_GameEvent {};
struct GameEvent_LevelCompleteEarly : Level_GameEvent {};  // with SolutionId; not saved yet
struct GameEvent_LevelComplete : Level_GameEvent {};       // with SolutionId; saved
struct GameEvent_LevelTransitionOut : Level_GameEvent {};
struct GameEvent_LevelTransitionOutComplete : Level_GameEvent {};
struct GameEvent_LevelReset : Level_GameEvent {};    // started anew
struct GameEvent_LevelStopped : Level_GameEvent {};  // left without completing it
struct GameEvent_LevelSkipped : Level_GameEvent {};
struct GameEvent_LevelExited : Level_GameEvent {};
struct GameEvent_LevelResumed : Level_GameEvent {};  // shown again behind a menu that has gone
struct GameEvent_LevelHintTaken : Level_GameEvent {};
struct GameEvent_LevelHintChanged : Level_GameEvent {};
struct GameEvent_LevelRandomized : Level_GameEvent {};

struct LevelObjectController_GameEvent : GameEventAbout<&GameEventData::ObjectController> {};
struct GameEvent_ObjectControllerSolved : LevelObjectController_GameEvent {
  static constexpr bool waitsWhilePaused = true;
};
struct GameEvent_ObjectControllerEnteredPhase : LevelObjectController_GameEvent {};  // with Index
struct GameEvent_DanceEntered : LevelObjectController_GameEvent {};
struct GameEvent_DanceCompleted : LevelObjectController_GameEvent {};

struct LevelObject_GameEvent : GameEventAbout<&GameEventData::LevelObject> {};
struct GameEvent_ObjectClicked : LevelObject_GameEvent {};        // with SceneObject: what was hit
struct GameEvent_ObjectClickReleased : LevelObject_GameEvent {};  // or only SceneObject, for what is no level object
struct GameEvent_ObjectPickedUp : LevelObject_GameEvent {};
struct GameEvent_ObjectHeld : LevelObject_GameEvent {};      // in each physics step
struct GameEvent_ObjectIsMoving : LevelObject_GameEvent {};  // likewise
struct GameEvent_ObjectDropped : LevelObject_GameEvent {};
struct GameEvent_ObjectDropping : LevelObject_GameEvent {};
struct GameEvent_ObjectDropComplete : LevelObject_GameEvent {};
struct GameEvent_ObjectSnapped : LevelObject_GameEvent {};
struct GameEvent_ObjectPositioned : LevelObject_GameEvent {};
struct GameEvent_SolutionChanged : LevelObject_GameEvent {};
struct GameEvent_ObjectPlaced : LevelObject_GameEvent {};  // with Index
struct GameEvent_ObjectUnplaced : LevelObject_GameEvent {};
struct GameEvent_ObjectPlacedComplete : LevelObject_GameEvent {};
struct GameEvent_ObjectDependencyPlaced : LevelObject_GameEvent {};    // with OtherObject
struct GameEvent_ObjectStickToSurface : LevelObject_GameEvent {};      // with Surface
struct GameEvent_ObjectDidEnterTarget : LevelObject_GameEvent {};      // with Target
struct GameEvent_ObjectDidLeaveTarget : LevelObject_GameEvent {};      // with Target
struct GameEvent_ObjectContainmentChanged : LevelObject_GameEvent {};  // with Container, or none when it left
struct GameEvent_ObjectStateChange : LevelObject_GameEvent {};         // with Index or State
struct GameEvent_ObjectSurfaceCollision : LevelObject_GameEvent {};    // with Collision

struct GameEvent_SurfaceCleaned : GameEventAbout<&GameEventData::CleanableSurface> {};
