/*
 * Lets a test play by one device, chosen when the player is made. Moves of things go through
 * Carry, which hands them to the matching drag of Player; menus are worked by a click, a touch, or
 * steps with keys or pad. Put checks afterwards what the hand took and where the thing ended,
 * while Try and Touch leave the judgement to the test.
 */
#include "tests/DevicePlayer.h"

#include "engine/physics/Collider.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/objects/LevelObject.h"

DevicePlayer::DevicePlayer(With device, const Setup& setup) : Player(setup), m_device(device) {
  if (device == With::Stick) hand.PlugIn(), Frames(2);
}

void DevicePlayer::Put(const std::string& thing, Vec2 to) {
  const Ref<SceneObject> wanted = &Thing(thing);
  const Vec2 from = At(thing);
  // Frames notes here whatever the hand holds. Without the reset, something held in an earlier
  // move could pass for this one.
  taken = nullptr;
  Try(thing, to);
  const std::string move = thing + " to " + testing::PrintToString(to) + ": ";
  if (taken != wanted) throw InVain(move + "the hand took " + (taken ? taken->name : "nothing"));
  // Only a move of more than 0.3 can go back, so Tap, which puts a thing where it is, never counts
  // as such. From (0, 0) to (2, 0), an end at (0.05, 0) throws, one at (1, 0) doesn't.
  const bool isBack = wanted && Length(to - from) > 0.3f && Length(wanted->Position().xy() - from) < 0.1f;
  const std::string why = log.infos.empty() ? "" : "; the log ends with " + log.infos.back();
  if (isBack) throw InVain(move + "it went back to " + testing::PrintToString(from) + why);
}

void DevicePlayer::Carry(const std::string& thing, Vec2 from, Vec2 to, const Way& past) {
  switch (m_device) {
    case With::Mouse: Drag(from, to, past); break;
    case With::Finger: DragByFinger(from, to, past); break;
    case With::Stick: DragByStick(from, to, past); break;
    // The keys need the thing's name instead of a starting point, as they lead from thing to
    // thing.
    case With::Keys: JumpTo(thing), CarryByKeys(to, past);
  }
}

// Where a person would take it: a leaf lies beside the point from which it grows.
static Vec2 GripOf(const SceneObject& thing) {
  const Vec2 at = thing.Position().xy();
  const auto* levelObject = thing.Get<LevelObject>();
  const Collider* outline = levelObject ? levelObject->collider : nullptr;
  // Without an outline, or with its own position inside it, the thing is taken right there.
  return outline && !outline->ShapeContains(at) ? levelObject->SelectionPoint() : at;
}

void DevicePlayer::Try(const std::string& thing, Vec2 to, const Way& past) {
  Carry(thing, GripOf(Thing(thing)), to, past);
  Wait(0.5f);
}

void DevicePlayer::Circle(const std::string& thing, float degrees) {
  constexpr float kDistance = 1.6f, kStep = 60;
  // Starts on the side where the cursor is now, but at a fixed distance from the middle.
  const Vec2 middle = At(thing), hand = Unit(GameCursor::Input()->cursorWorldPos - middle) * kDistance;
  auto after = [=](float turned) { return middle + HeadingOf(-turned).Turned(hand); };
  Way past;
  // The hand moves in straight lines, so a half turn in one go would cut through the middle; steps
  // of 60 degrees stay about 1.39 away from it. For -150 the stops are 0, -60 and -120, and Try
  // ends at -150.
  for (float turned = 0; turned < std::abs(degrees); turned += kStep)
    past.push_back(after(std::copysign(turned, degrees)));
  Try(thing, after(degrees), past);
}

void DevicePlayer::Tap(const std::string& thing) { Put(thing, At(thing)); }

void DevicePlayer::Touch(const std::string& thing) {
  const Vec2 at = Thing(thing).Get<LevelObject>()->SelectionPoint();
  Carry(thing, at, at);
  Wait(0.3f);
}

void DevicePlayer::Pause() {
  const bool hasButton = m_device == With::Mouse || m_device == With::Finger;
  hasButton ? Choose("Pause") : PressButton("Escape", "start");
}

// Whatever isn't the keyboard goes to the pad. The frames between let the game see the button
// down, and then up again.
void DevicePlayer::PressButton(const char* key, const char* pad) {
  m_device == With::Keys ? hand.PressKey(key) : hand.PressPad(pad);
  Frames(3);
  m_device == With::Keys ? hand.ReleaseKey(key) : hand.ReleasePad(pad);
  Frames(3);
}

// Several menus have a button of the same name.
void DevicePlayer::Choose(const std::string& button) {
  const MenuManager& menus = *MenuManager::Instance();
  // A dialog goes before the menu beneath it, so its button wins over one of the same name there.
  const SceneObject* shown = menus.ModalActive()  ? &menus.modalWindow->object()
                             : menus.ActiveMenu() ? &menus.ActiveMenu()->object()
                                                  : nullptr;
  if (shown)
    for (const SceneObject* part : shown->Tree(Inactive::LeftOut))
      if (part->name == button) return Choose(*part);
  // Not part of what is up: looks in the level and the world, and throws if there is none.
  Choose(Thing(button));
}

// Keys and pad lead the hand from one to the next, or to where it lies.
void DevicePlayer::Choose(const SceneObject& button) {
  const Vec2 at = button.Position().xy();
  if (m_device == With::Mouse) return Click(at);
  if (m_device == With::Finger) {
    hand.Touch(OnScreen(at)), Frames(3);
    hand.Lift(OnScreen(at)), Frames(3);
    return;
  }
  const GameCursor& cursor = *GameCursor::Input();
  // Level select is laid out in two directions, so there the steps follow the longer part of the
  // way; elsewhere one button leads on to the next.
  const bool isSpread = dynamic_cast<const LevelSelect*>(MenuManager::Instance()->ActiveMenu());
  for (int steps = 0; steps < 30 && !cursor.IsPointerOverUIObject(button); ++steps) {
    const Vec2 way = button.Position().xy() - cursor.cursorWorldPos;
    if (!isSpread) PressButton("E", "rightshoulder");
    else if (std::abs(way.x) > std::abs(way.y)) way.x < 0 ? PressButton("A", "dpleft") : PressButton("D", "dpright");
    else way.y < 0 ? PressButton("S", "dpdown") : PressButton("W", "dpup");
    Wait(0.6f);
  }
  // A failed expectation doesn't stop the test, so the button is pressed all the same.
  EXPECT_TRUE(cursor.IsPointerOverUIObject(button)) << "no way to " << button.name;
  PressButton("Space", "a");
}
