#include "game/levels/quilt/PatchSeams.h"

#include <algorithm>
#include <utility>

#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/levels/quilt/LiesLoose.h"
#include "game/mechanics/grids/GridPuzzle.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(PatchSeams)

void PatchSeams::Started() {
  Beckons::Started();
  const auto* puzzle = object().Get<GridPuzzle>();
  if (!puzzle || !seam) return;
  m_grid = puzzle->grid;
  auto add = [&](const Grid::Cell& cell, Vec2Int step, const ObjectSets* sets, const ObjectSets* others, float turn) {
    const Grid::Cell* next = m_grid->GetCellAtIndex(m_grid->GetCellIndex(cell.xPos + step.x, cell.yPos + step.y));
    if (!next || !sets) return;
    const Vec2 between = (m_grid->CellPosition(cell) + m_grid->CellPosition(*next)) * 0.5f;
    SceneObject* thread = InstantiateAt(*seam, between, turn, &object());
    SceneObject* torn = wrongSeam ? InstantiateAt(*wrongSeam, between, turn, &object()) : nullptr;
    thread->SetActive(false);
    if (torn) torn->SetActive(false);
    m_seams.push_back({cell.index, next->index, sets, others, thread, torn});
  };
  for (const Grid::Cell& cell : m_grid->cells) {
    add(cell, {1, 0}, across, up, 90);
    add(cell, {0, 1}, up, across, 0);
  }
}

GridObject* PatchSeams::PatchAtRest(int cell) const {
  const Grid::Objects patches = Grid::ObjectsIn({m_grid->GetCellAtIndex(cell)});
  return patches.size() == 1 && !patches[0]->isBeingHeld && !patches[0]->IsSnapping() ? patches[0] : nullptr;
}

static bool Share(const ObjectSets* sets, const GridObject* first, const GridObject* second) {
  return sets && first && second &&
         Helpers::ListsIntersect(sets->GetSetsForObject(*first), sets->GetSetsForObject(*second));
}

bool PatchSeams::IsWhole(const ObjectSets* sets) const {
  return m_tried && std::ranges::all_of(m_seams, [&](const Seam& seam) {
           return seam.sets != sets || Share(sets, PatchAtRest(seam.first), PatchAtRest(seam.second));
         });
}

// Whole rows part, or their own bands would break.
Vec2 PatchSeams::PullOn(const GridObject* patch) const {
  Vec2 pull;
  for (const Seam& seam : m_seams) {
    if (!seam.gapes) continue;
    const Vec2 way = seam.sets == up ? Vec2{0, 1} : Vec2{1, 0};
    if (Share(seam.others, patch, PatchAtRest(seam.first))) pull -= way;
    if (Share(seam.others, patch, PatchAtRest(seam.second))) pull += way;
  }
  return pull;
}

static void DrawAbove(SpriteRenderer& thread, const SpriteRenderer& first, const SpriteRenderer& second) {
  auto height = [](const SpriteRenderer& patch) { return std::pair(patch.sortingLayer, patch.sortingOrder); };
  Helpers::DrawWith(thread, height(first) > height(second) ? first : second, 1);
}

// Once more: it was switched off meanwhile, or has come to its end.
void PatchSeams::Snap(const Seam& seam) const {
  const GridObject *first = PatchAtRest(seam.first), *second = PatchAtRest(seam.second);
  if (!seam.torn || !first || !second) return;
  seam.torn->SetActive(false);
  seam.torn->SetActive(true);
  DrawAbove(seam.torn->Need<SpriteRenderer>(), *first->renderer, *second->renderer);
}

bool PatchSeams::IsDue() const { return std::ranges::any_of(m_seams, &Seam::gapes) && Beckons::IsDue(); }

void PatchSeams::Beckon() {
  for (const Seam& seam : m_seams)
    if (seam.gapes) Snap(seam);
}

void PatchSeams::Update() {
  if (!m_grid) return;
  auto isShown = [](const Seam& seam) { return seam.thread && seam.thread->IsActive(); };
  for (const GridObject* patch : object().Need<GridPuzzle>().gridObjects)
    if (patch && patch->isBeingHeld) m_tried = patch;
  const bool goesOnAcross = IsWhole(across), goesOnUp = IsWhole(up);
  std::vector<const GridObject*> sewn;
  for (Seam& seam : m_seams) {
    const GridObject *first = PatchAtRest(seam.first), *second = PatchAtRest(seam.second);
    const bool isSewn = Share(seam.sets, first, second), isWrong = Share(seam.others, first, second);
    seam.gapes = (seam.sets == up ? goesOnAcross : goesOnUp) && !isSewn;
    const bool wasWrong = std::exchange(seam.isWrong, isWrong);
    if (isWrong && !wasWrong && (first == m_tried || second == m_tried)) Snap(seam);
    else if (!isWrong && !seam.gapes && seam.torn) seam.torn->SetActive(false);
    if (isSewn) sewn.insert(sewn.end(), {first, second});
    if (!seam.thread) continue;
    if (isSewn) DrawAbove(seam.thread->Need<SpriteRenderer>(), *first->renderer, *second->renderer);
    if (isSewn == isShown(seam)) continue;
    const auto before = std::count_if(m_seams.begin(), m_seams.end(), isShown);
    seam.thread->SetActive(isSewn);
    if (!isSewn) continue;
    if (first->objectSFX) first->objectSFX->Placed(static_cast<int>(before));
  }
  for (const GridObject* patch : Grid::ObjectsIn(m_grid->GetOccupiedCells()))
    if (auto* loose = patch->object().Get<LiesLoose>())
      loose->isSewn = Helpers::Contains(sewn, patch), loose->pulled = PullOn(patch);
}
