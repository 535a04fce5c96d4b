#pragma once
#include "game/mechanics/storage/IContainerLid.h"
#include "game/mechanics/switches/SwitchedObject.h"

// A lid that swings open or shut with a click. Once it has got where it is wanted, it stays placed.
class SwingLidObject : public SwitchedObject, public IContainerLid {
  bool isOpen = false;

 public:
  bool PlaceOnOpen = true;                            // or shut
  bool LimitOpenCloseCount = false;                   // only so many clicks do anything:
  int MaxClickOpenCount = 0, MaxClickCloseCount = 0;  // those that are left
  std::vector<AnimTrigger> OpenAnimTriggers, CloseAnimTriggers;
  std::vector<Asset<AudioClip>> OpenSFX, CloseSFX;  // one of them
  SETTINGS(SwitchedObject, isOpen, PlaceOnOpen, LimitOpenCloseCount, MaxClickOpenCount, MaxClickCloseCount,
           OpenAnimTriggers, CloseAnimTriggers, OpenSFX, CloseSFX)

  bool IsOpen() const override { return isOpen; }
  const LevelObject* AnnouncedBy() const override { return this; }

  void ChangeLidState();  // as a click does: tells of it
  // Tell nobody but `onOpened` and `onClosed`: once that has been seen, or at once when it is so already.
  void Open(Callback<> onOpened = {});
  void Close(Callback<> onClosed = {}) override;
  void SetOpen(bool open);  // without a look or sound

 protected:
  void OnClicked() override;

 private:
  bool TryOpenCloseLid();  // uses up one of its clicks
};
