#pragma once
#include <memory>

#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "game/menus/MenuData.h"

// A screen of the interface.
class Menu : public Component {
 public:
  Color backgroundColor{0, 0, 0, 0};  // of the camera while it shows; clear black leaves the background as it is
  SETTINGS(Component, backgroundColor)

  ::MenuData* MenuData() const { return m_menuData.get(); }  // of the present opening, or null

  virtual void Init(std::shared_ptr<::MenuData> menuData);  // once, when the game starts
  virtual void Setup(std::shared_ptr<::MenuData> menuData) { m_menuData = std::move(menuData); }  // at each opening
  virtual void SetVisible(bool visible);
  void Fade(float toAlpha, Callback<> then);  // what fades away can't be pressed any more

 private:
  std::shared_ptr<::MenuData> m_menuData;
  TweenId m_fade = 0;
};
