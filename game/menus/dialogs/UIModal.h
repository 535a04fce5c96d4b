#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/ui/PointerEvents.h"
#include "game/menus/dialogs/UIModalContent.h"

class Button;
class Image;
class Label;
class RectTransform;
class UILongPressButton;
struct GameEventData;

// The dialog that asks or tells the player something, above everything else. There is one; what it says and does lies
// in contents, one for each thing that the game can say. The Menu beside it leads keys and stick through its buttons.
class UIModal : public Component, public IPointerScroll {
 public:
  Ref<RectTransform> modalBox;  // the sheet
  Ref<Label> headline;
  Ref<Image> verticalLayoutImage;  // between headline and message, or above both
  Ref<Label> verticalLayoutText;
  Ref<RectTransform> verticalLayoutGameObject;  // around what a content brings
  Ref<RectTransform> horizontalContentArea;     // around the next two
  Ref<Image> horizontalLayoutImage;
  Ref<Label> horizontalLayoutText;
  Ref<Label> footerText;
  Ref<UILongPressButton> confirmButton;
  Ref<Button> declineButton, closeButton;
  Ref<RectTransform> behindModalArea, foregroundModalArea;
  Ref<Image> shade;  // over the whole screen
  std::vector<Asset<AudioClip>> modalOpenSFX, modalCloseSFX;

  SETTINGS(Component, modalBox, headline, verticalLayoutImage, verticalLayoutText, verticalLayoutGameObject,
           horizontalContentArea, horizontalLayoutImage, horizontalLayoutText, footerText, confirmButton, declineButton,
           closeButton, behindModalArea, foregroundModalArea, shade, modalOpenSFX, modalCloseSFX)
  OPERATIONS(Component, ShowModal, Next, Confirm, Decline, Dismiss, Close)

  UIModalContent* Content() const { return m_content; }  // null once it closes
  bool AllowsDismissal() const { return !m_content || m_content->allowDismissal; }
  bool IsTransitioning() const;  // it comes or goes: whatever is asked of it then is dropped, but for an early answer

  void ShowModal(UIModalContent* content);
  void ShowWhenFree(UIModalContent* content);  // after the one that shows now; for what must be said
  void Next(UIModalContent* content);          // in its place, and dismissed as it would be
  void Confirm();
  void Decline();
  void Dismiss();  // closes it without a choice, if it allows that
  void Close();

  void Scrolled(Vec2 notches) override;  // its list, also from beside it

 protected:
  void Update() override;

 private:
  void Build(UIModalContent& content);
  void Place(const UIModalContent& content);
  float ScaleOf(const UIModalContent& content) const;
  void Embed(const Template& element, RectTransform* area);
  void PopIn();
  void TakePresses(bool takes);
  void Ready();
  void LeadToFirstAnswer();
  void Nod();
  void Shrink(Callback<> then);
  void Closed();
  bool Takes(void (UIModal::*answer)());
  void Leave();

  Ref<UIModalContent> m_content;
  std::vector<Ref<UIModalContent>> m_waiting;
  float m_ownWidth = 0, m_ownMessageWidth = 0;
  Vec2 m_ownPadding;
  Vec2 m_placedOn;  // the screen, in pixels
  float m_scale = 1;
  TweenId m_appearing = 0, m_shrinking = 0;
  bool m_takesPresses = false;
  void (UIModal::*m_early)() = nullptr;
};
