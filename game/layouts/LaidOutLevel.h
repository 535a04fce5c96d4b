#pragma once
#include "engine/core/SceneObject.h"
#include "game/flow/Level.h"
#include "game/layouts/DrawLegal.h"
#include "game/layouts/LevelRandomizer.h"

// A level whose things lie as a plain layout says. This is a whole one:
//
//   struct Web {  // all that differs from one web to another
//     struct Fly {
//       int thread = 0;   // on which it sits
//       float speed = 0;  // at which it flies off
//       RECORD(thread)
//     };
//     std::vector<Fly> flies;
//     RECORD(flies)
//   };
//
//   class WebLevel : public LaidOutLevel<Web> {
//    public:
//     SETTINGS(LaidOutLevel, layout)
//     Web Draw(Random& random) const override;  // only if each start draws something anew: here the speeds
//     void Init(const Web& web) override;       // puts it into the level
//   };
//
//   Web WebLevel::Draw(Random& random) const {
//     Web web = layout;
//     for (Web::Fly& fly : web.flies) fly.speed = random.Float(2, 3);
//     return web;
//   }
//
// The level's file gives the rest: "WebLevel": { "layout": { "flies": [{ "thread": 3 }, { "thread": 8 }] } }. So that a
// day can make a web of its own, "Web_LevelRandomizer": {} stands beside it, and this in the code:
//
//   class Web_LevelRandomizer : public LayoutRandomizer<Web> {
//    public:
//     SETTINGS(LayoutRandomizer)
//     Web Draw(Random& random) override;  // the threads; then the level draws the speeds
//   };
//
// Draw takes all chance from its generator, and looks at nothing in play but settings and templates. The order of the
// draws never changes, so that a seed gives the same level forever. What may have to be drawn again goes through
// DrawLegal, which always comes to an end. LayoutsTest tries each such level with many seeds.
class HasLayouts {
 public:
  virtual ~HasLayouts() = default;
  virtual void DryRun(Random& random) = 0;  // draws a layout for nothing but to see that it can be done
};

template <class Layout> class LaidOutLevel : public Level, public HasLayouts {
 public:
  Layout layout;  // from the level's file, or of the day

  virtual Layout Draw(Random&) const { return layout; }
  virtual void Init(const Layout& layout) = 0;

  void Init(int randomSeed) override {
    Level::Init(randomSeed);
    Random always(0);
    if (!IsRandomized()) Init(Draw(startsAlike ? always : TheRandom));
  }
  void DryRun(Random& random) override { Draw(random); }

 protected:
  bool startsAlike = false;  // apart from days, each start draws the same
};

// Draws the layouts of days, for the LaidOutLevel on the same object.
template <class Layout> class LayoutRandomizer : public LevelRandomizer, public HasLayouts {
 public:
  virtual Layout Draw(Random& random) = 0;  // with the colours, from SelectLevelColors(random, count)

  void RandomizeLevel(int randomSeed, int /*minPaletteColorCount*/) override {
    BeginRandomly(randomSeed);
    level().layout = Draw(TheRandom);
    level().Init(level().Draw(TheRandom));
  }
  void DryRun(Random& random) override {
    level().layout = Draw(random);
    level().Draw(random);
  }

 private:
  LaidOutLevel<Layout>& level() const { return *object().template Get<LaidOutLevel<Layout>>(); }
};

// To content they are what they derive from.
template <class Layout> inline const ComponentClass*& ClassOf<LaidOutLevel<Layout>> = ClassOf<Level>;
template <class Layout> inline const ComponentClass*& ClassOf<LayoutRandomizer<Layout>> = ClassOf<LevelRandomizer>;
