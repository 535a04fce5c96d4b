#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "game/mechanics/storage/SwingLidObject.h"
#include "game/mechanics/switches/IndexedAnimation.h"
#include "game/mechanics/switches/ToggleObject.h"
#include "game/mechanics/switches/Toggleables.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

class House : public Toggleables {
 public:
  SETTINGS(Toggleables)
  using Toggleables::dependencies;
};
REGISTER_COMPONENT(House)

// Things to be clicked, which show each of their states for a while.
struct Switches : Tray {
  std::shared_ptr<AnimatorController> states = std::make_shared<AnimatorController>();
  int changes = 0;
  OnEvent<GameEvent_ObjectStateChange> onChange{[this](GameEventData&) { ++changes; }};

  Switches() {
    states->parameters = {{"Rest", 0, true}, {"Slow", 0, true}, {"Quick", 0, true}, {"AnimSpeed"}};
    states->states = {{.name = "Rest", .trigger = 0}, {.name = "Slow", .trigger = 1}, {.name = "Quick", .trigger = 2}};
    for (int i : {1, 2}) {
      auto clip = std::make_shared<AnimationClip>();
      clip->seconds = i == 1 ? 0.5f : 0.2f;
      states->states[i].clip = clip;
    }
  }

  template <class Kind> Kind& Make(const char* name, Vec2 at) {
    auto& made = *Box(name, at, {1, 1}, "Object", *tray).object().Add<Kind>();
    made.grabbable = false;
    return made;
  }
  Animator& Moving(const Component& thing) {
    auto& animator = *NewObject("Part", &thing.object())->Add<Animator>();
    animator.controller = states;
    return animator;
  }
  void Press(const char* name) {
    PressAt(PixelOf(name));
    Release();
  }
};

TEST_F(Switches, GoOnAndOffAsOftenAsTheyMay) {
  auto& lamp = Make<ToggleObject>("Lamp", {0, 0});
  lamp.MaxToggleOnCount = 2;
  Begin();
  for (bool isOn : {true, false, true, false, false, false}) {
    Press("Lamp");
    EXPECT_EQ(lamp.IsToggledOn, isOn);
    EXPECT_EQ(lamp.Placed(), isOn);
  }
  EXPECT_EQ(changes, 4);
  lamp.SetEnabled(false), lamp.SetEnabled(true);
  Press("Lamp");
  EXPECT_TRUE(lamp.IsToggledOn) << "its clicks are counted anew";
}

TEST_F(Switches, CallWhenTheLongestClipIsOver) {
  auto& lamp = Make<ToggleObject>("Lamp", {0, 0});
  auto& lid = Make<SwingLidObject>("Lid", {2, 0});
  Animator &first = Moving(lamp), &second = Moving(lamp), &still = Moving(lamp), &hinge = Moving(lid);
  lamp.ToggleOnAnimTriggers = {{{}, "Slow"}, {&first, "Slow"}, {&second, "Quick"}};
  lamp.ToggleOffAnimTriggers = {{&still, ""}};
  lid.OpenAnimTriggers = {{&hinge, "Quick"}};
  Begin();
  std::string said;
  lamp.ToggleOn({&lamp, [&] { said += "lamp "; }});
  lid.Open({&lid, [&] { said += "lid "; }});
  lid.Open({&lid, [&] { said += "is open "; }});
  EXPECT_EQ(said, "is open ");
  Wait(0.3f);
  EXPECT_EQ(said, "is open lid ");
  Wait(0.3f);
  EXPECT_EQ(said, "is open lid lamp ");
  EXPECT_EQ(changes, 0) << "nobody is told but who asked for it";
  lamp.SetToggle(true);
  for (float speed : {1.0f, 0.0f}) {
    bool isOver = false;
    lamp.ToggleOff({&lamp, [&] { isOver = true; }});
    EXPECT_TRUE(isOver) << "there is nothing to wait for";
    EXPECT_EQ(still.GetFloat("AnimSpeed"), speed);
  }
}

TEST_F(Switches, WaitForWhatTheyDependOn) {
  auto& lamp = Make<ToggleObject>("Lamp", {0, 0});
  auto& lid = Make<SwingLidObject>("Lid", {2, 0});
  auto& shut = Make<ToggleObject>("Shut Away", {4, 0});
  shut.SetInteractable(false);
  lid.dependencies = {&lamp};
  Begin();
  Press("Lid");
  EXPECT_FALSE(lid.IsOpen());
  Press("Lamp");
  Press("Lid");
  EXPECT_TRUE(lid.IsOpen() && lid.Placed());
  EXPECT_FALSE(shut.TakesInput()) << "what was placed is not its concern";
  Press("Lid");
  EXPECT_TRUE(!lid.IsOpen() && lid.Placed()) << "it has been where it was wanted";
}

TEST_F(Switches, CountTheLidsClicks) {
  auto& lid = Make<SwingLidObject>("Lid", {0, 0});
  lid.LimitOpenCloseCount = true;
  lid.MaxClickOpenCount = 1;
  Begin();
  for (int i = 0; i < 3; ++i) Press("Lid");
  EXPECT_TRUE(lid.IsOpen());
  lid.Close();
  Press("Lid");
  EXPECT_FALSE(lid.IsOpen());
}

TEST_F(Switches, SoundAsLongAsTheyAreOn) {
  auto& radio = Make<ToggleObject>("Radio", {0, 0});
  auto& source = *radio.object().Add<AudioSource>();
  radio.ToggleAmbientSound = std::make_shared<AudioClip>("hum", std::vector<float>(48000 * 20));
  radio.IsToggledOn = true;
  Begin();
  EXPECT_TRUE(source.IsPlaying());
  Press("Radio");
  EXPECT_FALSE(source.IsPlaying());
  Press("Radio");
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(Switches, AreRightTogether) {
  ToggleObject &hall = Make<ToggleObject>("Hall", {0, 0}), &attic = Make<ToggleObject>("Attic", {2, 0}),
               &cellar = Make<ToggleObject>("Cellar", {4, 0});
  attic.IsToggledOn = true;
  SceneObject& cat = *NewObject("Cat", tray);
  cat.Add<LevelObject>();
  cat.Add<Animator>();
  auto& mood = *cat.Add<IndexedAnimation>();
  mood.indexRange = {0, 1};
  mood.CurrentIndex = 1;  // of which it tells as it starts, before the house
  auto& house = *NewObject("House", tray)->Add<House>();
  auto& other = *tray->Add<Toggleables>();
  house.ToggleOnObjects = {&hall};
  house.ToggleOffObjects = {&attic, &hall};
  other.ToggleOnObjects = {&cellar};
  house.dependencies = {&other};
  Ref<ObjectController> told;
  OnEvent<GameEvent_ObjectControllerSolved> onSolved([&](GameEventData& data) { told = data.ObjectController; });
  Begin();
  EXPECT_FALSE(house.IsSolved);
  Press("Cellar");
  EXPECT_TRUE(other.IsSolved);
  EXPECT_TRUE(cellar.Placed()) << "the house doesn't judge it";
  Press("Hall");
  EXPECT_FALSE(house.IsSolved);
  Press("Attic");
  EXPECT_TRUE(house.IsSolved);
  EXPECT_EQ(told, &other) << "the house tells of what it depends on, never of itself";
  EXPECT_FALSE(hall.collider->IsEnabled() || attic.collider->IsEnabled());
  hall.SetToggle(false);
  EXPECT_TRUE(house.IsSolved && !hall.Placed()) << "once solved, it stays so";
}

}  // namespace
