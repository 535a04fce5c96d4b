/*
 * Runs the whole game inside a test and plays it through simulated input. The constructor clears
 * the save unless told otherwise, loads the scenes and waits for the title; after that, time
 * passes only through Frames, on which all waiting and moving is built. Moves take places in the
 * world, and mouse and finger turn them into screen points frame by frame, while stick and keys
 * steer by where the cursor is. When a wait fails, Whereabouts describes the state of the game.
 */
#include "tests/Player.h"

#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/core/Clock.h"
#include "engine/core/NotKnown.h"
#include "engine/maths/Random.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/DLCDetails.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/MenuTheme.h"
#include "game/menus/TitleMenu.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObjectController.h"
#include "game/services/DynamicResolution.h"
#include "game/services/MobileLicenseManager.h"

Player::Player(const Setup& setup)
    : app("In Its Place", setup.window ? App::Seen::InSilence : App::Seen::NotAtAll, setup.folder, setup.window) {
  AssetLibrary<AudioClip>::stayLoaded = true;  // reading them takes longer than all the rest
  TheRandom = TheWhim = Random();              // it goes the same way alone and after others
  if (!setup.keepsSave)
    for (const auto& file : std::filesystem::directory_iterator(Files::Folder())) std::filesystem::remove_all(file);
  // The boot scene's, but nobody signs in.
  if (setup.folder == CONTENT)
    Content::Get().LoadScene("templates/services")->Get<MobileLicenseManager>()->SetEnabled(false);
  Content::Get().ChangeScene("MainScene");
  hand.MoveMouse({1, 1});  // it lies somewhere on the window as that opens
  Frames(1);
  // A reference, so this changes the manager's own setting. A state that is already chosen there
  // stays.
  if (GameStateType& first = Manager().StartGameState; first == GameStateType::None && !setup.seesIntro)
    first = GameStateType::Title;
  if (auto* resolution = World::Get().Find<DynamicResolution>())
    resolution->dynamicResolutionEnabled = false;  // tests look at whole pictures
  if (!setup.level.empty()) StartAtLevel(setup.level);
  Frames(2);
  const MenuManager* menus = MenuManager::Instance();
  if (menus) Until("the title is there", [&] { return !menus->IsTransitioning(); });
}

// The save is static and would otherwise live on into the next player of the same process.
Player::~Player() { SaveSystem::Forget(); }

GameManager& Player::Manager() { return *GameManager::Instance(); }

void Player::Arrive(GameStateType state) {
  Until("the next screen is there", [&] {
    // All three must hold in the same frame: the state can already be the new one while something
    // still slides.
    return Manager().GameState->GameStateType() == state && !Manager().IsTransitioning &&
           !MenuManager::Instance()->IsTransitioning();
  });
}
LevelInterface* Player::Level() { return Manager().levelManager->ActiveLevelInterface; }

SceneObject& Player::Thing(const std::string& name) {
  // The running level is searched first, so its things win over others of the same name elsewhere
  // in the world.
  SceneObject* level = Level() ? Level()->LevelTransform() : nullptr;
  SceneObject* found = level ? level->Child(name) : nullptr;
  if (!found) found = World::Get().FindObject(name);
  if (found) return *found;
  std::vector<std::string> names;
  for (const SceneObject* object : (level ? *level : World::Get().Scene()).Tree()) names.push_back(object->name);
  throw std::runtime_error(NotKnown("object", name, names));
}

std::string Player::Whereabouts() {
  std::string place = Manager().GameState->Name();
  if (Level() && Level()->LevelIsLoaded()) {
    place += ", level " + Level()->LevelId();
    for (const ObjectController* puzzle : Level()->LevelTransform()->AllInChildren<ObjectController>())
      place += "\n" + puzzle->Title() + (puzzle->IsSolved ? " is solved: " : " isn't solved: ") +
               std::to_string(puzzle->SolutionId);
    for (const LevelObject* thing : Level()->allLevelObjects())
      if (thing && !thing->Placed())
        place += "\n" + thing->Title() + " isn't placed: " + testing::PrintToString(thing->object().Position().xy());
  }
  for (const std::string& error : log.errors) place += "\n" + error;
  return place;
}

// Without a graphics card, drawing takes far longer than all else: of the frames that nobody looks at, most go undrawn.
void Player::Frames(int count) {
  constexpr int seldom = 10;  // any more, and pages of the notebook show what comes after the answer
  std::function<void()>& drawing = World::Get().drawing;
  while (count--) {
    std::function<void()> draw;
    // Takes the drawing function away for this frame and puts it back after it; only when the
    // frame number divides by ten does it stay.
    if (TheClock.frames % seldom) draw.swap(drawing);
    app.Frame(1 / 60.0f);
    if (draw) draw.swap(drawing);
    const GameCursor* cursor = GameCursor::Input();
    // Written only while something is held, so it still tells what that was after the hand has let
    // go.
    if (cursor && cursor->interactedObj) taken = cursor->interactedObj;
  }
}

Vec2 Player::OnScreen(Vec2 world) { return Camera::Main()->WorldToScreen(world); }

void Player::Point(Vec2 to) {
  constexpr int kFrames = 8;
  Vec2 from = m_pointer;
  // Starts at 1, since the pointer is already at the start, and the eighth step lands exactly on
  // the goal.
  for (int i = 1; i <= kFrames; ++i) {
    m_pointer = Lerp(from, to, static_cast<float>(i) / kFrames);
    hand.MoveMouse(OnScreen(m_pointer));
    Frames(1);
  }
}

void Player::Press() {
  hand.PressMouse();
  Frames(2);
}

void Player::Release() {
  Frames(2);  // until a physics step has brought what is held along
  hand.ReleaseMouse();
  Frames(2);
}

void Player::Click(Vec2 at) {
  Point(at);
  Press();
  Release();
}

void Player::Drag(Vec2 from, Vec2 to, const Way& past) {
  Point(from);
  Press();
  for (const Vec2 place : past) Point(place);
  Point(to);
  Release();
}

void Player::SlideFinger(Vec2 from, Vec2 to) {
  constexpr int kFrames = 12;
  for (int i = 1; i <= kFrames; ++i) {
    hand.Slide(OnScreen(Lerp(from, to, static_cast<float>(i) / kFrames)));
    Frames(1);
  }
}

void Player::DragByFinger(Vec2 from, Vec2 to, const Way& past) {
  // A finger comes down right at the start; unlike the mouse it doesn't travel there first.
  hand.Touch(OnScreen(from));
  Frames(3);
  // The exchange hands out the old start and keeps the new one. From A past B and C to D, it
  // slides A to B, B to C, and after the loop C to D.
  for (const Vec2 place : past) SlideFinger(std::exchange(from, place), place);
  SlideFinger(from, to);
  Frames(2);
  hand.Lift(OnScreen(to));
  Frames(3);
}

// Pushes the hand until it is there, the less the nearer it comes.
template <class Push> void Player::Steer(Vec2 to, Push push, float tolerance) {
  auto way = [&] { return to - GameCursor::Input()->cursorWorldPos; };
  Until("the hand gets there", [&] {
    // Full strength from a distance of 2.25 on, half at 0.75. The quarter at the bottom keeps the
    // hand moving, and is enough that even on a diagonal one part stays above the 0.15 at which
    // CarryByKeys presses a key.
    push(Unit(way()) * std::min(1.0f, 0.25f + Length(way()) / 3));
    return Length(way()) < tolerance;
  });
  // Lets go, or the last push would go on after the goal is reached.
  push({});
  Frames(2);
}

void Player::DragByStick(Vec2 from, Vec2 to, const Way& past) {
  auto push = [this](Vec2 stick) {
    hand.Push("leftx", stick.x);
    // Up is positive in the world but negative on a controller's stick.
    hand.Push("lefty", -stick.y);
  };
  Steer(from, push);
  hand.PressPad("a");
  Frames(3);
  for (const Vec2 place : past) Steer(place, push);
  Steer(to, push);
  hand.ReleasePad("a");
  Frames(3);
}

void Player::JumpTo(const std::string& thing) {
  const Ref<LevelObject> goal = Thing(thing).Get<LevelObject>();  // which may leave meanwhile
  // When the thing is gone the way is zero, which ends the loop below.
  auto way = [&] { return goal ? goal->SelectionPoint() - GameCursor::Input()->cursorWorldPos : Vec2(); };
  auto tap = [&](const char* key) {
    Vec2 before = way();
    hand.PressKey(key);
    Frames(6);
    hand.ReleaseKey(key);
    Wait(0.4f);
    // Tells whether the jump changed anything, so that the caller can try another key.
    return !(way() == before);
  };
  for (int jumps = 0; jumps < 8 && Length(way()) > 0.2f; ++jumps) {
    const char *sideways = way().x < 0 ? "A" : "D", *upOrDown = way().y < 0 ? "S" : "W";
    bool isFlat = std::abs(way().x) > std::abs(way().y);
    // Tries the longer direction first: for a way of (2, -1) that is D, and S only if D changed
    // nothing. After eight rounds it gives up without an error.
    if (!tap(isFlat ? sideways : upOrDown)) tap(isFlat ? upOrDown : sideways);
  }
}

// Near its place the keys are let go for a moment: then the hand is slow enough to aim.
void Player::CarryByKeys(Vec2 to, const Way& past) {
  hand.PressKey("Space");
  Frames(3);
  bool isNear = false;
  auto push = [&](Vec2 way) {
    // True just once per stretch, when the push first falls below 0.6, at a distance of about
    // 1.05. All arrow keys are up for that step; later ones press again.
    const bool rests = Length(way) < 0.6f && !std::exchange(isNear, true);
    // Keys know no strength, so a part of 0.15 or less is dropped: (0.5, 0.1) presses only Right.
    for (auto [key, push] : {std::pair{"Left", -way.x}, {"Right", way.x}, {"Up", way.y}, {"Down", -way.y}})
      push > 0.15f && !rests ? hand.PressKey(key) : hand.ReleaseKey(key);
  };
  // Each stretch gets its own rest, hence the reset after every place.
  for (const Vec2 place : past) Steer(place, push), isNear = false;
  // Half of the usual tolerance, as the thing is let go here.
  Steer(to, push, 0.15f);
  hand.ReleaseKey("Space");
  Wait(0.5f);
}

void Player::LookAtWorld(const std::string& key) {
  const auto* title = MenuManager::Instance()->GetMenu<TitleMenu>();
  // Three clicks at most, so an unknown key ends in the failed expectation and not in an endless
  // loop.
  for (int worlds = 3; worlds > 0 && title->ActiveTheme()->Key() != key; --worlds) Click(At("Next World"));
  EXPECT_EQ(title->ActiveTheme()->Key(), key);
}

void Player::Begin(const std::string& level) {
  const LevelInterface& entry = FindLevel(level);
  Manager().levelManager->UnlockUpTo(entry);
  // Marks the prompt as seen before playing, so that it needn't be answered on the way to the
  // level.
  SaveSystem::data->seenColourAssistPrompt = true;
  LookAtWorld(entry.DLCDetails() ? entry.DLCDetails()->key : SaveData::kCampaign);
  Manager().SaveGame();
  Click(At("Play"));
  // A loaded level isn't enough: input counts only once it is interactable.
  Until(level.c_str(), [&] { return Level() && Level()->LevelId() == level && Level()->interactable(); });
}

Pixels Player::Look(const std::string& name) {
  // Draws now, because Frames leaves most frames undrawn and the screen could show an older one.
  World::Get().drawing();
  Pixels seen = Screen::Get().Read();
  if (const char* folder = std::getenv("SHOTS")) {
    std::filesystem::create_directories(folder);
    seen.SavePng(std::string(folder) + "/" + name + " " + std::to_string(seen.width) + ".png");
  }
  return seen;
}
