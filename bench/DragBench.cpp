// Carrying one thing over a full table. A tenth of a frame leaves the rest to everything else.
#include <filesystem>

#include "bench/Bench.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/platform/App.h"
#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/grids/GridPuzzle.h"
#include "game/mechanics/grids/ObjectSetsGrid.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/mechanics/storage/ContainableObject.h"
#include "game/objects/Draggables.h"
#include "game/objects/ObjectsOrder.h"
#include "tests/TestHand.h"

static constexpr int kThings = 200, kColumns = 20;

// Whole-number division picks the row before it is scaled. Thing 0 lies at (-8.4, 4.4), thing 19
// at (7.75, 4.4), thing 20 begins the next row at (-8.4, 3.45), and thing 199 ends the last one at
// (7.75, -4.15).
static Vec2 PlaceOf(int thing) { return {-8.4f + thing % kColumns * 0.85f, 4.4f - thing / kColumns * 0.95f}; }

// Each thing may lie on each of as many places.
static void Spread(SceneObject& table) {
  SceneObject& places = *NewObject("Places", &table);
  // Inactive until the lists are full, so that the puzzle doesn't start with half of its places
  // and things.
  places.SetActive(false);
  auto& puzzle = *places.Add<Draggables>();
  puzzle.targetGroups = {&places};
  puzzle.matchAnyTarget = true;
  for (int i = 0; i < kThings; ++i) {
    SceneObject& place = *NewObject("Place", &places);
    place.SetLocalPosition(Vec3(PlaceOf(i)));
    place.SetLayer("Ignore Raycast");
    auto& slot = *place.Add<BoxCollider>();
    slot.SetTrigger(true);
    slot.SetSize({0.8f, 0.9f});

    // It hangs on the table and not on Places, which is the group of targets.
    SceneObject& thing = *NewObject("Thing", &table);
    thing.SetLocalPosition(Vec3(PlaceOf(i)));
    thing.SetLayer("Object");
    thing.Add<SpriteRenderer>();
    thing.Add<BoxCollider>()->SetSize({0.6f, 0.7f});
    auto* dragObj = thing.Add<DragObject>();
    dragObj->allowReplacement = true;
    puzzle.dragObjects->push_back(dragObj);
  }
  places.SetActive(true);
}

// All of them start in open boxes, ten in each.
static void Pack(SceneObject& table) {
  SceneObject& boxes = *NewObject("Boxes", &table);
  boxes.SetActive(false);
  std::vector<Ref<Container>> containers;
  for (int i = 0; i < kThings; ++i) {
    // Things 0, 10, 20 and so on open a new box, which makes 20. The later ones go into the box
    // opened last.
    if (i % 10 == 0) {
      SceneObject& box = *NewObject("Box", &boxes);
      box.SetLayer("Object");
      box.Add<SpriteRenderer>();
      box.Add<BoxCollider>()->SetSize({0.1f, 0.1f});
      containers.push_back(box.Add<Container>());
      containers.back()->MaxItems = 0;
      containers.back()->TargetPlacementCollider = box.Get<Collider>();
    }
    Container& box = *containers.back();
    SceneObject& slot = *NewObject("Slot", &box.object());
    // The box itself isn't moved, so its slots spread over the table just as in Spread.
    slot.SetLocalPosition(Vec3(PlaceOf(i)));
    box.ContentTargetStates.push_back(&slot);

    SceneObject& thing = *NewObject("Thing", &boxes);
    thing.SetLayer("Object");
    thing.Add<SpriteRenderer>();
    thing.Add<BoxCollider>()->SetSize({0.6f, 0.7f});
    thing.Add<Rigidbody>();
    auto& content = *thing.Add<ContainableObject>();
    content.StartContainer = &box;
    content.PriorityTargetStates = {&slot};
  }
  // A pass of its own, because the list of boxes is complete only now; in the loop above, the
  // first ten things would have learnt of one box. Inactive ones are included since Boxes is still
  // off.
  for (auto* content : boxes.AllInChildren<ContainableObject>(Inactive::Included))
    content->TargetContainers = containers;
  boxes.SetActive(true);
}

// 60 books fill a shelf as wide as the table, and make way for the one in the hand.
static void Line(SceneObject& table) {
  SceneObject& shelf = *NewObject("Shelf", &table);
  shelf.SetActive(false);
  shelf.SetLayer("Ignore Raycast");
  auto& row = *shelf.Add<Shuffleables>();
  row.dragBounds = shelf.Add<BoxCollider>();
  row.dragBounds->SetSize({17.6f, 9.6f});
  auto& order = *shelf.Add<ObjectsOrder>();
  row.solutions = {&order};
  for (int i = 0; i < 60; ++i) {
    SceneObject& book = *NewObject("Book", &shelf);
    // From -8.6 to 8.51 in steps of 0.29. Books 0.28 wide leave gaps of 0.01, and all of them fit
    // within the shelf's 17.6.
    book.SetLocalPosition({0.29f * static_cast<float>(i) - 8.6f, 0});
    book.SetLayer("Object");
    book.Add<SpriteRenderer>();
    book.Add<BoxCollider>()->SetSize({0.28f, 9});
    row.shuffleObjects.push_back(book.Add<DragObject>());
    // Put in at the front, so the order asked for is the reverse of the one they start in and the
    // row isn't solved from the outset.
    order.objectsOrder.insert(order.objectsOrder.begin(), &book);
  }
  shelf.SetActive(true);
}

// 60 blocks fill a grid as large as the table, and make way for the one in the hand. Each row is to hold its own.
static void Tile(SceneObject& table) {
  SceneObject& field = *NewObject("Field", &table);
  field.SetActive(false);
  auto& puzzle = *field.Add<GridPuzzle>();
  puzzle.gridContainer = &field;
  // Ten cells of 1.76 by six of 1.6 cover 17.6 by 9.6, the size of the shelf in Line.
  puzzle.cellSize = {1.76f, 1.6f};
  puzzle.numCellsX = 10;
  puzzle.numCellsY = 6;
  puzzle.gridObjectBehaviour = GridPuzzleBase::GridObjectBehaviour::SwapCells;
  puzzle.solutions = {field.Add<ObjectSetsGrid>()};
  for (int i = 0; i < 60; ++i) {
    SceneObject& thing = *NewObject("Thing", &field);
    thing.SetLayer("Object");
    thing.Add<SpriteRenderer>();
    thing.Add<BoxCollider>()->SetSize({1.7f, 1.5f});
    auto* block = thing.Add<GridObject>();
    block->startCell = i;
    block->cellDetectDistance = 1.2f;
    puzzle.gridObjects.push_back(block);
    // Blocks 0 to 9 make the first set, 10 to 19 the second, up to six sets.
    if (i % 10 == 0) puzzle.solutions[0]->sets.emplace_back();
    puzzle.solutions[0]->sets.back().objects.push_back(block);
  }
  field.SetActive(true);
}

// Starts the game unseen, has `lay` fill the first level's table, takes hold of what lies at place
// 0 and times frames in which the hand moves on. `lay` must put something that can be dragged
// there.
static void CarryOver(Bench& bench, void (*lay)(SceneObject& table)) {
  std::string folder = std::filesystem::temp_directory_path() / "in-its-place-bench";
  Files::SetFolder(folder);
  {
    // The App lives in a block of its own, so that it is gone before the saved data is forgotten
    // and its folder removed.
    App app("Bench", App::Seen::NotAtAll, std::string(CONTENT) + "/../tests/game/input/content");
    auto frame = [&] { app.Frame(1 / 60.0f); };
    Content::Get().ChangeScene("MainScene");
    while (!LevelInterface::Active() || !LevelInterface::Active()->interactable()) frame();
    lay(*LevelInterface::Active()->LevelTransform());
    // Half a second for what was laid out to start and settle before the hand comes.
    for (int i = 0; i < 30; ++i) frame();

    TestHand hand;
    auto pointAt = [&](Vec2 place) { hand.MoveMouse(Camera::Main()->WorldToScreen(place)); };
    // In Line, for one, this point meets the second book, which spans x from -8.45 to -8.17 and y
    // from -4.5 to 4.5. The frame after the press lets the game take hold before the hand moves.
    pointAt(PlaceOf(0));
    hand.PressMouse();
    frame();
    int step = 0;
    // Each run jumps to the next place, from 199 back to 0, so something new lies under the hand
    // every time. The limit comes to about 1,667 microseconds.
    bench.Compare(
        [&] {
          pointAt(PlaceOf(++step % kThings));
          frame();
        },
        1'000'000 / 60.0 / 10);
    // With an empty hand the frames would be cheap and the figure would mean nothing.
    if (!GameCursor::Input()->isHoldingDragObject) throw std::runtime_error("nothing was carried");
  }
  SaveSystem::Forget();
  std::filesystem::remove_all(folder);
}

static Bench s_drag("a thing carried among 200, in a tenth of a frame", 1,
                    [](Bench& bench) { CarryOver(bench, Spread); });
static Bench s_contents("... among 200 in 20 boxes, likewise", 1, [](Bench& bench) { CarryOver(bench, Pack); });
static Bench s_row("... in a row of 60 that make way, likewise", 1, [](Bench& bench) { CarryOver(bench, Line); });
static Bench s_grid("... in a grid of 60 that make way, likewise", 1, [](Bench& bench) { CarryOver(bench, Tile); });
