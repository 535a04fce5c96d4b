#pragma once
#include "game/menus/Menu.h"

// Who made the game, before its first screen: one card after the other rises, rests and leaves. They are its children.
// Any press goes on to that screen: the title, or, where it is none of the game's menus, what lies behind.
class IntroCredits : public Menu {
 public:
  float slideSpeed = 1;    // seconds of each rise
  float scaleSpeed = 1;    // seconds in which a card grows; it leaves shortly before that is over
  float pauseBetween = 1;  // seconds from one card to the next
  SETTINGS(Menu, slideSpeed, scaleSpeed, pauseBetween)

  void Init(std::shared_ptr<::MenuData> menuData) override;
  void OnMenuTransitionIn(const MenuTransition& transition) override;

 protected:
  void Update() override;

 private:
  float OffScreen(const RectTransform& card) const;
  void DoCredit();
  void NextCredit();
  void GoOn();

  int m_creditIndex = 0;
  bool m_isRolling = false;
};
