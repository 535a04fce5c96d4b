#pragma once
#include <optional>

#include "engine/audio/AudioMixer.h"
#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/physics/Physics.h"
#include "engine/platform/Device.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Screen.h"
#include "engine/text/Fonts.h"
#include "engine/ui/EventSystem.h"

// The running program: all parts of the engine, each after those that it leans on, and the loop that drives them.
class App : public Single<App> {
 public:
  static constexpr int kMostFrames = 60;  // a second; several speeds are made for that

  // A test that looks at no pixels needs no window, and none a sound that goes on in real time.
  enum class Seen { InWindow, InSilence, NotAtAll };
  explicit App(const std::string& title, Seen seen = Seen::InWindow, const std::string& folder = CONTENT,
               std::optional<Vec2> window = {});  // its size in pixels; none: what the display has room for

  void Run();                 // until the player quits
  void Frame(float seconds);  // takes what the player did since the last one, and shows what comes of it

  int frameLimit = kMostFrames;  // half as many save a phone's battery

 private:
  std::optional<Screen> m_screen;
  World m_world;
  Device m_device;
  Content m_content;
  Fonts m_fonts;
  AudioMixer m_mixer;
  Physics m_physics;
  Input m_input;
  EventSystem m_events;
  DrawOrder m_drawOrder;
};
