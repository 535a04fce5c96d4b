#pragma once
#include "tests/Player.h"

enum class With { Mouse, Finger, Keys, Stick };

// Plays with one device alone.
class DevicePlayer : public Player {
 public:
  explicit DevicePlayer(With device, const Setup& setup = {});

  void Put(const std::string& thing, Vec2 to);  // takes it there and lets go
  void Tap(const std::string& thing);           // which is to be pressed, not carried
  void Choose(const std::string& button);       // of the dialog or menu that is up, if that has one
  void Choose(const SceneObject& button);
  void PressButton(const char* key, const char* pad);  // of the keys, or of the controller

 private:
  const With m_device;
};

std::string NameOf(const testing::TestParamInfo<With>& device);
inline const auto kAllDevices = testing::Values(With::Mouse, With::Finger, With::Keys, With::Stick);
