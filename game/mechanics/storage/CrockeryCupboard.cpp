/*
 * Works out where things stand on shelves, coasters and the worktop, and makes them stay in neat
 * rows and piles. For each thing that stands there, m_standing records its board, its x, the cup
 * that it stands in and whether it looks out over the edge. Dropping leads through Stand, which
 * picks board and place, to Arrange, which lines up the row, marks what looks out and moves
 * everything there; picking up goes through Leave to Arrange. A second strand reacts to doors:
 * they open again for what is left unplaced, and shake what they strike.
 */
#include "game/mechanics/storage/CrockeryCupboard.h"

#include <algorithm>

#include "engine/maths/StableSort.h"
#include "engine/physics/Physics.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/storage/CupboardCompartment.h"
#include "game/objects/DragObject.h"
#include "game/objects/ObstructableTarget.h"

REGISTER_COMPONENT(CrockeryCupboard)

constexpr float kReach = 0.4f;  // how far beside a board, or below it, things may be let go for it
// Keeps a row that fills its board exactly from counting as looking out.
constexpr float kRoundingError = 0.01f;
constexpr float kTilt = 11;       // of what looks out: it stands badly,
constexpr float kInFront = 0.3f;  // over the edge of its board

static float WidthOf(const DragObjectBase& thing) { return thing.originSize.x; }

static float FootOf(const DragObjectBase& thing) {  // below its position
  // Half the height, less what the collider's centre lies above the position: with a height of 2
  // and an offset of 0.3 the foot is 0.7 below.
  return thing.originSize.y / 2 - thing.colliderCenterOffset.y;
}

void CrockeryCupboard::Started() {
  Cupboard::Started();
  for (DragObjectBase* thing : CupboardObjects)
    if (thing) Stand(*thing);
  // Set only after everything stands. Until then MoveToPlace puts things in place at once, and
  // ObjectDropped leaves them to this loop.
  m_hasStarted = true;
}

void CrockeryCupboard::Enabled() {
  Cupboard::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(Compartments, this, &CrockeryCupboard::AskForWhatIsLeft);
}

// Whatever isn't where it belongs hops behind the closed door or beside it, and the door opens for it.
void CrockeryCupboard::AskForWhatIsLeft(CupboardCompartment& compartment) {
  if (!OpensForWhatIsLeft || compartment.Open()) return;
  auto ask = [this, door = Ref(&compartment)] {
    if (!door || door->Open()) return;
    const DragObject& handle = *door->Door();
    // While the door is held or still moving, the whole wait starts again instead of being given
    // up.
    if (handle.isBeingHeld || handle.IsSnapping() || door->IsTransitioning()) return AskForWhatIsLeft(*door);
    if (handle.Placed()) return;
    // Goes through everything that stands in the cupboard, not just what is behind this door.
    for (const Standing& standing : m_standing) {
      if (!standing.thing || standing.thing->Placed()) continue;
      TheTweens.TurnBy(standing.thing->object(), 7, 0.6f, {.ease = Ease::Punch});
      if (standing.thing->objectSFX) standing.thing->objectSFX->Collide();
    }
    if (Reminder) Reminder->SetActive(true);
    constexpr float untilSeen = 0.7f;
    auto open = [door] {
      // Asked again, because the player may have moved the door during the delay.
      if (door && !door->Door()->Placed()) door->SetState(CupboardCompartment::DoorState::Open, true);
    };
    TheTweens.Call(untilSeen, {this, open});
  };
  constexpr float untilShut = 0.3f;  // once it has come there by itself
  // Counts from the state change, when the door may still be on its way: a DoorSpeed of 0.5 gives
  // a wait of 0.8 seconds.
  TheTweens.Call(compartment.DoorSpeed + untilShut, {this, ask});
}

// ---- Coming and going

void CrockeryCupboard::ObjectPickedUp(DragObjectBase& thing) {
  Cupboard::ObjectPickedUp(thing);
  const Standing* standing = Find(&thing);
  if (!standing) return;
  // Copied before Leave erases the entry. Stand needs it to put the thing back if it finds no room
  // elsewhere.
  m_takenFrom = *standing;
  Leave(thing);
}

void CrockeryCupboard::ObjectDropped(DragObjectBase& thing) {
  Cupboard::ObjectDropped(thing);
  if (m_hasStarted) Stand(thing);
}

void CrockeryCupboard::Stand(DragObjectBase& thing) {
  // Entries whose thing or board is gone must go first, since the code below uses both without
  // checking.
  std::erase_if(m_standing, [](const Standing& standing) { return !standing.thing || !standing.board; });
  // Prevents a second entry for the same thing, and frees a coaster that it stood on before
  // BoardBelow looks for one.
  Leave(thing);
  Collider* board = BoardBelow(thing);
  Vec2 at = thing.object().Position().xy();
  // Only what was taken from a known place can be refused. Anything else, such as the things
  // placed at the start, has nowhere to go back to and is squeezed in.
  if (board && m_takenFrom.thing == &thing && m_takenFrom.board && !FindsRoom(thing, *board, at)) {
    for (const Standing& standing : m_standing)  // they won't go any closer together
      if (standing.board == board) TheTweens.TurnBy(standing.thing->object(), 6, 0.7f, {.ease = Ease::Punch});
    if (thing.objectSFX) thing.objectSFX->Collide();
    board = m_takenFrom.board;
    // The endless heights decide about piles in CupToStandIn: from below, nothing counts as being
    // let go over a cup; from above, every cup near enough in x does. What came out of a pile goes
    // back from above, and so does what no longer has room beside the others.
    const Vec2 beside{m_takenFrom.x, -Physics::kEndless}, fromAbove{m_takenFrom.x, Physics::kEndless};
    at = m_takenFrom.in || !FindsRoom(thing, *board, beside) ? fromAbove : beside;
  }
  if (!board) return;
  m_standing.push_back({.thing = &thing, .board = board, .in = CupToStandIn(thing, *board, at), .x = at.x});
  Arrange(*board, &thing);
}

void CrockeryCupboard::Leave(DragObjectBase& thing) {
  const Standing* standing = Find(&thing);
  if (!standing) return;
  Collider* board = standing->board;
  TheTweens.Cancel(standing->slide);
  TheTweens.Cancel(standing->fall);
  // Board and cup below are read before the erase, which makes standing invalid.
  DragObjectBase* below = standing->in;
  // In a pile A, B, C, taking B puts C in A. Taking A leaves B in nothing, so B becomes the bottom
  // and gets its own place in the row.
  for (Standing& other : m_standing)
    if (other.in == &thing) other.in = below;  // it drops by one
  std::erase_if(m_standing, [&](const Standing& other) { return other.thing == &thing; });
  if (board) Arrange(*board, nullptr);
}

// ---- Where there is room

const CrockeryCupboard::Standing* CrockeryCupboard::Find(const DragObjectBase* thing) const {
  // A null thing finds nothing, even if an entry's own reference has become null.
  auto found = std::find_if(m_standing.begin(), m_standing.end(),
                            [thing](const Standing& standing) { return thing && standing.thing == thing; });
  return found == m_standing.end() ? nullptr : &*found;
}

CrockeryCupboard::Standing* CrockeryCupboard::Find(const DragObjectBase* thing) {
  return const_cast<Standing*>(std::as_const(*this).Find(thing));
}

bool CrockeryCupboard::IsTaken(const Collider& coaster) const {
  return std::any_of(m_standing.begin(), m_standing.end(),
                     [&](const Standing& standing) { return standing.board == &coaster; });
}

Collider* CrockeryCupboard::BoardBelow(const DragObjectBase& thing) const {
  const Vec2 at = thing.object().Position().xy();
  auto isBelow = [&](const Collider& board) {
    const Rect area = board.WorldBounds().Flat();
    // For a shelf from x 0 to 3 with its top at 2, this accepts x between -0.4 and 3.4 and any y
    // above 1.6.
    return area.min.x - kReach < at.x && at.x < area.max.x + kReach && area.max.y - kReach < at.y;
  };
  Collider* found = nullptr;
  for (Collider* shelf : Shelves) {
    const CupboardCompartment* compartment = GetCompartmentFromShelf(shelf);
    // Shelves behind a closed door don't take anything new, but keep what their compartment
    // already contains. Of those that qualify, the highest wins.
    if (shelf && isBelow(*shelf) && (!compartment || compartment->Open() || compartment->ContainsObject(thing)) &&
        (!found || found->WorldBounds().Max().y < shelf->WorldBounds().Max().y))
      found = shelf;
  }
  if (found) return found;
  for (Collider* coaster : Coasters) {
    if (coaster && !IsTaken(*coaster) && isBelow(*coaster) && Helpers::Contains(Cups, &thing)) return coaster;
  }
  // The fallback wherever the thing is let go; nothing checks that it is above the worktop.
  return Worktop;
}

// The bottoms of the piles from left to right; cups inside others take up no width. The pointers
// lead into m_standing, so nothing may be added or erased while they are in use.
std::vector<CrockeryCupboard::Standing*> CrockeryCupboard::Row(const Collider& board) {
  std::vector<Standing*> row;
  for (Standing& standing : m_standing)
    if (standing.board == &board && !standing.in) row.push_back(&standing);
  StableSort(row, [](const Standing* a, const Standing* b) { return a->x < b->x; });
  return row;
}

// Goes negative when the row is too long: a board of 3 with widths 1, 1 and 1.5 gives -0.5. LineUp
// relies on that.
float CrockeryCupboard::FreeLength(const Collider& board) const {
  float length = board.WorldBounds().Size().x;
  for (const Standing& standing : m_standing)
    if (standing.board == &board && !standing.in) length -= WidthOf(*standing.thing);
  return length;
}

bool CrockeryCupboard::CarriesCup(const DragObjectBase& thing) const {
  return std::any_of(m_standing.begin(), m_standing.end(),
                     [&](const Standing& standing) { return standing.in == &thing; });
}

// What has its middle on a shelf doesn't fall down, but a pile would.
bool CrockeryCupboard::FindsRoom(const DragObjectBase& thing, const Collider& board, Vec2 at) {
  // A cup that goes into a pile needs no width, so only a pile that looks out already refuses it.
  if (const Standing* pile = Find(CupToStandIn(thing, board, at))) return !pile->looksOut;
  const std::vector<Standing*> row = Row(board);
  // A row that is too long gives way to the left, so what will be leftmost is what has to look
  // out: the new thing or the present first one.
  const DragObjectBase& last = row.empty() || at.x < row[0]->x ? thing : *row[0]->thing;
  const float mayLookOut = Helpers::Contains(Shelves, &board) && !CarriesCup(last) ? WidthOf(last) / 2 : 0;
  // The length that is missing may be up to half the width of what looks out. On a shelf, with
  // widths of 1, a free length of 0.6 lacks 0.4 and is enough; 0.4 lacks 0.6 and isn't.
  return WidthOf(thing) - FreeLength(board) <= mayLookOut;
}

// What already stands is judged by its entry. For anything else, such as a thing in the hand, the
// place below it is tried, and there its full width has to fit: unlike in FindsRoom, looking out
// isn't good enough.
bool CrockeryCupboard::StandsWell(const DragObjectBase& thing) const {
  if (const Standing* standing = Find(&thing)) return !standing->looksOut;
  const Collider* board = BoardBelow(thing);
  if (!board) return false;
  if (const Standing* pile = Find(CupToStandIn(thing, *board, thing.object().Position().xy()))) return !pile->looksOut;
  return WidthOf(thing) <= FreeLength(*board);
}

// Follows the cups downwards until one stands in nothing, which may be the given one itself.
const CrockeryCupboard::Standing& CrockeryCupboard::Bottom(const Standing& standing) const {
  const Standing* below = Find(standing.in);
  return below ? Bottom(*below) : standing;
}

int CrockeryCupboard::HeightInPile(const Standing& standing) const {
  const Standing* below = Find(standing.in);
  return below ? HeightInPile(*below) + 1 : 0;
}

// The topmost of the pile that it is let go over, unless that would get too high.
DragObjectBase* CrockeryCupboard::CupToStandIn(const DragObjectBase& thing, const Collider& board, Vec2 at) const {
  if (!Helpers::Contains(Cups, &thing)) return nullptr;
  for (const Standing& standing : m_standing) {
    // Skipping cups that carry another leaves just the top of each pile, so no two cups ever stand
    // directly in the same one.
    if (standing.board != &board || standing.thing == &thing || !Helpers::Contains(Cups, standing.thing) ||
        CarriesCup(*standing.thing))
      continue;
    const bool isOver = std::abs(standing.x - at.x) < WidthOf(thing) / 2 &&
                        at.y > standing.thing->object().Position().y + CupHeight / 4;
    // Heights count from 0, so with CupsInAPile at 3 a top at height 1 still takes a cup and one
    // at height 2 doesn't.
    if (isOver && HeightInPile(standing) + 1 < CupsInAPile) return standing.thing;
  }
  return nullptr;
}

bool CrockeryCupboard::SticksOut(const DragObjectBase& object, const CupboardCompartment& compartment) const {
  const Standing* standing = Find(&object);
  return standing && standing->looksOut && Helpers::Contains(compartment.Shelves, standing->board);
}

bool CrockeryCupboard::PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups) {
  // The cupboard's own things find targets only where they stand well; for other objects the base
  // class alone decides.
  return Cupboard::PermitTargetDetection(dragObj, target, targetGroups) &&
         (!Helpers::Contains(CupboardObjects, &dragObj) || StandsWell(dragObj));
}

const DragObjectBase* CrockeryCupboard::CupBelow(const DragObjectBase& cup) const {
  const Standing* standing = Find(&cup);
  return standing ? static_cast<const DragObjectBase*>(standing->in) : nullptr;
}

// ---- Making way

void CrockeryCupboard::Arrange(Collider& board, const DragObjectBase* newest) {
  // Gives the bottoms their x, from which the loop below tells what looks out.
  LineUp(board, newest);
  const float wall = board.WorldBounds().Min().x;
  std::vector<Ref<Collider>> foundRoom;
  // Every looksOut has to be settled before the second loop moves anything. That loop pulls an
  // overhanging bottom back to the wall, and a cup in it that was judged afterwards would seem to
  // stand well.
  for (Standing& standing : m_standing) {
    if (standing.board != &board) continue;
    const Standing& bottom = Bottom(standing);
    standing.looksOut = bottom.x - WidthOf(*bottom.thing) / 2 < wall - kRoundingError;
    auto* dragObj = standing.thing.As<DragObject>();
    // Targets are flushed for what looks out, and for what stands well but has a target without
    // being placed.
    if (!dragObj || (!standing.looksOut && (dragObj->Placed() || !dragObj->ActiveTarget()))) continue;
    if (!standing.looksOut) foundRoom.push_back(dragObj->ActiveTarget());
    dragObj->FlushTargets();  // it finds them anew once it has room
  }
  for (Standing& standing : m_standing) {
    if (standing.board != &board) continue;
    // It isn't left beyond the wall but set flush with it, where it overlaps its neighbour: with
    // the wall at 0 and a width of 1, an x of 0.2 becomes 0.5.
    if (standing.looksOut && !standing.in) standing.x = wall + WidthOf(*standing.thing) / 2;
    MoveToPlace(standing);
  }
  // Announced only after the whole board has been arranged.
  for (Collider* target : foundRoom) GameEventManager::AddGameEvent<GameEvent_TargetIsFree>({.Target = target});
}

// The newest stands where it was let go, as far as the others find room beside it. They move no further than they must.
void CrockeryCupboard::LineUp(const Collider& board, const DragObjectBase* newest) {
  const std::vector<Standing*> row = Row(board);
  auto width = [&](int i) { return WidthOf(*row[i]->thing); };
  const int count = static_cast<int>(row.size());
  std::vector<float> least(count), most(count);
  // If the row is too long, the left end moves out by what is missing. A board from 0 to 3 with
  // widths 1, 1 and 1.5 starts at -0.5; least and most then agree at 0, 1 and 2.25, so the row is
  // packed against the right end.
  float left = board.WorldBounds().Min().x + std::min(FreeLength(board), 0.0f), right = board.WorldBounds().Max().x;
  // The range in which each may stand if all the others still fit on its left and right. On a
  // board from 0 to 4, two things of width 1 get 0.5 to 2.5 and 1.5 to 3.5.
  for (int i = 0; i < count; ++i) least[i] = left + width(i) / 2, left += width(i);
  for (int i = count; i-- > 0;) most[i] = right - width(i) / 2, right -= width(i);

  // Stays at the leftmost when there is no newest, or when that stands in a pile and so isn't in
  // the row.
  int first = 0;
  for (int i = 0; i < count; ++i)
    if (row[i]->thing == newest) first = i;
  // On a full board rounding can put most just below least; the max keeps the range valid.
  auto stand = [&](int i, float x) { row[i]->x = Clamp(x, least[i], std::max(least[i], most[i])); };
  if (count > 0) stand(first, row[first]->x);
  // Works outwards from the newest, so each is compared with a neighbour that is already in place.
  // It moves only if the two would overlap: next to one at 2, with widths of 1, a thing at 2.4
  // goes to 3 while one at 3.2 stays.
  for (int i = first; i-- > 0;) stand(i, std::min(row[i]->x, row[i + 1]->x - (width(i) + width(i + 1)) / 2));
  for (int i = first + 1; i < count; ++i) stand(i, std::max(row[i]->x, row[i - 1]->x + (width(i) + width(i - 1)) / 2));
}

void CrockeryCupboard::MoveToPlace(Standing& standing) {
  DragObjectBase& thing = *standing.thing;
  // A pile gets 40, 36, 32 from the bottom up. What looks out starts at 80, so that it is drawn
  // over the neighbour that it overlaps.
  thing.sendToSortOrder = (standing.looksOut ? 80 : 40) - 4 * HeightInPile(standing);  // a cup behind what it stands in
  thing.SetSortOrderAndZDepth(0);
  standing.x = Bottom(standing).x;
  // With the board's top at 2, a foot of 0.5 and a CupHeight of 0.4, the second cup of a pile
  // comes to 2.9, or 2.6 if it looks out.
  const float y = standing.board->WorldBounds().Max().y + FootOf(thing) +
                  CupHeight * static_cast<float>(HeightInPile(standing)) - (standing.looksOut ? kInFront : 0);
  const float tilt = standing.looksOut ? kTilt : 0;
  SceneObject& object = thing.object();
  const Vec3 now = object.Position();
  // At the start things just appear in place, without sliding, falling or the touch of landing.
  if (!m_hasStarted) return object.SetPosition({standing.x, y, now.z});

  constexpr float nowhere = 0.005f;
  if (std::abs(now.x - standing.x) > nowhere) {
    TheTweens.Cancel(standing.slide);
    standing.slide = TheTweens.MoveX(object, standing.x, 0.2f, {.ease = Ease::OutCubic});
  }
  if (std::abs(now.y - y) < nowhere && std::abs(object.Rotation() - tilt) < nowhere) return;
  TheTweens.Cancel(standing.fall);
  auto land = [&thing, lastY = now.y](float, float) mutable {
    const float height = thing.object().Position().y;
    // Rising after a fall means that it has just bounced off the board. The exchange stores each
    // height for the next step, whatever the outcome.
    if (height > std::exchange(lastY, height)) thing.TouchGround();
  };
  // Grows with the root of the height, as in a real fall: 0.35 seconds for 1 unit, 0.55 for 4.
  // Upwards the max gives 0, leaving 0.15 seconds.
  const float seconds = 0.15f + 0.2f * std::sqrt(std::max(now.y - y, 0.0f));
  standing.fall =
      TheTweens.MoveY(object, y, seconds, {.ease = Ease::OutBounce, .overshoot = 0.4f, .onStep = {&thing, land}});
  TheTweens.TurnTo(object, tilt, 0.2f);
}

// The door shoves it against the wall. As soon as that is seen again, the neighbour that it stands in front of budges.
void CrockeryCupboard::StruckByDoor(LevelObject& object) {
  Cupboard::StruckByDoor(object);
  const Standing* struck = Find(dynamic_cast<DragObjectBase*>(&object));
  // Also ends here if the object isn't a DragObjectBase, as the cast then gives null.
  if (!struck) return;
  const std::vector<Standing*> row = Row(*struck->board);
  constexpr float seconds = 1.3f;
  auto shove = [this](const Standing* bottom, float by, float degrees, float delay) {
    const TweenOptions there{.ease = Ease::Punch, .delay = delay};
    for (Standing& standing : m_standing) {
      // Moves the bottom together with all cups in it, so that a pile stays in one piece. The
      // recorded x is left alone and remains the place where each belongs.
      if (&Bottom(standing) != bottom) continue;
      TheTweens.Cancel(standing.slide);
      standing.slide = TheTweens.MoveX(standing.thing->object(), standing.x + by, seconds, there);
      if (degrees != 0) TheTweens.TurnBy(standing.thing->object(), degrees, seconds, there);
    }
  };
  constexpr float untilSeen = 0.35f;
  // The row can't be empty, since the struck thing or the bottom of its pile is in it. Its
  // leftmost gets the shove, and the next one follows 0.35 seconds later.
  shove(row[0], -0.6f, 0, 0);
  if (row.size() > 1) shove(row[1], 0.4f, -9, untilSeen);
}

void CrockeryCupboard::LateUpdate() {
  for (const CupboardCompartment* compartment : Compartments) {
    const bool knocks = compartment && compartment->Open() && compartment->IsTransitioning();
    // Once the reminder is on, doors are no longer asked for an obstruction.
    if (knocks && Reminder && !Reminder->IsActiveItself() && compartment->GetObstruction()) Reminder->SetActive(true);
  }
}
