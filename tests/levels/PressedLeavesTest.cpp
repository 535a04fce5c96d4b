#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/objects/DragObjectBase.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Where things go on the left page. Their twins go opposite to where they have come to lie.
const std::map<std::string, Vec2> kLeftPage{{"Ribbon", {0, -0.3f}},
                                            {"Oak Leaf", {-5, 2.2f}},
                                            {"Birch Leaf", {-2.2f, 2.2f}},
                                            {"Fern", {-4.7f, -2.9f}},
                                            {"Clover", {-2.2f, -0.6f}}};
const std::string kTwin = " - Partner";

struct Page {
  LevelPlayer& player;

  DragObjectBase& Leaf(const std::string& name) { return *player.Thing(name).Get<DragObjectBase>(); }
  bool IsTwin(const std::string& name) { return name.ends_with(kTwin); }
  Vec2 PlaceOf(const std::string& name) {
    if (!IsTwin(name)) return kLeftPage.at(name);
    const Vec2 opposite = player.At(name.substr(0, name.size() - kTwin.size()));
    return {-opposite.x, opposite.y};
  }
  std::vector<std::string> ToMove() {
    std::vector<std::string> names;
    for (const auto& [name, place] : kLeftPage) {
      if (Length(player.At(name) - place) > (Leaf(name).Placed() ? 1.4f : 0.7f)) names.push_back(name);
      const std::string twin = name + kTwin;
      if (name != "Ribbon" && Length(player.At(twin) - PlaceOf(twin)) > 0.55f) names.push_back(twin);
    }
    return names;
  }
  bool Covers(const std::string& name, Vec2 at, const std::vector<std::string>& others) {
    const Rect now = Leaf(name).collider->WorldBounds().Flat();
    const Vec2 way = at - player.At(name);
    const Rect then = Rect{now.min + way, now.max + way}.Grown(0.4f);
    return std::any_of(others.begin(), others.end(),
                       [&](const std::string& other) { return other != name && then.Contains(player.At(other)); });
  }
};

// They lie elsewhere each time. So what would cover others waits until these are out of the way, or gives way itself.
Move LayOut(std::size_t allBut) {
  return [=](LevelPlayer& player) {
    Page page{player};
    for (int moves = 0; moves < 40; ++moves) {
      std::vector<std::string> names = page.ToMove();
      if (names.size() <= allBut) return;
      std::rotate(names.begin(), names.begin() + moves % names.size(), names.end());
      auto next = std::find_if(names.begin(), names.end(),
                               [&](const std::string& name) { return !page.Covers(name, page.PlaceOf(name), names); });
      if (next != names.end()) {
        player.Put(*next, page.PlaceOf(*next));
        continue;
      }
      const std::string& inTheWay = names.front();
      Vec2 aside{-5, 0};
      while (aside.x < 5 && page.Covers(inTheWay, aside, names)) aside.x += 0.5f;
      player.Put(inTheWay, aside);
    }
  };
}

const LevelSolution s_mirrored{"Pressed Leaves", "SymmetricalPlaceables_0", {LayOut(5), LayOut(2), LayOut(0)}};

}  // namespace
