#include "game/levels/bedtime_stories/BookshelfLevel.h"

#include "engine/maths/StableSort.h"
#include "engine/physics/BoxCollider.h"
#include "game/helpers/Lists.h"
#include "game/layouts/TwoOrders.h"
#include "game/levels/bedtime_stories/BooksRandomizerData.h"
#include "game/levels/bedtime_stories/ColourChain.h"
#include "game/levels/bedtime_stories/RandomizeableBookObject.h"
#include "game/levels/bedtime_stories/Staircase.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(BookshelfLevel)

void BookshelfLevel::Init(const Bookshelf& shelf) {
  if (!shelf.data) return;
  m_foundBefore = TwoOrders::FoundBefore();
  AddBooks(shelf);
  Accept(shelf.first, *FirstOrder);
  Accept(shelf.second, *SecondOrder);
  if (!m_foundBefore.empty()) PutLampOut();
}

void BookshelfLevel::AddBooks(const Bookshelf& shelf) {
  float width = -spaceBetweenBooks;
  for (const Bookshelf::Book& book : shelf.books) width += book.width + spaceBetweenBooks;
  bounds->SetSize({width, bounds->Size().y});
  const float board = ledge->object().LocalPosition().y + ledge->Size().y / 2;

  Books.resize(shelf.books.size());
  float x = -width / 2;
  for (const int number : shelf.start) {
    auto& book = Instantiate(*shelf.data->BookPrefab, bookParent)->Need<RandomizeableBookObject>();
    book.object().name = "Book " + std::to_string(number);
    book.Init(shelf, number);
    book.object().SetLocalPosition({x + book.book.width / 2, board + book.book.height / 2, 0});
    x += book.book.width;
    Books[number] = &book;
  }
  for (const RandomizeableBookObject* book : Books) Shuffleables->shuffleObjects.push_back(book->bookDragObject);
}

// ---- Its two orders

// Pairs can be told in two ways.
std::vector<std::string> BookshelfLevel::IdsOf(const Bookshelf::Solution& solution) const {
  std::vector ids{Shuffleables->object().name + (solution.type == layout.first.type ? "_0" : "_1")};
  if (solution.IsSymmetric()) ids.push_back(DraggablesForSymmetricSolutions->object().name + "_0");
  return ids;
}

bool BookshelfLevel::IsOpen(const Bookshelf::Solution& solution) const {
  return std::ranges::none_of(IdsOf(solution), [this](const std::string& id) {
    return id == solvedSolutionId || Helpers::Contains(m_foundBefore, id);
  });
}

// What was told before stays one story, however it is told again.
bool BookshelfLevel::CheckWinCondition(GameEventData& data) {
  if (!LaidOutLevel::CheckWinCondition(data)) return false;
  for (const Bookshelf::Solution* solution : {&layout.first, &layout.second}) {
    const std::vector<std::string> ids = IdsOf(*solution);
    const auto known = std::ranges::find_first_of(m_foundBefore, ids);
    if (known != m_foundBefore.end() && Helpers::Contains(ids, solvedSolutionId)) solvedSolutionId = *known;
  }
  (TwoOrders::IsLast(solvedSolutionId, m_foundBefore) ? FirstEnding : SecondEnding)->SetActive(false);
  return true;
}

void BookshelfLevel::SetOrder(const Bookshelf::Solution& solution, ObjectsOrder& order) const {
  for (const int number : solution.order) order.objectsOrder.push_back(&Books[number]->object());
  order.acceptReverse = solution.type != RandomizedBookSolutionType::IMAGE;
}

void BookshelfLevel::Accept(const Bookshelf::Solution& solution, ObjectsOrder& order) {
  if (solution.IsSymmetric()) return AcceptPairs(solution, order);
  SetOrder(solution, order);
  if (solution.type != RandomizedBookSolutionType::COLOUR) return;
  AnyChain->objectsOrder = order.objectsOrder;
  order.alternativeOrders = {AnyChain};
}

// Around the highest, or as stairs.
void BookshelfLevel::AcceptPairs(const Bookshelf::Solution& solution, ObjectsOrder& order) {
  AddTargets(solution);
  SetOrder(solution, *Steps);
  order.objectsOrder = Steps->objectsOrder;
  order.alternativeOrders = {Steps};
}

// Two books of a pair may each stand on either side.
void BookshelfLevel::AddTargets(const Bookshelf::Solution& solution) {
  float fromMiddle = bounds->Size().x / 2;
  for (std::size_t i = 0; i < solution.order.size(); ++i) {
    RandomizeableBookObject& book = *Books[solution.order[i]];
    const float width = book.book.width;
    const bool isLast = i + 1 == solution.order.size();
    const float x = isLast ? 0 : fromMiddle - width / 2;
    AddTarget(book, -x);
    if (!isLast) AddTarget(book, x);
    if (i % 2) fromMiddle -= width + spaceBetweenBooks;
    DraggablesForSymmetricSolutions->dragObjects->push_back(book.bookDragObject);
  }
  Shuffleables->setObjectsPlaced = false;  // or the row would take back what these say
  DraggablesForSymmetricSolutions->object().SetActive(true);
}

void BookshelfLevel::AddTarget(RandomizeableBookObject& book, float x) {
  SceneObject& target = *Instantiate(*SampleTarget, DraggablesTargets);
  target.name = book.object().name + (x < 0 ? " Target (Left)" : " Target (Right)");
  target.SetLocalPosition({x, 0, 0});
  book.bookDragObject->targets->push_back(target.Get<Collider>());
}

// ---- Evening and night

bool BookshelfLevel::IsNight() const { return Night->IsActiveItself(); }

void BookshelfLevel::PutLampOut() {
  Evening->SetActive(false);
  Night->SetActive(true);
  auto isOpenPrint = [this](const Bookshelf::Solution& solution) {
    using enum RandomizedBookSolutionType;
    return IsOpen(solution) && (solution.type == IMAGE || solution.type == COLOUR || solution.type == SYMBOL);
  };
  const bool printsGlimmer = isOpenPrint(layout.first) || isOpenPrint(layout.second);
  for (RandomizeableBookObject* book : Books) book->ShowByNight(printsGlimmer);
}

void BookshelfLevel::LightLamp() {
  if (conditionMet) return;
  Night->SetActive(false);
  Evening->SetActive(true);
  for (RandomizeableBookObject* book : Books) book->ShowByLamplight(layout);
}

std::vector<Ref<RandomizeableBookObject>> BookshelfLevel::FromLeft() const {
  std::vector<Ref<RandomizeableBookObject>> row = Books;
  StableSort(row, [](const auto& a, const auto& b) { return a->object().Position().x < b->object().Position().x; });
  return row;
}
