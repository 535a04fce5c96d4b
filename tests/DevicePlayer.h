#pragma once
#include "tests/Player.h"

ENUM(With, Mouse, Finger, Keys, Stick)

// A move from which nothing came: the hand took something else, or the thing went back.
struct InVain : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Plays with one device alone.
class DevicePlayer : public Player {
 public:
  explicit DevicePlayer(With device, const Setup& setup = {});

  void Put(const std::string& thing, Vec2 to);                        // takes it there and lets go; throws InVain
  void Try(const std::string& thing, Vec2 to, const Way& past = {});  // likewise, whatever comes of it
  void Circle(const std::string& thing, float degrees);  // takes it and goes round its middle, by the clock
  void Tap(const std::string& thing);                    // which is to be pressed, not carried
  void Touch(const std::string& thing);                  // where the hand jumps to it
  void Choose(const std::string& button);                // of the dialog or menu that is up, if that has one
  void Choose(const SceneObject& button);
  void Pause();                                        // the running level
  void PressButton(const char* key, const char* pad);  // of the keys, or of the controller

 private:
  void Carry(const std::string& thing, Vec2 from, Vec2 to, const Way& past = {});  // keys jump to where it lies

  const With m_device;
};

inline std::string NameOf(const testing::TestParamInfo<With>& device) { return WordFor(device.param); }
inline const auto kAllDevices = testing::Values(With::Mouse, With::Finger, With::Keys, With::Stick);
