/*
 * Sweeps over closed paths from the bottom up and returns convex hulls. The paths are first
 * reduced to loose rising edges, whose ends and crossings give the heights to cut at. Within a
 * slab the edges keep their order, so sorting them by x and pairing them off yields its
 * trapezoids. From one slab to the next only `growing` is carried along; pieces that the new slab
 * doesn't continue go to Finish, as do those left after the last one.
 */
#include "engine/physics/SplitOutline.h"

#include <cmath>

#include "engine/maths/Numbers.h"
#include "engine/maths/Polygon.h"

// The area is cut into level slabs at every corner and crossing. Each slab is a row of trapezoids between neighbouring
// edges; a trapezoid joins the piece right below it while the result stays convex and small.

namespace {

using Side = std::vector<Vec2>;  // from the bottom to the top

// low.y is below high.y, since RisingEdges leaves out level edges; At divides by the difference.
struct Edge {
  Vec2 low, high;
  float At(float y) const { return Lerp(low.x, high.x, Clamp01((y - low.y) / (high.y - low.y))); }
};

// Both sides hold at least two points, which Extend relies on.
struct Growing {
  Side left, right;
};

// The limit is for the squared distance, so points up to 0.0001 apart are one.
bool AreOne(Vec2 a, Vec2 b) { return Vec2::Dot(a - b, a - b) <= 1e-8f; }

std::vector<Edge> RisingEdges(const std::vector<Side>& paths) {
  std::vector<Edge> edges;
  for (const Side& path : paths)
    for (std::size_t i = 0; i < path.size(); ++i) {
      Vec2 a = path[i], b = path[(i + 1) % path.size()];
      if (!std::isfinite(a.x + a.y + b.x + b.y)) continue;
      if (a.y != b.y) edges.push_back(a.y < b.y ? Edge{a, b} : Edge{b, a});
    }
  return edges;
}

std::vector<float> CutHeights(const std::vector<Edge>& edges) {
  std::vector<float> cuts;
  for (const Edge& edge : edges) cuts.push_back(edge.low.y), cuts.push_back(edge.high.y);
  for (std::size_t i = 0; i < edges.size(); ++i)
    for (std::size_t j = 0; j < i; ++j) {
      float low = std::max(edges[i].low.y, edges[j].low.y), high = std::min(edges[i].high.y, edges[j].high.y);
      if (low >= high) continue;
      float apartLow = edges[i].At(low) - edges[j].At(low), apartHigh = edges[i].At(high) - edges[j].At(high);
      // Opposite signs mean that the edges change places. Apart by -1 at height 0 and by 3 at
      // height 4, they cross at a quarter of the way, at height 1.
      if (apartLow * apartHigh < 0) cuts.push_back(Lerp(low, high, apartLow / (apartLow - apartHigh)));
    }
  std::sort(cuts.begin(), cuts.end());
  cuts.erase(std::unique(cuts.begin(), cuts.end(), [](float a, float b) { return b - a < 1e-5f; }), cuts.end());
  return cuts;
}

// False when the side would bend inwards.
bool Extend(Side& side, Vec2 top, float turn) {
  Vec2 before = side[side.size() - 2], last = side.back();
  // Going up, a convex right side turns left and a convex left side turns right; `turn` makes both
  // positive. A straight step moves the last point instead of adding one, so tall pieces don't use
  // up their corners.
  float bend = turn * Vec2::Cross(last - before, top - last);
  if (bend < -1e-6f) return false;
  if (bend <= 1e-6f) side.back() = top;
  else side.push_back(top);
  return true;
}

Growing JoinedBelow(const Growing& trapezoid, std::vector<Growing>& below) {
  for (std::size_t i = 0; i < below.size(); ++i) {
    if (!AreOne(below[i].left.back(), trapezoid.left[0]) || !AreOne(below[i].right.back(), trapezoid.right[0]))
      continue;
    // A copy, so that a failed Extend leaves the piece below as it was, to be finished by the
    // caller.
    Growing joined = below[i];
    if (!Extend(joined.left, trapezoid.left[1], -1) || !Extend(joined.right, trapezoid.right[1], 1)) break;
    if (joined.left.size() + joined.right.size() > Hull::kMostPoints) break;
    // Taken out, it is neither joined twice nor finished too early.
    below.erase(below.begin() + static_cast<std::ptrdiff_t>(i));
    return joined;
  }
  return trapezoid;
}

void Finish(const Growing& grown, std::vector<Hull>& pieces) {
  // Up the right and down the left runs counter-clockwise. Where the sides meet in a tip, the two
  // equal corners become one.
  Side around = grown.right;
  around.insert(around.end(), grown.left.rbegin(), grown.left.rend());
  Hull piece;
  for (Vec2 corner : around)
    if (piece.count == 0 || !AreOne(corner, piece.points[piece.count - 1])) piece.points[piece.count++] = corner;
  while (piece.count > 1 && AreOne(piece.points[0], piece.points[piece.count - 1])) --piece.count;
  if (piece.count > 2 && MassOf(piece.Outline()).area > 1e-6f) pieces.push_back(piece);
}

}  // namespace

std::vector<Hull> SplitOutline(const std::vector<Side>& paths) {
  std::vector<Edge> edges = RisingEdges(paths);
  std::vector<float> cuts = CutHeights(edges);
  std::vector<Hull> pieces;
  std::vector<Growing> growing;
  for (std::size_t slab = 0; slab + 1 < cuts.size(); ++slab) {
    float low = cuts[slab], high = cuts[slab + 1], middle = (low + high) / 2;
    std::vector<const Edge*> row;
    // At mid-height, edges that merely touch the slab are left out.
    for (const Edge& edge : edges)
      if (edge.low.y < middle && edge.high.y > middle) row.push_back(&edge);
    std::sort(row.begin(), row.end(), [&](auto* a, auto* b) { return a->At(middle) < b->At(middle); });
    std::vector<Growing> next;
    // Edges at x 0, 2, 3 and 5 give pieces from 0 to 2 and from 3 to 5; the gap between them is
    // outside.
    for (std::size_t i = 0; i + 1 < row.size(); i += 2) {
      auto sideOf = [&](const Edge& edge) { return Side{{edge.At(low), low}, {edge.At(high), high}}; };
      next.push_back(JoinedBelow({sideOf(*row[i]), sideOf(*row[i + 1])}, growing));
    }
    for (const Growing& ended : growing) Finish(ended, pieces);
    growing = std::move(next);
  }
  for (const Growing& ended : growing) Finish(ended, pieces);
  return pieces;
}
