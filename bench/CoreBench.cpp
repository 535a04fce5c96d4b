// The engine's core against what one would write for each job alone.
#include <cmath>
#include <memory>

#include "bench/Bench.h"
#include "engine/core/Tweens.h"

namespace {
// Does next to nothing, so that the time measured is that of reaching the component.
class Ticker : public Component {
 public:
  int count = 0;
  SETTINGS(Component, count)

 protected:
  void Update() override { ++count; }
};
}  // namespace
REGISTER_COMPONENT(Ticker)

namespace {
class Mover : public Component {
 protected:
  // x runs from 1 to 99 and then to 0, so it differs from the last frame's and the children's
  // world places have to be worked out anew.
  void Update() override { object().SetLocalPosition({static_cast<float>(++m_frame % 100), 0}); }

 private:
  int m_frame = 0;
};
}  // namespace
REGISTER_COMPONENT(Mover)

namespace {
// Virtual like a component's, so that the plain side pays for the indirect call too.
struct PlainBehaviour {
  virtual ~PlainBehaviour() = default;
  virtual void Update() { ++count; }
  virtual std::unique_ptr<PlainBehaviour> Clone() const { return std::make_unique<PlainBehaviour>(*this); }
  int count = 0;
};

struct PlainMatrix {
  float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

  // Applies q first and then this one: (a, b) and (c, d) are the columns and (x, y) is the shift.
  // A parent at x = 7 with a child at x = 20 gives 27.
  PlainMatrix operator*(const PlainMatrix& q) const {
    return {a * q.a + c * q.b, b * q.a + d * q.b,     a * q.c + c * q.d,
            b * q.c + d * q.d, a * q.x + c * q.y + x, b * q.x + d * q.y + y};
  }
};

struct PlainObject {
  std::string name;
  PlainMatrix local, world;
  std::unique_ptr<PlainBehaviour> behaviour = std::make_unique<PlainBehaviour>();
  std::vector<std::unique_ptr<PlainObject>> children;

  // The pointer stays good while the vector grows, since only the unique_ptr moves and not the
  // object.
  PlainObject* NewChild() { return children.emplace_back(std::make_unique<PlainObject>()).get(); }

  // Copies the whole tree below by recursion. `world` is left out, as it follows from `local`.
  std::unique_ptr<PlainObject> Clone() const {
    auto copy = std::make_unique<PlainObject>();
    copy->name = name, copy->local = local, copy->behaviour = behaviour->Clone();
    for (auto& child : children) copy->children.push_back(child->Clone());
    return copy;
  }
};
}  // namespace

static Bench s_updates("20,000 components updated", 2, [](Bench& bench) {
  World world;
  PlainObject plain;
  for (int i = 0; i < 20000; ++i) NewObject("o")->Add<Ticker>(), plain.NewChild();
  bench.Compare([&] { world.Frame(0.001f); },
                [&] {
                  for (auto& object : plain.children) object->behaviour->Update();
                });
});

static Bench s_moves("5,000 parents moved, their 4 children read", 3.5, [](Bench& bench) {
  World world;
  PlainObject plain;
  std::vector<SceneObject*> children;
  for (int i = 0; i < 5000; ++i) {
    SceneObject* parent = NewObject("p");
    parent->Add<Mover>();
    PlainObject* plainParent = plain.NewChild();
    for (int c = 0; c < 4; ++c) {
      children.push_back(NewObject("c", parent));
      children.back()->SetLocalPosition({10.0f * c, 0});
      plainParent->NewChild()->local.x = 10.0f * c;
    }
  }
  int frame = 0;
  bench.Compare(
      [&] {
        // The places are read after the frame, inside the measured part, so the engine can't gain
        // by putting off its matrices until somebody asks.
        world.Frame(0.001f);
        float sum = 0;
        for (SceneObject* child : children) sum += child->Position().x;
        Bench::Use(sum);
      },
      [&] {
        ++frame;
        float sum = 0;
        for (auto& object : plain.children) {
          object->behaviour->Update();
          // The same x that Mover sets. The parent's world matrix has to be ready before its
          // children's are multiplied with it.
          object->local.x = static_cast<float>(frame % 100);
          object->world = object->local;
          for (auto& child : object->children) child->world = object->world * child->local;
        }
        // A second pass, as the engine's side also reads only when all have moved.
        for (auto& object : plain.children)
          for (auto& child : object->children) sum += child->world.x;
        Bench::Use(sum);
      });
});

static Bench s_tweens("2,000 tweens", 5, [](Bench& bench) {
  struct Tween {
    PlainObject* on;
    float fromX, fromY, toX, toY, time, seconds;
    float (*ease)(float);
  };
  World world;
  PlainObject plain;
  std::vector<Tween> tweens;
  for (int i = 0; i < 2000; ++i) {
    // 1,000 seconds at 0.02 a run are 50,000 runs, so the tweens are still under way while they
    // are measured.
    TheTweens.MoveLocal(*NewObject("o"), {100, static_cast<float>(i)}, 1000, {.ease = Ease::InOutSine});
    tweens.push_back({plain.NewChild(), 0, 0, 100, static_cast<float>(i), 0, 1000,
                      [](float t) { return 0.5f - 0.5f * std::cos(t * 3.1415927f); }});
  }
  bench.Compare([&] { world.Frame(0.02f); },
                [&] {
                  for (Tween& t : tweens) {
                    t.time += 0.02f;
                    // Past its end a tween stays at its goal: the part never exceeds 1.
                    float part = t.ease(std::min(1.0f, t.time / t.seconds));
                    t.on->local.x = t.fromX + (t.toX - t.fromX) * part;
                    t.on->local.y = t.fromY + (t.toY - t.fromY) * part;
                  }
                });
});

static Bench s_copies("a template of 200 objects copied", 4, [](Bench& bench) {
  World world;
  // It lies on the world's shelf, and a Ticker sits on each object, as a behaviour does on each
  // plain one. One root, 40 groups and 160 items make 201.
  SceneObject& root = *NewObject("template", &world.Shelf());
  root.Add<Ticker>();
  PlainObject plain;
  for (int g = 0; g < 40; ++g) {
    SceneObject* group = NewObject("group", &root);
    group->Add<Ticker>();
    PlainObject* plainGroup = plain.NewChild();
    for (int i = 0; i < 4; ++i) NewObject("item", group)->Add<Ticker>(), plainGroup->NewChild();
  }
  std::vector<std::unique_ptr<PlainObject>> copies;
  // The plain copies are kept, so that freeing them doesn't count as copying.
  bench.Compare([&] { Instantiate(root); }, [&] { copies.push_back(plain.Clone()); });
});
