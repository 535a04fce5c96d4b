#pragma once
#include "engine/core/Component.h"

class Animator;
class RuzirEdozMenu;
class ToggleableImage;

// The street of the daily menu in another light, while a season runs: the same windows are lit, the same fish shine,
// and the moon is the same. A solved day lights the next window here, too.
class SameStreet : public Component {
 public:
  Ref<SceneObject> sky, houses;  // the moon is put into one, windows and fish into the other
  SETTINGS(Component, sky, houses)

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  void Show();
  int DaysShown() const;
  void Light(int days, bool isNew = false);

  Ref<RuzirEdozMenu> m_menu;
  Ref<ToggleableImage> m_moon;
  std::vector<Ref<ToggleableImage>> m_windows;
  std::vector<Ref<Animator>> m_fish;
  int m_days = 0;
};
