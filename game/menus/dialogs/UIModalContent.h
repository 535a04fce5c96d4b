#pragma once
#include "engine/content/LocalizedText.h"
#include "engine/core/BoundEvent.h"
#include "engine/core/Component.h"

class Sprite;
class UIModalDisplayStyle;

// What one dialog says, and what its buttons do. A button without anything to do doesn't show.
class UIModalContent : public Component {
 public:
  INNER_ENUM(Layout, Vertical, Horizontal)  // the picture above the message or beside it
  INNER_ENUM(PlacementPosition, AboveTitle, BelowTitle)

  std::string title, message, footerText;
  std::string confirmText = "Confirm", declineText = "Cancel";
  LocalizedText localizedTitle, localizedMessage, localizedConfirm, localizedDecline;  // in place of those, where given
  Layout layout = Layout::Vertical;
  Asset<Sprite> image;
  PlacementPosition imagePlacement = PlacementPosition::BelowTitle;  // in the vertical layout
  Template contentGameobject;                                        // below the message
  Template behindModalElement, foregroundModalElement;               // around the sheet
  BoundEvent<> onConfirmEvent, onDeclineEvent;  // neither closes the dialog: what they call decides
  bool offersNoFirst = false;                   // keys and stick begin at the button to decline
  bool allowDismissal = false;                  // it can be closed without choosing
  BoundEvent<> onDismissEvent;                  // it is then
  float confirmPressDuration = 0;               // seconds that its button must be held; 0: a click
  float modalPreferredWidth = 0;                // canvas pixels; 0: the sheet's own
  float customMessageWidth = 0;                 // likewise, of the message below or above a picture
  Vec2 modalPadding;                            // likewise, around all that it holds
  Vec2 modalPlace;                              // of the sheet, canvas pixels from where it usually lies
  float modalScale = 1;                         // its size, times the usual one
  bool hidesGame = true;                        // a shade lies on what is behind it
  Ref<UIModalDisplayStyle> style;               // may be empty

  SETTINGS(Component, title, message, footerText, confirmText, declineText, localizedTitle, localizedMessage,
           localizedConfirm, localizedDecline, layout, image, imagePlacement, contentGameobject, behindModalElement,
           foregroundModalElement, onConfirmEvent, onDeclineEvent, offersNoFirst, allowDismissal, onDismissEvent,
           confirmPressDuration, modalPreferredWidth, customMessageWidth, modalPadding, modalPlace, modalScale,
           hidesGame, style)

  OPERATIONS(Component, Show, Close)

  void Show();  // in the game's dialog
  void Close();
  std::string detail;  // {e} in the message becomes this

  virtual void Init() {}  // it is about to show: a kind of its own fills in what depends on the moment
  virtual Vec2 PlaceFor(Vec2 /*size*/) const { return modalPlace; }  // of the sheet, which takes so many canvas pixels

 protected:
  void Created() override { LanguageChanged(); }
  void LanguageChanged() override;
};
